import type { Land } from '../../../contract/shop';
import { progressOf } from '../upgrades/upgrade';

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
