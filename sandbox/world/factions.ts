import type { BoardEntry } from '../../src/contract/factions';
import { addTo } from './counts';
import type { Player } from './player';
import { DAY } from './time';
import type { World } from './world';

export const MOST_MEMBERS = 50;
const REMEMBERED = 40;
const EVENT_LASTS = 7 * DAY;

/** What the members do together while an event lasts. */
export interface FactionQuest {
  id: number;
  title: string;
  desc: string;
  tag: string;
  unit: 'Fights' | 'Outbreaks';
  done: number;
  goal: number;
  /** A later quest opens once all before it are done. */
  locked?: boolean;
  /** For each member: loot cases and credits. */
  rewards: { cases?: number; credits?: number };
  readonly helpers: Map<Player, number>;
}

export interface Post {
  by?: Player;
  words: string;
  at: number;
  sticky?: boolean;
  /** What a post of the game itself leads to. */
  link?: Pick<BoardEntry, 'data' | 'stub'>;
}

/** Something that a member, or the whole faction, has done. */
export interface Deed {
  by?: Player;
  words: string;
  at: number;
  to?: Faction;
  scope: 'member' | 'alliance' | 'enemy';
}

export interface JoinRequest {
  id: number;
  by: Player;
  at: number;
}

export class Faction {
  leader: Player;
  readonly members = new Set<Player>();
  officers: (Player | undefined)[] = [undefined, undefined, undefined];
  requests: JoinRequest[] = [];
  board: Post[] = [];
  feed: Deed[] = [];
  quests: FactionQuest[] = [];
  /** Until when the quests run. */
  eventEnds = 0;
  friends: Faction[] = [];
  enemies: Faction[] = [];

  flag: number;
  readonly flags = new Set<number>();
  division = 0;
  recruiting = true;
  hidesMembers = false;
  takesEverybody = false;
  civilWar = false;
  publicWords = '';
  ownWords = '';
  seasonPoints = 0;
  lastSeasonPoints = 0;
  /** Of all seasons before this one. */
  earlierPoints = 0;

  constructor(
    readonly id: number,
    public tag: string,
    public name: string,
    founder: Player,
    readonly founded: number,
  ) {
    this.leader = founder;
    this.flag = 1 + (id % 12);
    this.flags.add(this.flag);
    this.welcome(founder);
  }

  /** The first that is still open. */
  get quest(): FactionQuest | undefined {
    return this.quests.find(({ done, goal, locked }) => done < goal && !locked) ?? this.quests.at(-1);
  }

  isRunBy(player: Player): boolean {
    return player === this.leader || this.officers.includes(player);
  }

  mayRemove(player: Player, member: Player): boolean {
    if (member === this.leader || member === player) return false;
    return player === this.leader || (this.officers.includes(player) && !this.officers.includes(member));
  }

  welcome(player: Player): void {
    this.members.add(player);
    player.faction = this;
  }

  part(player: Player): void {
    this.members.delete(player);
    this.officers = this.officers.map((officer) => (officer === player ? undefined : officer));
    player.faction = undefined;
  }

  post(post: Post): void {
    this.board = [post, ...this.board].slice(0, REMEMBERED);
  }

  tell(deed: Deed): void {
    this.feed = [deed, ...this.feed].slice(0, REMEMBERED);
  }

  /** One more step of the running quest. True when it counted. */
  help(player: Player, unit = this.quest?.unit): boolean {
    const { quest } = this;
    if (!quest || quest.done >= quest.goal || quest.unit !== unit) return false;
    quest.done += 1;
    addTo(quest.helpers, player);
    if (quest.done < quest.goal) return true;
    for (const member of this.members) member.questsToCollect.push(quest);
    const next = this.quests.find(({ locked }) => locked);
    if (next) next.locked = false;
    return true;
  }
}

/** With each event the quests begin anew. */
export function renewQuests({ factions, now }: World): void {
  for (const faction of factions) {
    if (faction.quests.length === 0 || now() < faction.eventEnds) continue;
    while (faction.eventEnds <= now()) faction.eventEnds += EVENT_LASTS;
    faction.quests = faction.quests.map((quest, index) => ({
      ...quest,
      done: 0,
      helpers: new Map(),
      locked: index > 0,
    }));
  }
}

/** Whoever is in one faction asks no other any more. */
export function withdrawRequests(world: World, player: Player): void {
  for (const other of world.factions) other.requests = other.requests.filter(({ by }) => by !== player);
}

export function joinFaction(world: World, faction: Faction, player: Player): void {
  withdrawRequests(world, player);
  faction.welcome(player);
  faction.tell({ by: player, words: 'joined the faction.', at: world.now(), scope: 'member' });
}

/** They leave it, or are put out. Its talk goes on without them. */
export function leaveFaction(world: World, faction: Faction, player: Player): void {
  faction.part(player);
  if (faction.members.size === 0) world.factions.splice(world.factions.indexOf(faction), 1);
  world.onParting?.(player, faction);
}

/** What goes on by itself: whoever asks is taken in, unless somebody plays the leader, and members help with the quest. */
export function liveInFactions(world: World): void {
  for (const faction of world.factions) {
    const { leader, requests } = faction;
    const isPlayed = !leader.isCast;
    // What waits for a leader who is away is for them to find, but nobody who plays has to wait for that.
    const answered = requests.filter(({ by }) => !isPlayed || (!world.isOnline(leader) && !by.isCast));
    for (const { by } of answered) joinFaction(world, faction, by);
    const idle = [...faction.members].filter(({ isCast }) => isCast);
    const helper = idle[world.now() % idle.length];
    if (helper) faction.help(helper);
  }
}
