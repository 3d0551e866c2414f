import type { Notifications } from '../../src/contract/common';
import type { Faction } from './factions';
import type { Game } from './minigames';
import type { Player } from './player';
import type { World } from './world';

/** 1 refills energy, 2 stamina. */
export type BoostType = 1 | 2;

/** What players do to each other, and what there is to tell of it. */
export interface Deeds {
  attack: { won: boolean; cash: number; damage: number };
  bounty: { amount: number };
  boost: { boost: BoostType };
  gift: { item: string };
  invite: object;
  /** What somebody in the top squad has earned for the player, all in one until it is collected. */
  earnings: { cash: number };
  /** They ask their allies for one. */
  boost_wanted: { boost: BoostType };
  /** A stronger attack for a while, for the first allies who take it. */
  boost_offer: { until: number; takers: Player[] };
  /** They ask for a hand with an outbreak. */
  help_wanted: { job: string; helpers: Player[] };
  help: { job: string };
  /** They call their allies to a boss, which the feed tells by itself. */
  boss_wanted: object;
  punch: object;
  /** They ran into what the player had set for them. */
  trapped: { traps: string[]; lost: number };
  /** They have taken the player's invitation. */
  joined: object;
  /** They look for members. */
  members_wanted: { faction: Faction };
  /** They have taken the player into a faction, or put them out of it. */
  membership: { faction: Faction; member: boolean };
  /** They ask for a key, a chip or a shot. */
  turns_wanted: { game: Game; helpers: Player[] };
  turns_help: { game: Game };
}
type DeedKind = keyof Deeds;

interface Told<K extends DeedKind> {
  id: number;
  kind: K;
  by: Player;
  /** Missing where all allies shall hear of it. */
  to?: Player;
  at: number;
  /** Gifts, boosts, earnings and invitations wait until they are taken or turned down. */
  waits: boolean;
  taken?: boolean;
}
export type Happening<K extends DeedKind = DeedKind> = { [P in K]: Told<P> & Deeds[P] }[K];

/** The badges that it raises. Those of what waits go down with the answer, the others once the news were read. */
const counters: Record<DeedKind, (keyof Notifications)[]> = {
  attack: ['history_count'],
  bounty: ['history_count'],
  boost: ['boost_count', 'alliance_count'],
  gift: ['alliance_count'],
  invite: ['invite_count', 'alliance_count'],
  earnings: ['earn_count', 'alliance_count'],
  boost_wanted: ['feed_count'],
  boost_offer: ['feed_count'],
  help_wanted: ['feed_count'],
  help: ['history_count'],
  boss_wanted: ['feed_count'],
  punch: ['history_count'],
  trapped: ['history_count'],
  joined: ['history_count'],
  members_wanted: ['feed_count'],
  membership: ['history_count'],
  turns_wanted: ['feed_count'],
  turns_help: ['history_count'],
};
const WAITING: DeedKind[] = ['boost', 'gift', 'invite', 'earnings'];
const REMEMBERED = 2_000;

/** Somebody did something to somebody, who finds it in their alerts, gifts or news. */
export function happen<K extends DeedKind>(
  world: World,
  kind: K,
  by: Player,
  to: Player | undefined,
  details: Deeds[K],
): void {
  const told = { id: world.nextId(), kind, by, to, at: world.now(), waits: WAITING.includes(kind) };
  world.happenings = [{ ...told, ...details } as Happening, ...world.happenings].slice(0, REMEMBERED);
  for (const player of to ? [to] : hearersOf(kind, by)) count(player, kind, 1);
}

/** These calls reach the faction too. */
const FAR_HEARD: DeedKind[] = ['help_wanted', 'turns_wanted'];

const hearersOf = (kind: DeedKind, { allies, faction }: Player): Set<Player> =>
  new Set([...allies, ...(FAR_HEARD.includes(kind) ? (faction?.members ?? []) : [])]);

/** What others have told everybody around them, the newest first. */
export const toldTo = (world: World, player: Player): Happening[] =>
  world.happenings.filter(({ kind, by, to }) => !to && by !== player && hearersOf(kind, by).has(player));

/** What somebody has done to this player, the newest first. */
export const doneTo = <K extends DeedKind>(world: World, player: Player, ...kinds: K[]): Happening<K>[] =>
  world.happenings.filter(
    ({ to, kind }) => to === player && (kinds as DeedKind[]).includes(kind),
  ) as Happening<K>[];

export const lately = (
  world: World,
  by: Player,
  seconds: number,
  like: (one: Happening) => boolean,
): boolean => world.happenings.some((one) => one.by === by && one.at > world.now() - seconds && like(one));

/** What still waits for this player's answer. */
export const waitingFor = <K extends DeedKind>(world: World, player: Player, kind: K): Happening<K>[] =>
  doneTo(world, player, kind).filter(({ waits }) => waits);

/** The player takes it, or turns it down. */
export function settle(happening: Happening, taken = true): void {
  if (happening.waits && happening.to) count(happening.to, happening.kind, -1);
  Object.assign(happening, { waits: false, taken });
}

function count(player: Player, kind: DeedKind, change: number): void {
  const counts = { ...player.notifications };
  for (const name of counters[kind]) counts[name] = Math.max(0, (counts[name] ?? 0) + change);
  player.notifications = counts;
}
