import { eventState } from './events';
import { finds, type Item, itemBy, items, rarities } from './goods';
import { places } from './places';
import type { Player } from './player';
import { HOUR } from './time';
import type { World } from './world';

/** Each place hides one of the four keys that wake the strongest raid bosses. */
export const raidKeys = [
  { name: 'Tide Key', image: 'inventory/key.png' },
  { name: 'Rust Key', image: 'inventory/skeleton_key.png' },
  { name: 'Bone Key', image: 'inventory/pendant_key.png' },
  { name: 'Salt Key', image: 'inventory/house_keys.png' },
].map((key, index) => ({ ...key, place: places[index]! }));

export type Bounty = 'attack' | 'heal' | 'kill';
export const TIERS = ['bronze', 'silver', 'gold'] as const;

/** What each tier asks for, and what it brings. */
export const bounties: Record<Bounty, { title: string; goals: number[]; rewards: Item[] }> = {
  attack: { title: 'Raid Attacks', goals: [5, 25, 100], rewards: [items[1]!, items[6]!, rarities[1]!] },
  heal: { title: 'Party Heals', goals: [3, 15, 60], rewards: [finds[1]!, items[4]!, rarities[3]!] },
  kill: { title: 'Raid Kills', goals: [1, 5, 20], rewards: [items[2]!, items[5]!, rarities[0]!] },
};

export const teams = ['Gulls', 'Foxes', 'Herons', 'Moths', 'Badgers'];
/** How many actions of a team reach each, and what that brings to all of it. */
export const checkpoints = ['13', '14', '8', '21', '2', '22', '6', '4', '5', '7'].map((id, index) => ({
  actions: (index + 1) * 2_500,
  item: itemBy(id),
}));
export const SWITCHES = 1;

/** The kills of all players together reach these, and bring something to everybody. */
export const killGoals = [
  { kills: 1_000, item: itemBy('14') },
  { kills: 2_000, item: itemBy('22') },
  { kills: 4_000, item: itemBy('6') },
];
/** By the hour, whoever plays. */
export const KILLS = 200;

/** What tokens buy: three things a tier. */
export const raidGoods = [
  [items[5]!, items[8]!, finds[0]!],
  [items[6]!, items[7]!, items[9]!],
].map((tier, index) => tier.map((item) => ({ item, cost: (index + 1) * 20 })));
export const tokenBoosts = [15, 30, 60].map((minutes, index) => ({ minutes, cost: 10 * (index + 1) }));

export const PASS_COST = 25;

/** So many of each category are rewarded, if they have attacked so often. */
export const RANKED = { places: 10, attacks: 10 };

/** What one player has done in a raid event, and what waits for them there. */
export class RaidRecord {
  readonly keys = [0, 0, 0, 0];
  /** Keys of earlier events. */
  leftovers = 0;
  hasPass = false;
  tokens = 0;
  boostUntil = 0;
  readonly bought = new Set<string>();
  readonly done: Record<Bounty, number> = { attack: 0, heal: 0, kill: 0 };
  /** How many tiers of each bounty were collected. */
  readonly collected: Record<Bounty, number> = { attack: 0, heal: 0, kill: 0 };
  team?: number;
  switchesLeft = SWITCHES;
  checkpointsCollected = 0;
  /** For good places in the events before. */
  medals = 0;
  medalsTaken = 0;
  rewardCollected = false;
  placesCollected = false;
  /** Has heard what the raid shop is. */
  introduced = false;

  get hasAllKeys(): boolean {
    return this.keys.every((count) => count > 0);
  }

  spendKeys(): void {
    for (const index of this.keys.keys()) this.keys[index]! -= 1;
  }

  /** The record for the next event: little outlasts one. */
  next(medals: number): RaidRecord {
    const { hasPass, medalsTaken, introduced } = this;
    return Object.assign(new RaidRecord(), {
      hasPass,
      medalsTaken,
      introduced,
      medals: this.medals + medals,
      leftovers: this.keys.reduce((sum, count) => sum + count, this.leftovers),
    });
  }
}

/** While an event runs, whatever somebody does in a raid counts for their bounties and their team, and brings tokens. */
export function countRaid(world: World, { raids }: Player, deed: Bounty): void {
  if (!eventState(world, 'raid').active) return;
  raids.done[deed] += 1;
  raids.tokens += (deed === 'kill' ? 10 : 2) * (raids.boostUntil > world.now() ? 2 : 1);
}

/** A key turns up with the second job of its place, every third time. */
export function findKey(world: World, player: Player, job: string): (typeof raidKeys)[number] | undefined {
  const index = raidKeys.findIndex(({ place }) => place.id === player.place);
  const isThere = raidKeys[index]?.place.jobs[1]?.id === job && (player.jobs.get(job) ?? 0) % 3 === 0;
  if (!isThere || player.stage || !eventState(world, 'raid').active) return undefined;
  player.raids.keys[index]! += 1;
  return raidKeys[index];
}

const actionsOf = ({ raids: { done } }: Player): number => done.attack + done.heal + done.kill;

/** All teams work on, whoever plays. */
export function teamActions(world: World, team: number): number {
  const hours = eventState(world, 'raid').ran / HOUR;
  const members = world.players.filter(({ raids }) => raids.team === team);
  const own = members.reduce((sum, player) => sum + actionsOf(player), 0);
  return Math.floor(hours * (1_300 - team * 60)) + own;
}

export const raidKills = (world: World): number =>
  Math.floor((eventState(world, 'raid').ran / HOUR) * KILLS) +
  world.players.reduce((sum, { raids }) => sum + raids.done.kill, 0);

/** By the hour and level, whoever the world plays. */
const EAGER = { attack: 0.4, heal: 0.2, kill: 0.05 };

export function ranking(world: World, category: Bounty) {
  const eager = (eventState(world, 'raid').ran / HOUR) * EAGER[category];
  return world.players
    .map((player) => ({
      player,
      score: player.raids.done[category] + (player.isCast ? Math.floor(player.level * eager) : 0),
    }))
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score)
    .map(({ player, score }, index) => ({ rank: index + 1, player, score }));
}

/** Where a player stands among the first. */
export function placesOf(world: World, player: Player): { category: Bounty; rank: number }[] {
  if (player.raids.done.attack < RANKED.attacks) return [];
  return (Object.keys(bounties) as Bounty[]).flatMap((category) => {
    const rank = ranking(world, category).findIndex((row) => row.player === player) + 1;
    return rank > 0 && rank <= RANKED.places ? { category, rank } : [];
  });
}

/** With a new event all begins anew, for everybody. Good places in the last one are worth a medal each. */
export function settleRaids(world: World): void {
  const { number } = eventState(world, 'raid');
  if (number === world.raidEvent) return;
  world.raidEvent = number;
  const medals = world.players.map((player) => placesOf(world, player).length);
  for (const [index, player] of world.players.entries()) player.raids = player.raids.next(medals[index]!);
}
