import { bank } from './bank/bank_card';
import { BankView } from './bank/bank_view';

export const earningClasses = { BankView };

export const earningViews = { bank_view: 'BankView' } as const;

export const earningCards = { bank };
