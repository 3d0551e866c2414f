import { bank } from './bank/bank_card';
import { BankView } from './bank/bank_view';
import { DailyRewardsView } from './daily_rewards/daily_rewards_view';
import { LotteryView } from './lottery/lottery_view';
import { campaign_reward_collect_response, campaign_reward_modal } from './rewards/campaign_cards';
import { faction_quest_reward_collect_view, faction_quest_reward_view } from './rewards/faction_quests';
import { collect_reward, view_reward } from './rewards/packages';

export const earningClasses = { BankView, DailyRewardsView, LotteryView };

export const earningViews = {
  bank_view: 'BankView',
  daily_rewards_view: 'DailyRewardsView',
  lottery_view: 'LotteryView',
} as const;

export const earningCards = {
  bank,
  campaign_reward_collect_response,
  campaign_reward_modal,
  collect_reward,
  faction_quest_reward_collect_view,
  faction_quest_reward_view,
  view_reward,
};
