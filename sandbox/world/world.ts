import { Accounts } from './accounts';
import type { Arena } from './arena';
import type { BossBattle } from './bosses';
import { addCast, addNewcomers, addVeteran } from './cast';
import { dice } from './dice';
import { FactionWars } from './faction_wars';
import type { Faction } from './factions';
import { unseenFeatures } from './features';
import type { Bounty } from './fights';
import { foundFactions } from './found_factions';
import { foundGroups, type Groups } from './groups';
import type { Happening } from './happenings';
import { Letters, writeFirstLetters } from './letters';
import type { Game } from './minigames';
import { Player } from './player';
import { Royale } from './royale';
import { Seasons } from './seasons';
import { SupportDesk } from './support_desk';
import { FIRST_STAGE } from './tutorial';

const FIRST_ID = 1000;
/** Seconds for which someone who asked for something counts as there. */
const ONLINE = 60;

export interface WorldOptions {
  /** The same seed makes the same world. */
  seed?: number;
  /** The time in milliseconds; tests move it as they like. */
  now?: () => number;
}

export interface Mail {
  to: string;
  subject: string;
  words: string;
  /** What the player is asked to do; some of it needs a word of theirs. */
  action?: { label: string; field?: string; run(value: string): void };
}

/** Everything that the game servers know. */
export class World {
  readonly players: Player[] = [];
  /** Members of factions who are met nowhere else. */
  readonly strangers: Player[] = [];
  readonly factions: Faction[] = [];
  readonly wars: FactionWars;
  readonly seasons: Seasons;
  readonly groups: Groups;
  readonly letters = new Letters(this);
  readonly support = new SupportDesk(this);
  readonly accounts = new Accounts((name) => this.arrive(name));
  /** Bosses that somebody has woken. */
  readonly bosses: BossBattle[] = [];
  /** The raid event that the players' tokens, teams and goals are of. */
  raidEvent = 0;
  readonly royale = new Royale(this);
  /** The newest last. `arenas` tells which one runs. */
  readonly arenas: Arena[] = [];
  /** Who is wanted, the newest first. */
  bounties: Bounty[] = [];
  /** What players did to each other, the newest first. */
  happenings: Happening[] = [];
  /** Hears who asks their friends for a turn in a minigame. */
  onCall?: (player: Player, game: Game) => void;
  /** Hears who is in a faction no more. */
  onParting?: (player: Player, faction: Faction) => void;
  /** What was sent to the players' addresses, oldest first. */
  readonly mails: Mail[] = [];
  /** Whether support takes tickets, or mere messages. */
  helpDesk = true;
  readonly tickets: Record<string, unknown>[] = [];
  readonly surveys: Record<string, unknown>[] = [];
  /** Sales of the stores that were credited. */
  readonly credited = new Set<string>();
  /** How many of each rare thing are gone. */
  readonly sold = new Map<string, number>();
  /** The newest app in the stores. */
  release = {
    version: '3.17.0',
    can_close: true,
    desc: '',
    update_bullets: [] as { update_details: string }[],
  };

  /** Wins each of their fights: tests choose one where they must know how it ends. */
  champion?: Player;

  /** A fraction from 0 to below 1. */
  random: () => number;
  private readonly clock: () => number;
  readonly started: number;
  /** In seconds. */
  skipped = 0;
  private lastId = 9000;

  constructor({ seed = 1, now = Date.now }: WorldOptions = {}) {
    this.clock = now;
    this.random = dice(seed);
    this.started = this.now();
    addCast(this);
    foundFactions(this);
    this.groups = foundGroups(this.players);
    const veteran = addVeteran(this);
    this.accounts.register('player@morvaine.test', 'morvaine', veteran);
    // Everybody knows this password. So whoever plays goes on when an edit starts the sandbox anew.
    this.accounts.sign('veteran', veteran);
    this.wars = new FactionWars(this, veteran);
    this.seasons = new Seasons(this);
    veteran.seasonReward = this.seasons.rewardOf(veteran, veteran.faction!);
    writeFirstLetters(this, veteran);
    addNewcomers(this);
  }

  /** Seconds since the epoch. */
  readonly now = (): number => Math.floor(this.clock() / 1000) + this.skipped;

  /** Lets time pass at once: upgrades end, properties pay, another day begins. */
  skip(seconds: number): void {
    this.skipped += seconds;
  }

  add(name: string, joined = this.now()): Player {
    const player = new Player(FIRST_ID + this.players.length, name, joined, this.now);
    this.players.push(player);
    return player;
  }

  /** For whatever is new in the world: no two things share one. */
  nextId(): number {
    this.lastId += 1;
    return this.lastId;
  }

  player(id: string | undefined): Player | undefined {
    return [...this.players, ...this.strangers].find((player) => String(player.id) === id);
  }

  send(mail: Mail): void {
    this.mails.push(mail);
    console.info(`Sandbox :: Mail for ${mail.to}: "${mail.subject}" (/sandbox/mail)`);
  }

  isOnline({ seenAt }: Player): boolean {
    return this.now() - seenAt < ONLINE;
  }

  /** A new player begins at the start of the tutorial. */
  private arrive(name: string): Player {
    const player = this.add(name);
    player.stage = FIRST_STAGE;
    player.firstName = name;
    // The tutorial leads there by itself.
    player.seenFeatures = { ...unseenFeatures(), inventory: 1, mob: 1 };
    return player;
  }
}
