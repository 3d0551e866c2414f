import { randomUUID } from 'node:crypto';
import type { Faction } from './factions';
import { Gauge } from './gauge';

const POINTS_PER_LEVEL = 5;

/** How much experience leads from a level to the next. */
export const experienceFor = (level: number): number => 20 + level * 10;

/** One character and all that is theirs. */
export class Player {
  level = 1;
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
  faction?: Faction;
  allies: Player[] = [];
  hired = 0;
  /** The tutorial's stage: empty when it is over, missing for those who came before there was one. */
  stage?: string;
  /** How often each job was done. */
  readonly jobs = new Map<string, number>();
  readonly properties = new Map<string, number>();
  readonly items = new Map<string, number>();
  achievements = 0;
  fights = { wins: 0, kills: 0, rivals: 0 };
  /** What waits on the goals page. */
  goals = { missions: 3, lootCases: 0 };
  gamerPoints = { boss: 0, battle: 0, quest: 0, help: 0 };

  /** Unlocked features by key, and whether the player has seen that they are open. */
  seenFeatures: Record<string, number> = {};
  /** What waits behind the badges, by counter. */
  notifications: Record<string, number> = {};
  readonly followed = new Set<string>();
  seasonReward = false;
  /** When the player last asked for something. */
  seenAt = 0;
  /** Nobody has played as this one yet. */
  isNew = true;
  /** The new player's pack is handed over after the tutorial. */
  packWaits = false;

  /** The credential for the chat. */
  readonly handshake = randomUUID();
  readonly muted = new Set<string>();
  inLounge = false;

  email?: string;
  /** The e-mail address waits for the link in its mail to be opened. */
  emailPending = false;
  subscribed = false;
  firstName = '';
  loadout = 0;
  medic = false;
  surveyDue = false;
  /** A message from the support team. */
  warning?: string;

  /** Fields of the record that the next answer carries, and no later one. */
  news: Record<string, unknown> = {};

  constructor(
    readonly id: number,
    public name: string,
    readonly joined: number,
    now: () => number,
  ) {
    this.energy = new Gauge(now, 20, 60);
    this.stamina = new Gauge(now, 10, 90);
    this.health = new Gauge(now, 100, 30);
  }

  /** Experience may raise the level, which fills everything up. */
  learn(experience: number): void {
    this.experience += experience;
    while (this.experience >= experienceFor(this.level)) {
      this.experience -= experienceFor(this.level);
      this.level += 1;
      this.skillPoints += POINTS_PER_LEVEL;
      for (const gauge of [this.energy, this.stamina, this.health]) gauge.fill();
      this.news = { ...this.news, lvl_up: true, alert: [{ skl_pts: POINTS_PER_LEVEL, ofr_pts: 0 }] };
    }
  }

  helpFaction(): void {
    const quest = this.faction?.quest;
    if (!quest || quest.done === quest.goal) return;
    quest.done += 1;
    this.news = { ...this.news, fq_prog_inc: 1 };
  }

  earnCredits(points: number): void {
    this.credits += points;
    this.news = { ...this.news, points_earned: { points } };
  }
}
