import { eventState } from './events';
import { finds, type Item, items, rarities } from './goods';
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
export const CHECKPOINTS = Array.from({ length: 10 }, (_, index) => (index + 1) * 2_500);
export const SWITCHES = 1;

/** What tokens buy: three things a tier. */
export const raidGoods = [
  [items[5]!, items[8]!, finds[0]!],
  [items[6]!, items[7]!, items[9]!],
].map((tier, index) => tier.map((item) => ({ item, cost: (index + 1) * 20 })));
export const tokenBoosts = [15, 30, 60].map((minutes, index) => ({ minutes, cost: 10 * (index + 1) }));

export const PASS_COST = 25;

/** What one player has done in the raids, and what waits for them there. */
export class RaidRecord {
  readonly keys = [0, 0, 0, 0];
  /** Keys of earlier raids. */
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
  medals = 0;
  medalsTaken = 0;
  rewardCollected = false;
  /** Has heard what the raid shop is. */
  introduced = false;

  get hasAllKeys(): boolean {
    return this.keys.every((count) => count > 0);
  }

  spendKeys(): void {
    for (const index of this.keys.keys()) this.keys[index]! -= 1;
  }
}

/** Whatever somebody does in a raid counts for their bounties and their team, and brings tokens. */
export function countRaid(player: Player, deed: Bounty): number {
  const { raids } = player;
  const found = (deed === 'kill' ? 10 : 2) * (raids.boostUntil > player.now() ? 2 : 1);
  raids.done[deed] += 1;
  raids.tokens += found;
  return found;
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
  const hours = (world.now() - world.started) / HOUR;
  const members = world.players.filter(({ raids }) => raids.team === team);
  const own = members.reduce((sum, player) => sum + actionsOf(player), 0);
  return Math.floor(13_400 - team * 2_350 + hours * (310 - team * 20)) + own;
}

export const raidKills = (world: World): number =>
  1_830 +
  Math.floor((world.now() - world.started) / 90) +
  world.players.reduce((sum, { raids }) => sum + raids.done.kill, 0);
