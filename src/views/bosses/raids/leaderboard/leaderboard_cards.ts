import type { PlacePrizes } from '../../../../contract/raids';
import { framework } from '../../../../plugins/framework';
import { QorLanguage } from '../../../../plugins/qor_language';
import type { CardKind } from '../../../../ui/card_kind';
import { html, type Markup } from '../../../../ui/markup';
import { path } from '../../../../ui/path';
import { prizeLines } from '../prizes';

function rewardCard({ lang, collect }: PlacePrizes): Markup {
  const categories = collect.map(({ cat_title, rank, rewards = {} }) => ({
    cat_title,
    ranks: [rank].flat(),
    ...prizeLines(rewards),
  }));
  return html(
    'raid_leaderboard_rewards_template',
    QorLanguage.extend('raid_leaderboard', { ...lang, categories }),
  );
}

export const raid_leaderboard_collect: CardKind<PlacePrizes> = { draw: ({ data }) => rewardCard(data) };

export const raid_leaderboard_reward_info: CardKind<{ boss_id: string }, PlacePrizes> = {
  load: ({ boss_id }) =>
    framework.ask(path('get_raid_leader_reward_info', boss_id), {
      req_id: 'BattleSubView.openRaidLeaderRewardInfo',
    }),
  draw: ({ answer }) => rewardCard(answer),
};
