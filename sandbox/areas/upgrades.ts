import type { Player } from '../world/player';
import { grouped } from '../world/record';
import { HOUR } from '../world/time';
import { HIGHEST_LEVEL, levelOf, terms, type Upgradable } from '../world/upgrades';

const clock = (seconds: number): string =>
  seconds < HOUR ? `${Math.ceil(seconds / 60)} min` : `${Math.ceil(seconds / HOUR)} h`;

/** How long the upgrade in the works takes, if one is. */
export function upgradeClock(player: Player, key: string) {
  const running = player.upgrades.get(key);
  return running && { ...running, current: player.now(), duration: running.finish - running.start };
}

/** How far something was upgraded, as lists tell it. */
export function upgradeState(player: Player, { key }: Upgradable, owned: number) {
  const upgrade = upgradeClock(player, key);
  return {
    up: owned > 0,
    up_max: levelOf(player, key) === HIGHEST_LEVEL,
    ...(upgrade && { time: clock(upgrade.finish - upgrade.current), upgrade }),
  };
}

/** What the next level takes. */
export function upgradeTerms(player: Player, goods: Upgradable) {
  const running = player.upgrades.get(goods.key);
  const { cash_cost, ...rest } = terms(player, goods);
  return {
    ...rest,
    cash_cost: grouped(cash_cost),
    ...(running && {
      total_upgrade_time: running.finish - running.start,
      remaining_upgrade_time: running.finish - player.now(),
    }),
  };
}

export const levelName = (level: number): string => `Level ${level}`;

/** What an upgrade came to: its costs are those of the level that was left. */
export function upgradeDone(player: Player, goods: Upgradable, before: ReturnType<typeof terms>) {
  return {
    upgrade_cost: before.fp_cost,
    prev: { lvl: levelName(levelOf(player, goods.key) - 1) },
  };
}
