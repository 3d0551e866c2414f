import { randomUUID } from 'node:crypto';
import type { Notifications } from '../../src/contract/common';
import type { Achievement, Unlock } from '../../src/contract/player';
import type { Boost, Boosted } from './boosts';
import type { OpenedCase } from './cases';
import type { OpenedCrate } from './crates';
import type { DailyRewards } from './daily_rewards';
import type { Faction, FactionQuest } from './factions';
import { GamerPoints } from './gamer_points';
import { Gauge } from './gauge';
import type { Hireling } from './hirelings';
import type { Lottery } from './lottery';
import type { Loyalty } from './loyalty';
import type { Turns } from './minigames';
import { noMissions } from './missions';
import { opened } from './places';
import { RaidRecord } from './raids';
import type { SeasonReward } from './seasons';
import type { Member } from './squad';
import { DAY } from './time';
import type { PartKind, Upgrade } from './upgrades';

const POINTS_PER_LEVEL = 5;
const CREDITS_PER_LEVEL = 2;
const NEWS_EVERY = 90;

/** How much experience leads from a level to the next. */
export const experienceFor = (level: number): number => 20 + level * 10;

/** An achievement when it has an `a_id`, else a new level. Its `src` is a picture's name. */
type Celebrated = Achievement & { skl_pts?: number; ofr_pts?: number };

export interface Rivalry {
  wins: number;
  losses: number;
  at: number;
  /** Its row in the list of rivals is folded. */
  folded: boolean;
}

/** One character and all that is theirs. */
export class Player {
  level = 1;
  /** When they reached it. */
  levelSince: number;
  experience = 0;
  skillPoints = 0;
  attack = 10;
  defense = 10;
  readonly energy: Gauge;
  readonly stamina: Gauge;
  readonly health: Gauge;

  cash = 2_000;
  bank = 0;
  credits = 20;

  /** The class of the character, once it is chosen. */
  character?: string;
  /** Their picture, where it isn't the one of their class. */
  portrait?: string;
  faction?: Faction;
  /** Quests of the faction whose rewards wait. */
  questsToCollect: FactionQuest[] = [];
  allies: Player[] = [];
  readonly hirelings: Hireling[] = [];
  /** Those of the squad who fight first, in the order in which they came. */
  readonly top = new Set<Member>();
  /** When the rewards for friends who came by the player's link were collected. */
  readonly referralRewards = new Map<string, number>();
  /** The staff sees more of the game. */
  staff = false;
  /** Places of the top squad whose help is switched off. */
  readonly restingContracts = new Set<number>();
  /** What allies have sent, until it is used. */
  readonly boosts: Record<Boosted, Boost[]> = { energy: [], stamina: [] };
  /** When the last one was used. */
  readonly boostedAt: Record<Boosted, number> = { energy: 0, stamina: 0 };
  /** Until when an ally's adrenaline makes attacks stronger. */
  adrenalineUntil = 0;
  /** The gifts that they wish for most, by their ids. */
  readonly wishlist: string[] = [];
  /** The tutorial's stage: empty when it is over, missing for those who came before there was one. */
  stage?: string;
  /** The location whose jobs they see. */
  place = '1';
  /** How often each job was done. */
  readonly jobs = new Map<string, number>();
  readonly properties = new Map<string, number>();
  readonly items = new Map<string, number>();
  /** How far properties and items were upgraded, and which are in the works. */
  readonly levels = new Map<string, number>();
  readonly upgrades = new Map<string, Upgrade>();
  readonly parts: Record<PartKind, number> = { land: 1, weapon: 1, armor: 1, vehicle: 1, consumable: 1 };
  /** Three sets of two weapons, gear and a vehicle, by their ids; empty where there is nothing. */
  readonly loadouts = [1, 2, 3].map(() => ['', '', '', '']);
  fights = { wins: 0, kills: 0 };
  /** Whom this one has fought, and how it went. */
  readonly rivals = new Map<Player, Rivalry>();
  /** Surprises set for others: how many ambushes, and whether a booby trap. */
  readonly ambushes = new Map<Player, { count: number; trap: boolean; at: number }>();
  /** A part of the credits that were spent, until the player buys it back. */
  savings = { vault: 0, piggy: 50 };
  /** When the starter pack is gone. */
  starterPackUntil = 0;
  readonly lottery: Lottery = { tickets: [], free: 0, validated: [], paid: new Map() };
  daily: DailyRewards = { collected: 0, until: 0, preference: 'none' };
  readonly missions = noMissions();
  /** How they stand in each minigame, by its id. */
  readonly minigames = new Map<string, Turns>();
  readonly challenges = { won: 0, helped: 0 };
  /** Loot cases that wait, by their keys, and what others held. */
  readonly cases = new Map<string, number>();
  readonly openedCases: OpenedCase[] = [];
  readonly crates: OpenedCrate[] = [];
  readonly loyalty: Loyalty = { points: 0, earned: 0 };
  /** When they were last at home, and whether they have been missed since. */
  homeAt = 0;
  missed = false;
  /** Campaigns whose rewards were collected. */
  readonly campaigns = new Set<string>();
  raids = new RaidRecord();
  readonly gamerPoints: GamerPoints;

