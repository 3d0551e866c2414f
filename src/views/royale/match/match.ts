import type { MatchPrices, Payouts } from '../../../contract/royale';
import type { Id, MatchDiff, MatchPlayer, MatchTarget, NewsData } from '../../../contract/royale_match';
import { type Player, playerWith, stranger } from './player';

/** One block of the fight list. */
export type Row =
  | (MatchTarget & { label?: number; isRival?: boolean; loot?: undefined })
  /** Somebody whom the player has killed, and what that brought. It leaves the list to the living after a moment. */
  | { id: Id; isPinata: boolean; loot: Record<'items' | 'medkits' | 'lootchests', number>; goesAt: number };

/** In milliseconds. */
const TRIUMPH = 3_000;
const NOTICE = 2_500;

export type Goods = 'medkit' | 'vitality' | 'repair';

/**
 * Everything that the screen of a match shows. A message makes a new state, and leaves alone what it says nothing about:
 * what is still the same object looks the same.
 */
export interface Match {
  readonly costs: MatchPrices;
  readonly payouts: Payouts | false;
  /** False until the server has told how things stand, and while the line is broken. */
  readonly connected: boolean;
  /** The player is on the way out. */
  readonly leaving?: boolean;
  /** The moment when the fight begins; nothing once it has. */
  readonly beginsAt?: number;
  readonly player?: Player;
  /** When the player's run, or the rest after it, is over. */
  readonly runEndsAt: number;
  readonly rows: readonly Row[];
  readonly selected?: Id;
  readonly alive: number;
  readonly total: number;
  /** The rank by which the player is paid: it stays when they fall. */
  readonly rank: number;
  readonly pool: number;
  readonly log: string;
  /** Why a key did nothing. For a moment it stands before what others do. */
  readonly notice?: { text: string; goesAt: number };
  readonly panel?: 'medkit' | 'vitality' | 'runaway';
  /** What is being bought: the server was asked whether it may be, or it is being paid. */
  readonly buying: { readonly [goods in Goods]?: 'asked' | 'paying' };
}

export interface Chance {
  now: number;
  random(): number;
}

export type Told =
  'getGameStateResponse' | 'gameStateDiff' | 'playerKilledResponse' | 'targetKilledResponse' | 'gameError';

export function newMatch(costs: MatchPrices, payouts: Payouts | false | undefined): Match {
  const ranks = payouts ? Object.keys(payouts).length : 0;
  return {
    costs,
    payouts: payouts || false,
    connected: false,
    runEndsAt: 0,
    rows: [],
    alive: 0,
    total: 0,
    rank: ranks,
    pool: 0,
    log: '',
    buying: {},
  };
}

/** The web views of older phones have neither `with` nor `toSpliced`. */
const spliced = (rows: readonly Row[], index: number, without: number, ...added: Row[]): Row[] => [
  ...rows.slice(0, index),
  ...added,
  ...rows.slice(index + without),
];

const isTarget = (row: Row): row is Extract<Row, MatchTarget> => !row.loot;
const canBeHit = (row: Row | undefined): boolean => Boolean(row && isTarget(row) && row.health > 0);

/** What the server says makes the next state, by the names of its messages. */
export const messages: {
  [Name in Told]: (match: Match, said: NewsData<Name>, chance: Chance) => Match;
} = {
  getGameStateResponse(match, { player, fightList, startTimeRemaining = 0 }, { now }) {
    const { activePlayers, totalPlayers, targets, targetsNumHash = {} } = fightList;
    // After a broken line everybody stands where the player saw them last.
    const places = new Map(match.rows.map(({ id }, index) => [id, index]));
    const placeOf = ({ id }: MatchTarget) => places.get(id) ?? places.size;
    const rows = targets
      .map((target) => ({ ...target, label: targetsNumHash[target.id] }))
      .sort((one, other) => placeOf(one) - placeOf(other));
    const stillThere = rows.find((row) => row.id === match.selected && canBeHit(row));
    const next = {
      ...match,
      connected: true,
      beginsAt: startTimeRemaining > 0 ? now + startTimeRemaining : undefined,
      rows,
      selected: (stillThere ?? rows.find(canBeHit))?.id,
    };
    return counted(withPlayer(next, player, now), activePlayers, totalPlayers);
  },

  gameStateDiff(match, diff, chance) {
    const { player, targets, pool } = diff;
    // The whole state is still to come, and tells all but the pool.
    if (!match.player) return withPool(match, pool);
    let next = match.beginsAt === undefined ? match : { ...match, beginsAt: undefined };
    for (const part of Object.keys(diff)) {
      if (part === 'player' && player) next = withPlayer(next, player, chance.now);
      if (part === 'targets' && targets) next = targets.reduce((m, one) => withTarget(m, one, chance), next);
      if (part === 'pool') next = withPool(next, pool);
    }
    return next;
  },

  playerKilledResponse(match, { id, isPinata, rewards = {} }, { now }) {
    const index = match.rows.findIndex((row) => row.id === id);
    if (index < 0) return match;
    const { items = [], medkits = 0, lootchests = 0 } = rewards;
    const loot = { items: items.length, medkits, lootchests };
    const row = { id, isPinata, loot, goesAt: now + TRIUMPH };
    return { ...match, selected: selectedWithout(match, index), rows: spliced(match.rows, index, 1, row) };
  },

  targetKilledResponse: (match, { activePlayers, totalPlayers }) =>
    counted(match, activePlayers, totalPlayers),

  gameError: (match, { message }) => ({ ...match, log: message }),
};

