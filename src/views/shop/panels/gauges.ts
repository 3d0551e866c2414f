import type { UserFields } from '../../../app/models/user_fields';
import type { HealPrices } from '../../../contract/shop';

type Record = Partial<UserFields>;
export type Gauge = 'en' | 'st' | 'hp';

/** A gauge can be refilled once it is low. Newcomers may fill theirs up whenever something is missing. */
export function canRefill(player: Record, gauge: Gauge, freeLevel = 0): boolean {
  const value = player[gauge] ?? 0;
  if (value <= (player[`${gauge}_cutoff`] ?? 0)) return true;
  return (player.lvl ?? 0) <= freeLevel && value < (player[`${gauge}_max`] ?? 0);
}

export interface Heal {
  id: string;
  label: 'heal_for' | 'power_heal_for';
  price: string;
  affordable: boolean;
}

/** Prices are compared as plain amounts, and shown as the server wrote them. */
export function heals(prices: HealPrices): Heal[] {
  const cash = Number(prices.raw_cash_flow);
  const plain: Heal = {
    id: 'bb_health_panel_heal',
    label: 'heal_for',
    price: prices.formatted_cost,
    affordable: cash >= Number(prices.cost),
  };
  if (!prices.canPHeal || prices.formatted_p_cost === undefined) return [plain];
  const power: Heal = {
    id: 'bb_health_panel_power_heal',
    label: 'power_heal_for',
    price: prices.formatted_p_cost,
    affordable: cash >= Number(prices.raw_p_cost),
  };
  return [plain, power];
}
