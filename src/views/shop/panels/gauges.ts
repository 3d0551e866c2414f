import type { UserFields } from '../../../app/models/user_fields';

type Record = Partial<UserFields>;
export type Gauge = 'en' | 'st' | 'hp';

/** A gauge can be refilled once it is low. Newcomers may fill theirs up whenever something is missing. */
export function canRefill(player: Record, gauge: Gauge, freeLevel = 0): boolean {
  const value = player[gauge] ?? 0;
  if (value <= (player[`${gauge}_cutoff`] ?? 0)) return true;
  return (player.lvl ?? 0) <= freeLevel && value < (player[`${gauge}_max`] ?? 0);
}

/** What the medic costs. Prices are compared as plain amounts, and shown as the server wrote them. */
export interface HealPrices {
  cost: number;
  formatted_cost: string;
  canPHeal?: boolean;
  raw_p_cost?: number;
  formatted_p_cost?: string;
  raw_cash_flow: number;
  hp_timer?: string;
  hp_curr?: number | string;
}

export interface Heal {
  id: string;
  label: 'heal_for' | 'power_heal_for';
  price: string;
  affordable: boolean;
}

export function heals(prices: HealPrices): Heal[] {
  const cash = Number(prices.raw_cash_flow);
  const plain: Heal = {
    id: 'bb_health_panel_heal',
    label: 'heal_for',
    price: prices.formatted_cost,
    affordable: cash >= Number(prices.cost),
  };
  if (prices.canPHeal !== true) return [plain];
  const power: Heal = {
    id: 'bb_health_panel_power_heal',
    label: 'power_heal_for',
    price: String(prices.formatted_p_cost),
    affordable: cash >= Number(prices.raw_p_cost),
  };
  return [plain, power];
}
