import { formatNumber } from '../../../app/controller/format';
import { inviteFriends } from '../../../app/share';
import type { Absence } from '../../../contract/earnings';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { handover } from '../../../ui/handover';
import { html, type Markup } from '../../../ui/markup';
import { isAmount, nounFor } from '../../../ui/numbers';
import { type ItemRecord, itemReward, pointRewards, rewardTiles } from '../../../ui/rewards';

/** What newcomers get at the end of the tutorial. It is theirs already. */
export const view_npp_reward: CardKind<ItemRecord[]> = {
  draw: ({ data }) =>
    handover({
      title: QorLanguage.fetch('npp_reward.title'),
      description: QorLanguage.fetch('npp_reward.caption'),
      content: rewardTiles(data.map(itemReward)),
      close: QorLanguage.fetch('npp_reward.collect'),
    }),
};

export const view_npp_invite: CardKind = {
  draw: () =>
    handover({
      title: QorLanguage.fetch('npp_invite.title'),
      description: QorLanguage.fetch('npp_invite.caption'),
      deed: { label: QorLanguage.fetch('npp_invite.invite'), tap: 'bb_share_invite_link' },
      close: QorLanguage.fetch('npp_invite.later'),
    }),
  taps: { 'click .bb_share_invite_link': () => inviteFriends('home_popup') },
};

const earned = (rewards: Markup): Markup =>
  html('social_reward_template', QorLanguage.extend('social_incentive', { rewards }));

/** For a first visit to one of the game's pages elsewhere. */
export const social_incentive_reward: CardKind<{
  social_platform: 'facebook' | 'instagram' | 'twitter' | 'youtube';
  fp?: number | string;
}> = {
  draw({ data: { social_platform, fp } }) {
    const text = (key: 'title' | 'desc') => QorLanguage.fetch(`social_incentive_${social_platform}.${key}`);
    return handover({
      title: text('title'),
      description: `${text('desc')} ${framework.config(`${social_platform}_tag`) || ''}`,
      content: fp === undefined ? '' : earned(rewardTiles(pointRewards({ fp: { value: fp } }))),
    });
  },
  over: () => framework.deleteItem('disable_deeplinks'),
};

/** What happened while the player was away. Without experience, nothing was won. */
export const offline_achievement: CardKind<Absence> = {
  draw({ data }) {
    const won = isAmount(data.experience_earned) && isAmount(data.offline_wins) && data.offline_wins;
    const cash =
      isAmount(data.cash_earned) && formatNumber(data.cash_earned, { truncate: false, comma_split: true });
    const offline_attacks = isAmount(data.offline_attacks) && data.offline_attacks;
    const times = QorLanguage.fetch('offline_achievement.times');
    const page = QorLanguage.extend('offline_achievement', {
      ...data,
      cash,
      offline_attacks,
      won,
      happened: Boolean(cash || offline_attacks || won),
      attack_times: nounFor(data.offline_attacks, times),
      win_times: nounFor(won, times),
    });
    return handover({
      title: `${QorLanguage.fetch('offline_achievement.welcome_back')} ${QorLanguage.fetch('offline_achievement.welcome_back_game')}`,
      content: html('offline_achievement_template', page),
      close: QorLanguage.fetch('offline_achievement.ok_got_it'),
    });
  },
};
