import { bank } from './bank/bank_card';
import { BankView } from './bank/bank_view';
import { DailyRewardsView } from './daily_rewards/daily_rewards_view';

export const earningClasses = { BankView, DailyRewardsView };

export const earningViews = {
  bank_view: 'BankView',
  daily_rewards_view: 'DailyRewardsView',
} as const;

export const earningCards = { bank };
