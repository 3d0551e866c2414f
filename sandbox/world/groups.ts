/*
 * Keeps the chat rooms in one map by id and answers questions about them by scanning it. Who
 * belongs where is stored in the rooms alone, so a player's list is worked out from their member
 * sets. Nothing here enforces a refusal: whoever adds a player to a room has to ask for it first.
 */
import { randomBytes } from 'node:crypto';
import type { Player } from './player';

export const MOST_GROUPS = 10;

/** A chat room that players run themselves. */
export class Group {
  readonly members = new Set<Player>();
  readonly officers = new Set<Player>();
  readonly blocked = new Set<Player>();
  /**
   * Keyed by the player who is invited, which is what invitationsTo looks up.
   */
  readonly invited = new Map<Player, Player>();
  /** Lets in whoever shows it. */
  code = newCode();

  constructor(
    readonly id: number,
    public name: string,
    public owner: Player,
    public isPublic: boolean,
  ) {
    this.members.add(owner);
  }

  renewCode(): string {
    this.code = newCode();
    return this.code;
  }

  isRunBy(player: Player): boolean {
    return player === this.owner || this.officers.has(player);
  }

  remove(player: Player): void {
    this.members.delete(player);
    this.officers.delete(player);
  }
}

/**
 * Four random bytes make eight hex digits.
 */
const newCode = (): string => randomBytes(4).toString('hex');

export class Groups {
  private readonly all = new Map<number, Group>();
  private lastId = 0;

  found(name: string, owner: Player, isPublic: boolean): Group {
    this.lastId += 1;
    const group = new Group(this.lastId, name, owner, isPublic);
    this.all.set(group.id, group);
    return group;
  }

  /**
   * Takes an id as text too: '7' finds room 7. What isn't a number becomes NaN, which no room has.
   */
  find(id: unknown): Group | undefined {
    return this.all.get(Number(id));
  }

  delete(group: Group): void {
    this.all.delete(group.id);
  }

  named(name: string): Group | undefined {
    return [...this.all.values()].find((group) => group.name.toLowerCase() === name.toLowerCase());
  }

  /**
   * Compares strictly, so a missing code matches no room, and a renewed one shuts out the old at
   * once.
   */
  withCode(code: unknown): Group | undefined {
    return [...this.all.values()].find((group) => group.code === code);
  }

  of(player: Player): Group[] {
    return [...this.all.values()].filter((group) => group.members.has(player));
  }

  get public(): Group[] {
    return [...this.all.values()].filter((group) => group.isPublic);
  }

  invitationsTo(player: Player): Group[] {
    return [...this.all.values()].filter((group) => group.invited.has(player));
  }

  /** Why a player can't come in, if there is a reason. */
  refusal(group: Group, player: Player): 'full' | 'blocked' | undefined {
    // Comes first, so that members at the limit aren't refused their own room.
    if (group.members.has(player)) return undefined;
    if (group.blocked.has(player)) return 'blocked';
    // Counts the player's rooms, not the people in this one: with ten, an eleventh is refused.
    return this.of(player).length >= MOST_GROUPS ? 'full' : undefined;
  }
}

const NAMES = [
  'Night Shift Kitchen',
  'Boss Runners',
  'Quiet Corner',
  'Trading Post',
  'Level 20 and Below',
  'Raid Callers',
  'Outbreak Tips',
  'Old Wardens',
  'Dockside',
  'Sunday Bounties',
  'Crate Watchers',
  'Two Truths and a Zombie',
  'The Long Fence',
];

/**
 * Needs at least one player, as the owners are picked by remainder.
 */
export function foundGroups(players: Player[]): Groups {
  const groups = new Groups();
  NAMES.forEach((name, index) => {
    const group = groups.found(name, players[index % players.length]!, true);
    // With 20 players, room 0 belongs to player 0 and gets 2, 4 and 6; the set swallows repeats in
    // smaller casts.
    for (let step = 1; step <= 3 + (index % 4); step++) {
      group.members.add(players[(index + step * 2) % players.length]!);
    }
  });
  return groups;
}
