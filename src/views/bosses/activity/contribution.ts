import type { Contribution } from '../../../contract/bosses';
import type { Words } from '../../../plugins/qor_language';
import { grouped } from '../boss';

/** Words of a theme alone. */
type Theme = { dmg_tot?: string; dmg_num?: string };

const amount = (value: unknown): unknown => grouped(value ?? 0);

/** Line by line; a raid's party takes the damage together. A theme has words of its own. */
export function figures(
  { dmg, taken, atk_count, xp, cash, ts }: Contribution,
  { raid, texts }: { raid: boolean; texts: Words<'boss'> & Theme },
): { label?: string; value: unknown }[] {
  return [
    { label: texts.dmg_tot ?? texts[raid ? 'dmg_dealt_raid' : 'dmg_dealt'], value: amount(dmg) },
    ...(raid ? [] : [{ label: texts.dmg_taken, value: amount(taken) }]),
    { label: texts.dmg_num ?? texts[raid ? 'actions_done_raid' : 'actions_done'], value: amount(atk_count) },
    { label: texts.xp_gained, value: amount(xp) },
    { label: texts.cash_gained, value: amount(cash) },
    { label: texts.last_attack, value: ts ?? '-' },
    ...(raid ? [{ label: texts.boss_weaknesses, value: texts.no_weaknesses }] : []),
  ];
}
