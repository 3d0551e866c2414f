import type { RaidGains } from '../../../contract/bosses';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { html, type Markup } from '../../../ui/markup';
import { outOf } from '../../../ui/numbers';
import { trueLike } from '../../../ui/outcome';
import { bountyIcon } from '../raids/bounties/bounty_icon';

/** The line below a raid's name. Nothing when its list told of neither. */
export function raidHeader({ raid_shop: shop, raid_bounty }: RaidGains): Markup {
  const types = listOf(raid_bounty?.types);
  const waits = types.some(({ can_collect }) => trueLike(can_collect));
  const bounty = raid_bounty && {
    title: QorLanguage.fetch(waits ? 'boss.collect_bounties' : 'boss.raid_bounties'),
    waits,
    types: types.map((one) => ({ ...one, icon: bountyIcon(one.type) })),
  };
  const tokens = shop && {
    ...shop,
    text: outOf(shop.token_prog, shop.prog_max) ?? QorLanguage.fetch('raid_shop.title'),
    boosted: Number(shop.token_boost) > 0,
  };
  return html('boss_raid_header_template', { tokens, bounty });
}
