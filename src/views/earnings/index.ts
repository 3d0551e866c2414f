import { bank } from './bank/bank_card';
import { BankView } from './bank/bank_view';
import { DailyRewardsView } from './daily_rewards/daily_rewards_view';
import { LotteryView } from './lottery/lottery_view';

export const earningClasses = { BankView, DailyRewardsView, LotteryView };

export const earningViews = {
  bank_view: 'BankView',
  daily_rewards_view: 'DailyRewardsView',
  lottery_view: 'LotteryView',
} as const;

export const earningCards = { bank };
