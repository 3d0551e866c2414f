import type { Player } from './player';

/** What parts exist for: one kind for all properties, and one for each kind of items. */
export type PartKind = 'land' | 'weapon' | 'armor' | 'vehicle' | 'consumable';

/** In seconds since the epoch. */
export interface Upgrade {
  start: number;
  finish: number;
}

/** Something that has levels: a property or an item, with the parts that raise it. */
export interface Upgradable {
  /** Its name among all goods: `land/3`, `item/3`. */
  key: string;
  parts: PartKind;
  cost: number;
}

export const HIGHEST_LEVEL = 5;
/** How many of a kind can be in the works at once. */
const AT_ONCE = 2;
const FIRST_LASTS = 600;

export const levelOf = (player: Player, key: string): number => player.levels.get(key) ?? 1;

/** Each level adds a quarter of what the first one is worth. */
export const worthAt = (worth: number, level: number): number => Math.floor(worth * (1 + (level - 1) / 4));

export const terms = (player: Player, { key, parts, cost }: Upgradable) => {
  const level = levelOf(player, key);
  const busy = [...player.upgrades.keys()].filter((other) => other.split('/')[0] === key.split('/')[0]);
  return {
    duration: FIRST_LASTS * level ** 2,
    cash_cost: Math.max(500, Math.floor(cost / 2)) * level,
    kits_required: level,
    kit_qty: player.parts[parts],
    fp_cost: 5 * level,
    in_progress_max: busy.length >= AT_ONCE,
  };
};

/** Begins it, or says what is missing. */
export function upgrade(player: Player, goods: Upgradable): { msg: string; diff?: number } | undefined {
  const { duration, cash_cost, kits_required, kit_qty, in_progress_max } = terms(player, goods);
  if (player.upgrades.has(goods.key)) return { msg: 'That is in the works already.' };
  if (levelOf(player, goods.key) === HIGHEST_LEVEL) return { msg: 'It can get no better.' };
  if (in_progress_max) return { msg: 'The workshop is busy. Wait for an upgrade to end.' };
  if (kit_qty < kits_required) return { msg: `You need ${kits_required - kit_qty} more upgrade parts.` };
  if (player.cash < cash_cost) return { msg: "You can't afford that.", diff: cash_cost - player.cash };
  player.cash -= cash_cost;
  player.parts[goods.parts] -= kits_required;
  player.upgrades.set(goods.key, { start: player.now(), finish: player.now() + duration });
  return undefined;
}

/** For credits it is done at once, whether it had begun or not. */
export function upgradeNow(player: Player, goods: Upgradable): { msg: string; diff?: number } | undefined {
  const { fp_cost } = terms(player, goods);
  if (levelOf(player, goods.key) === HIGHEST_LEVEL) return { msg: 'It can get no better.' };
  if (player.credits < fp_cost)
    return { msg: "You don't have enough credits.", diff: fp_cost - player.credits };
  player.spendCredits(fp_cost, 'upgrade');
  finish(player, goods.key);
  return undefined;
}

export function finishUpgrades(player: Player, now: number): void {
  for (const [key, upgrade] of player.upgrades) if (upgrade.finish <= now) finish(player, key);
}

function finish(player: Player, key: string): void {
  player.upgrades.delete(key);
  player.levels.set(key, levelOf(player, key) + 1);
}
