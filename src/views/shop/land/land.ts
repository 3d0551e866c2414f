import { progressOf, type Upgrade } from '../upgrades/upgrade';

/** A property, as the server tells of it. */
export interface Land {
  id: number | string;
  name: string;
  src: string;
  lvl: string;
  /** In cash. */
  cost?: string;
  own: number | string;
  /** What one pays by the hour. */
  inc: string;
  locked?: boolean;
  /** The player owns as many as they may. */
  max?: boolean;
  up?: boolean;
  up_max?: boolean;
  upgrade?: Upgrade;
  next?: { lvl: string };
}

export interface CashFlow {
  total_income: string;
  upkeep: string;
  /** The sign of what is left, and its class. */
  prefix: string;
  adjusted_income: string;
  class?: string;
}

export interface Location {
  loc_id: number | string;
  loc_name: string;
  loc_img: string;
  locked?: boolean;
}

export interface LandAnswer {
  land?: { units?: Land[] };
  loc_data?: { current: number | string; loc_item?: Location[] };
  cashflow?: CashFlow;
}

export function landRow(land: Land) {
  const running = land.upgrade && progressOf(land.upgrade);
  const can_upgrade = !land.locked && land.up && !land.up_max;
  return {
    ...land,
    running,
    buys: !land.locked && !land.max,
    upgrades: can_upgrade && !running,
    views: can_upgrade && running,
  };
}
