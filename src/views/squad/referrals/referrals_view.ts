import { inviteFriends } from '../../../app/share';
import type { PromisedReward, Referrals } from '../../../contract/squad';
import type { List } from '../../../contract/values';
import { listOf, told } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { askOnce } from '../../../ui/action';
import type { CardKind } from '../../../ui/card_kind';
import { openCard } from '../../../ui/cards';
import { html, type Markup, plainText } from '../../../ui/markup';
import { trueLike, wordsFor } from '../../../ui/outcome';
import { type ItemRecord, itemReward, type Reward, rewardTiles } from '../../../ui/rewards';
import { toast } from '../../../ui/toast';
import { SquadPage, type SquadTaps, squadTaps } from '../frame/squad_page';

const promised = (reward: PromisedReward): Reward =>
  trueLike(reward.achievement) ? { icon: 'icon-achievement', name: reward.name } : itemReward(reward);

const promises = (rewards?: List<PromisedReward>): Markup | '' => {
  const tiles = listOf(rewards).map(promised);
  return tiles.length > 0 ? rewardTiles(tiles) : '';
};

/** Those who came by the player's link, and what they have earned for the player. */
export class ReferralsView extends SquadPage<'load_referrals/'> {
  override events: SquadTaps = {
    ...squadTaps,
    'click #bb_invite_friends': () => inviteFriends('home'),
    'click .bb_collect_reward': (_event, button) => this.collectReward(button),
  };

  protected readonly source = 'load_referrals/';

  private known: Referrals = {};

  override render(answer: Referrals): void {
    this.known = answer;
    const { referrals, rewards = {} } = answer;
    const page = {
      friends: listOf(referrals).map((friend) => ({
        ...friend,
        rewards: listOf(friend.rewards).map((reward) => ({
          ...reward,
          waits: reward.can_collect && !reward.has_collected,
        })),
      })),
      referrer: promises(rewards.referrer),
      referree: promises(rewards.referree),
    };
    this.showInSquad(
      html('referrals_template', QorLanguage.extend(['squad', 'invite', 'referrals'], page)),
      'referrals',
    );
  }

  private async collectReward(button: HTMLElement): Promise<void> {
    const { tier, referree } = button.dataset;
    const collected = await askOnce(button, 'collect_referral_reward', {
      req_id: 'ReferralsView.collectReward',
      method: 'POST',
      data: { type: '', tier, referree },
    });
    if (collected.state !== 'answered' || !this.el.isConnected) return;
    const { referrals, collect_response, msg } = collected.answer;
    this.render({ ...this.known, ...told(collected.answer) });
    // It still says what was to be collected.
    if (!referrals) this.refresh();
    if (collect_response) openCard('collect_referral_reward', collect_response);
    else toast.failure(plainText(msg) || wordsFor(false));
  }
}

export const collect_referral_reward: CardKind<ItemRecord> = {
  draw: ({ data }) =>
    html(
      'referral_reward_template',
      QorLanguage.extend('referrals', { name: data.name, reward: rewardTiles([itemReward(data)]) }),
    ),
};
