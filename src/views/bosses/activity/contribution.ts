import { isNumeric } from '../../../ui/numbers';

/** What a player has put into a battle and got out of it. */
export interface Contribution {
  dmg?: number | string;
  taken?: number | string;
  atk_count?: number | string;
  xp?: number | string;
  cash?: number | string;
  ts?: string;
}

const grouped = (amount: unknown): unknown =>
  isNumeric(amount) ? Number(amount).toLocaleString('en-US') : (amount ?? 0);

/** Line by line; a raid's party takes the damage together. A theme has words of its own. */
export function figures(
  { dmg, taken, atk_count, xp, cash, ts }: Contribution,
  { raid, texts }: { raid: boolean; texts: Record<string, string> },
): { label?: string; value: unknown }[] {
  return [
    { label: texts.dmg_tot ?? texts.dmg_dealt, value: grouped(dmg) },
    ...(raid ? [] : [{ label: texts.dmg_taken, value: grouped(taken) }]),
    { label: texts.dmg_num ?? texts.actions_done, value: grouped(atk_count) },
    { label: texts.xp_gained, value: grouped(xp) },
    { label: texts.cash_gained, value: grouped(cash) },
    { label: texts.last_attack, value: ts ?? '-' },
  ];
}