const withPool = (match: Match, pool: MatchDiff['pool']): Match =>
  pool ? { ...match, pool: Math.round(pool) || match.pool } : match;

function withPlayer(match: Match, news: Partial<MatchPlayer>, now: number): Match {
  const player = playerWith(match.player ?? stranger, news);
  const { evading } = player.inventory;
  const { state, timeRemaining = 0 } = evading;
  const next: Match = {
    ...match,
    player,
    // A record that is still the same has no news of it.
    ...(evading !== match.player?.inventory.evading && {
      runEndsAt: state === 1 || state === 2 ? now + timeRemaining : 0,
    }),
    rows: withRivals(match.rows, player.rivalList),
  };
  const { panel } = match;
  // Once the run begins, or the last one that could be had is bought, a panel has done its work. Nothing helps the dead.
  const isDone =
    player.health <= 0 ||
    (panel === 'runaway' && isRunning(next) && !isRunning(match)) ||
    ((panel === 'medkit' || panel === 'vitality') && isStocked(next, panel) && !isStocked(match, panel));
  return isDone ? { ...next, panel: undefined } : next;
}

const isRunning = ({ player }: Match): boolean => player?.inventory.evading.state === 1;

/** No more of it can be bought. */
export function isStocked({ player }: Match, goods: 'medkit' | 'vitality'): boolean {
  const { medKitsPurchased, medkitPurchaseCap, vitalityBoost, vitalityCap } = player!;
  return goods === 'medkit' ? medKitsPurchased === medkitPurchaseCap : vitalityBoost === vitalityCap;
}

function withRivals(rows: readonly Row[], rivals: Id[]): readonly Row[] {
  const marked = new Set(rivals);
  const isNew = (row: Row) => isTarget(row) && Boolean(row.isRival) !== marked.has(row.id);
  return rows.some(isNew)
    ? rows.map((row) => (isNew(row) ? { ...row, isRival: marked.has(row.id) } : row))
    : rows;
}

function withTarget(match: Match, target: MatchTarget, { random }: Chance): Match {
  const { rows, player } = match;
  const index = rows.findIndex(({ id }) => id === target.id);
  const row = rows[index];
  if (!row) {
    const joins = target.isPinata && target.health > 0 && rows.length > 0;
    return joins
      ? { ...match, rows: spliced(rows, 1 + Math.floor(random() * rows.length), 0, target) }
      : match;
  }
  if (!isTarget(row)) return match;
  if (target.health > 0) {
    const isRival = player!.rivalList.includes(target.id);
    return { ...match, rows: spliced(rows, index, 1, { ...row, ...target, isRival }) };
  }
  return { ...match, selected: selectedWithout(match, index), rows: spliced(rows, index, 1) };
}

const above = (rows: readonly Row[], index: number): Row | undefined =>
  rows.slice(0, Math.max(0, index)).reverse().find(canBeHit);
const below = (rows: readonly Row[], index: number): Row | undefined => rows.slice(index + 1).find(canBeHit);

/** When the selected target falls, the nearest one above it is next, else the nearest below. */
function selectedWithout({ rows, selected }: Match, index: number): Id | undefined {
  if (rows[index]!.id !== selected) return selected;
  return (above(rows, index) ?? below(rows, index))?.id ?? selected;
}

const counted = (match: Match, alive: number, total: number): Match => ({
  ...match,
  alive,
  total,
  rank: match.player && match.player.health > 0 ? alive : match.rank,
});

export const hasFallen = ({ player }: Match): boolean => player !== undefined && player.health <= 0;

/** Nobody is left to fight with. */
export const isOver = ({ alive, total }: Match): boolean => total > 1 && alive <= 1;

/** Who has outlived the player and everybody else. */
export const winnerOf = ({ rows }: Match) =>
  rows.filter(isTarget).find(({ health, isPinata }) => health > 0 && !isPinata);

/** The next one above (-1) or below (1) that can be hit. */
export function neighbour({ rows, selected }: Match, step: -1 | 1): Id | undefined {
  const index = rows.findIndex(({ id }) => id === selected);
  return (step < 0 ? above : below)(rows, index)?.id;
}

export const select = (match: Match, id: Id): Match =>
  canBeHit(match.rows.find((row) => row.id === id)) ? { ...match, selected: id } : match;

export const notify = (match: Match, text: string, now: number): Match => ({
  ...match,
  notice: { text, goesAt: now + NOTICE },
});

/** What becomes of it when time passes and nobody says anything. */
export function passed(match: Match, now: number): Match {
  const { beginsAt, notice, panel, player, runEndsAt, rows } = match;
  const hasRested = panel === 'runaway' && player?.inventory.evading.state === 2 && runEndsAt <= now;
  const isOld = (row: Row) => !isTarget(row) && row.goesAt <= now;
  const begins = beginsAt !== undefined && beginsAt <= now;
  const isRead = notice !== undefined && notice.goesAt <= now;
  if (!hasRested && !begins && !isRead && !rows.some(isOld)) return match;
  return {
    ...match,
    beginsAt: begins ? undefined : beginsAt,
    panel: hasRested ? undefined : panel,
    notice: isRead ? undefined : notice,
    rows: rows.filter((row) => !isOld(row)),
  };
}