  /** Features by key: 1 once the player has seen that they are open. */
  seenFeatures: Record<string, number> = {};
  /** What waits behind the badges, by counter. */
  notifications: { [badge in keyof Notifications]?: number } = {};
  /** News that they have taken off their list. */
  readonly forgotten = new Set<number>();
  readonly followed = new Set<string>();
  /** What the last season brought, until it's collected. */
  seasonReward?: SeasonReward;
  /** When the player last asked for something. */
  seenAt = 0;
  /** Until when the properties have paid. */
  paidUntil: number;
  /** When something new comes in behind the badges. */
  nextNews: number;
  /** Nobody has played as this one yet. */
  isNew = true;
  /** The new player's pack is handed over after the tutorial. */
  packWaits = false;

  /** The credential for the chat. */
  handshake = randomUUID();
  readonly muted = new Set<string>();
  /** Whose messages don't reach this one. */
  readonly deafTo = new Set<Player>();
  inLounge = false;
  /** Where the chat opens, and the colours of the name: the one that is worn, and all that were bought. */
  readonly chat = { room: 'world', group: 0, color: 1, colors: [1] };

  email?: string;
  /** The e-mail address waits for the link in its mail to be opened. */
  emailPending = false;
  /** A guest's account has just become a safe one. */
  upgraded = false;
  /** It was made safe before: that pays only once. */
  secured = false;
  subscribed = false;
  firstName = '';
  loadout = 0;
  medic = false;
  surveyDue = false;
  /** A message from the support team. */
  warning = '';

  /** Fields of the record that the next answer carries, and no later one. */
  once: { alert?: Celebrated[]; unlocks?: Unlock[]; [field: string]: unknown } = {};

  constructor(
    readonly id: number,
    public name: string,
    readonly joined: number,
    readonly now: () => number,
  ) {
    this.paidUntil = now();
    this.starterPackUntil = now() + 3 * DAY;
    this.nextNews = now() + NEWS_EVERY;
    this.energy = new Gauge(now, 20, 60);
    this.stamina = new Gauge(now, 10, 90);
    this.health = new Gauge(now, 100, 30);
    this.gamerPoints = new GamerPoints(now);
    this.levelSince = joined;
  }

  /** Experience may raise the level, which fills everything up. */
  learn(experience: number): void {
    const before = this.level;
    this.experience += experience;
    while (this.experience >= experienceFor(this.level)) {
      this.experience -= experienceFor(this.level);
      this.level += 1;
    }
    const levels = this.level - before;
    if (levels === 0) return;
    const [points, credits] = [levels * POINTS_PER_LEVEL, levels * CREDITS_PER_LEVEL];
    this.levelSince = this.now();
    this.skillPoints += points;
    this.credits += credits;
    for (const kind of Object.keys(this.parts) as PartKind[]) this.parts[kind] += levels;
    for (const gauge of [this.energy, this.stamina, this.health]) gauge.fill();
    const { alert = [], unlocks = [] } = this.once;
    Object.assign(this.once, { lvl_up: true, unlocks: [...unlocks, ...opened(before, this.level)] });
    // One card tells of all levels since the last answer.
    const told = alert.find(({ a_id }) => a_id === undefined);
    if (told) Object.assign(told, { skl_pts: told.skl_pts! + points, ofr_pts: told.ofr_pts! + credits });
    else this.celebrate({ skl_pts: points, ofr_pts: credits });
  }

  /** The next answer brings a card for it. */
  celebrate(event: Celebrated): void {
    this.once.alert = [...(this.once.alert ?? []), event];
  }

  /** True now and then. */
  newsAreDue(): boolean {
    if (this.now() < this.nextNews) return false;
    this.nextNews = this.now() + NEWS_EVERY;
    return true;
  }

  /** The world plays them, unless somebody signs in as them. */
  get isCast(): boolean {
    return this.portrait !== undefined;
  }

  get hired(): number {
    return this.hirelings.length;
  }

  helpFaction(unit: FactionQuest['unit']): void {
    if (this.faction?.help(this, unit)) this.once.fq_prog_inc = 1;
  }

  spendCredits(points: number, offer_type: string): void {
    this.credits -= points;
    this.savings.vault += Math.ceil(points / 5);
    this.savings.piggy += Math.ceil(points / 5);
    if (points > 0) this.once.points_spent = { offer_type, offer_cost: points };
  }

  earnCredits(points: number): void {
    this.credits += points;
    this.once.points_earned = { points };
  }
}
