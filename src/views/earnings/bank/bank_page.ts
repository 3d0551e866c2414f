import { formatNumber } from '../../../app/controller/format';
import type { UserFields } from '../../../app/models/user_fields';
import type { AnswerTo } from '../../../contract';
import type { TextOf, Words } from '../../../plugins/qor_language';

/** As the record holds it, where that is a text. */
export const balance = (amount: unknown): string =>
  `$${formatNumber(amount ?? 0, { truncate: false, comma_split: true })}`;

/** Cash beyond what the game can count is lost, so players hear of it in time. */
function warning({ max_cash_thresh, max_bank_thresh }: Partial<UserFields>): TextOf<'bank'> | false {
  if (max_cash_thresh && max_bank_thresh) return 'max_both_threshold_msg';
  if (max_cash_thresh) return 'max_cash_threshold_msg';
  return max_bank_thresh ? 'max_bank_threshold_msg' : false;
}

export function bankPage(
  player: Partial<UserFields>,
  { deposit_fee = 0 }: AnswerTo<'load_bank_info'>,
  texts: Words<'bank'>,
) {
  const way = (name: 'withdraw' | 'deposit', held: string, amount: unknown, note?: string) => ({
    name,
    held,
    note,
    available: balance(amount),
    title: texts[name],
    action: texts[`${name}_action`],
    all_action: texts[`${name}_all_action`],
  });
  const told = warning(player);
  return {
    bank: balance(player.bank),
    warning: told && texts[told],
    sections: [
      way('withdraw', 'bank', player.bank, texts.withdraw_note),
      way('deposit', 'cash', player.cash, `${texts.deposit_note_1}${deposit_fee}${texts.deposit_note_2}`),
    ],
  };
}
