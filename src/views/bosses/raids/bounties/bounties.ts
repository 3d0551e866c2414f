import { renewPage } from '../../../../app/controller/connection';
import type { Bounty } from '../../../../contract/raids';
import { listOf } from '../../../../plugins/given';
import { QorLanguage } from '../../../../plugins/qor_language';
import { act } from '../../../../ui/action';
import { html } from '../../../../ui/markup';
import { exactlyTrue, withFlags } from '../../../../ui/outcome';
import { path } from '../../../../ui/path';
import { showPurchase } from '../../../../ui/result_box';
import { itemReward, rewardTiles } from '../../../../ui/rewards';
import type { BattleSubView } from '../../list/battle_sub_view';
import type { BossSection } from '../../list/section';
import { bountyIcon } from './bounty_icon';

/** What can be collected stands in front. */
const inReach = (types: Bounty[]) =>
  types
    .map((bounty) => withFlags(bounty, 'can_collect'))
    .sort((a, b) => Number(b.can_collect) - Number(a.can_collect));

export const raidBounties: BossSection = {
  id: 'raid_bounties_container',
  draw({ raid_bounty }) {
    const cards = inReach(listOf(raid_bounty?.types)).map((bounty) => ({
      ...bounty,
      icon: bountyIcon(bounty.type),
      stars: (bounty.last_bounty ? ([1] as const) : ([1, 2, 3] as const)).map((level) => ({
        won: bounty[`level_${level}_complete`],
      })),
    }));
    return raid_bounty && html('raid_bounties_template', QorLanguage.extend('raid', { cards }));
  },
  taps: { 'click .bb_collect_raid_bounty': collectRaidBounty },
};

async function collectRaidBounty(tab: BattleSubView, button: HTMLElement): Promise<void> {
  const collected = await act(button, path('raid_bounty_collect', button.dataset.type!), {
    req_id: 'BattleSubView.collectRaidBounty',
    success: ['result.txn', exactlyTrue],
  });
  if (!collected) return;
  const { result, raid_bounty } = collected.answer;
  // The player may have collected it in another browser.
  if (!collected.success) renewPage();
  else if (raid_bounty) tab.renewSection(raidBounties, { raid_bounty });
  const { txn, msg, tier, reward_data: reward } = result ?? { txn: false };
  showPurchase({
    txn,
    msg,
    success_color: tier,
    html_content: reward && rewardTiles([itemReward(reward)]),
  });
}
