import { randomUUID } from 'node:crypto';
import type { Fighter, Loot } from '../royale/fighter';
import { type Entry, Match, type Witness } from '../royale/match';
import { giveCase } from './cases';
import { addTo } from './counts';
import { type Item, rarities } from './goods';
import type { Player } from './player';
import { grouped } from './record';
import type { World } from './world';

/** In seconds, from the first who joins. */
const GATHERING = 12;
/** In milliseconds: how long a match that is over can be looked at. */
const AFTERMATH = 120_000;

export const JOIN_COST = 5;
const POOL = 150;
/** What the first three get of it. */
const SHARES = [0.5, 0.3, 0.2];
const PLACES = 10;

/** The thing that comes with such a place. */
export const prizeFor = (rank: number): Item | undefined =>
  rank <= SHARES.length ? rarities[rank % rarities.length] : undefined;

/** What a career brings, each once. */
export const FEATS = [
  { name: 'First Drop', goal: 1, of: 'matches', cash: 500, experience: 10 },
  { name: 'Regular', goal: 10, of: 'matches', cash: 4_000, experience: 80 },
  { name: 'Hunter', goal: 10, of: 'kills', cash: 1_500, experience: 30 },
  { name: 'Scourge', goal: 100, of: 'kills', cash: 12_000, experience: 240 },
  { name: 'Sweet Tooth', goal: 5, of: 'pinatas', cash: 1_000, experience: 20 },
  { name: 'Last One Standing', goal: 1, of: 'wins', cash: 8_000, experience: 160 },
] as const;

/** How much stamina can be staked. */
export const STAKES = [1, 2, 3, 5, 8, 10, 15, 20, 25];

/** What a stake pays for each of the hundred ranks, the first one first. */
export const experienceByRank = (stake: number): number[] =>
  Array.from({ length: 100 }, (_, index) => Math.round((40 * stake) / (index + 1) ** 0.6));

interface Lobby {
  id: string;
  kind: Entry['kind'];
  /** Who waits, and what they have staked. */
  joined: Map<Player, number>;
  /** On the world's clock, once somebody waits. */
  startsAt?: number;
}

/** How a match ended for one player, and what it paid. */
export interface Result {
  match: string;
  rank: number;
  placed: boolean;
  kills: number;
  pinatas: number;
  credits: number;
  experience: number;
  item?: Item;
  cases: number;
  /** The player has seen it. */
  seen: boolean;
}

interface Career {
  matches: number;
  kills: number;
  wins: number;
  pinatas: number;
}

/** The line of one player hears what happens in their match. */
export type Line = Omit<Witness, 'finished'> & { finished(): void; closed(): void };

/** The battle royale: a lobby that is always open, and the matches that came of it. */
export class Royale implements Witness {
  private opened = 0;
  lobby = this.open('stamina');
  matches: Match[] = [];
  readonly lines = new Map<Fighter, Line>();
  readonly results = new Map<Player, Result>();
  readonly careers = new Map<Player, Career>();
  /** Of the last match: who it was, the winner first. */
  board: Fighter[] = [];
  private readonly tickets = new Map<string, Fighter>();

  constructor(private readonly world: World) {}

  join(player: Player, stake: number): void {
    this.lobby.joined.set(player, stake);
    this.results.delete(player);
    this.lobby.startsAt ??= this.world.now() + GATHERING;
  }

  /** Where somebody plays, or looks on after their death. */
  seatOf(player: Player): { match: Match; fighter: Fighter } | undefined {
    for (const match of this.matches) {
      const fighter = match.fighters.find(({ who, isGuest }) => isGuest && who === player);
      if (fighter && !fighter.hasLeft && !match.isOver) return { match, fighter };
    }
    return undefined;
  }

  /** The match as its own server and its shop name it, whether or not it is over. */
  find(player: Player, id: string | undefined) {
    const match = this.matches.find((one) => one.id === id);
    const fighter = match?.fighters.find(({ who, isGuest }) => isGuest && who === player);
    return match && fighter && { match, fighter };
  }

  /** A fresh credential for the line of one player. What was paid for is theirs once the line has used it. */
  admit(fighter: Fighter): string {
    fighter.sr = randomUUID();
    this.tickets.set(fighter.sr, fighter);
    return fighter.sr;
  }

  holderOf(sr: unknown): { match: Match; fighter: Fighter } | undefined {
    const fighter = this.tickets.get(String(sr));
    const match = this.matches.find(({ fighters }) => fighters.includes(fighter!));
    return fighter && match && { match, fighter };
  }

  /** Starts the match now, with whoever waits for it. */
  start(): void {
    const { id, kind, joined } = this.lobby;
    const guests = [...joined.keys()];
    if (guests.length === 0) return;
    const { players, strangers } = this.world;
    const others = [...players, ...strangers].filter(({ isCast }) => isCast);
    const entry: Entry = kind === 'fp' ? { kind, pool: POOL } : { kind, stakes: joined };
    const random = () => this.world.random();
    this.matches.push(new Match({ id, guests, others, entry, random, witness: this }));
    this.lobby = this.open(kind === 'fp' ? 'stamina' : 'fp');
  }

  pass(milliseconds: number): void {
    const { startsAt } = this.lobby;
    if (startsAt !== undefined && startsAt <= this.world.now()) this.start();
    for (const match of this.matches) {
      match.pass(milliseconds);
      const guests = match.fighters.filter(({ isGuest }) => isGuest);
      const isForgotten = guests.every(({ hasLeft }) => hasLeft);
      if (isForgotten && !match.isOver) match.end();
      if (isForgotten || match.overFor > AFTERMATH) {
        for (const guest of guests) this.close(guest);
        this.matches = this.matches.filter((one) => one !== match);
      }
    }
  }

  close(fighter: Fighter): void {
    this.lines.get(fighter)?.closed();
  }

  careerOf(player: Player): Career {
    const career = this.careers.get(player) ?? { matches: 0, kills: 0, wins: 0, pinatas: 0 };
    this.careers.set(player, career);
    return career;
  }

  say(guest: Fighter, words: string): void {
    this.lines.get(guest)?.say(guest, words);
  }

  changed(guest: Fighter, news: Parameters<Witness['changed']>[1]): void {
    this.lines.get(guest)?.changed(guest, news);
  }

  killed(guest: Fighter, target: Fighter, loot: Loot): void {
    this.lines.get(guest)?.killed(guest, target, loot);
  }

  fell(guest: Fighter): void {
    this.lines.get(guest)?.fell(guest);
  }

  finished(fighter: Fighter): void {
    const match = this.matches.find(({ fighters }) => fighters.includes(fighter));
    if (match?.isOver) this.board = [...match.fighters].sort((one, other) => one.rank - other.rank);
    if (!match || !fighter.isGuest) return;
    this.pay(match, fighter);
    this.lines.get(fighter)?.finished();
  }

  private pay({ id, entry }: Match, { who, rank, kills, pinatas, cases }: Fighter): void {
    const player = who!;
    const share = SHARES[rank - 1] ?? 0;
    const result: Result = {
      match: id,
      rank,
      placed: rank <= PLACES,
      kills,
      pinatas,
      credits: entry.kind === 'fp' ? Math.round(entry.pool * share) : 0,
      experience: entry.kind === 'fp' ? 0 : experienceByRank(entry.stakes.get(player) ?? 1)[rank - 1]!,
      item: prizeFor(rank),
      cases: cases + Number(rank === 1),
      seen: false,
    };
    this.results.set(player, result);
    if (result.credits) player.earnCredits(result.credits);
    if (result.item) addTo(player.items, result.item.id);
    if (result.cases) giveCase(player, 'relief', result.cases);
    player.learn(result.experience);
    const career = this.careerOf(player);
    const before = { ...career };
    career.matches += 1;
    career.kills += kills;
    career.pinatas += pinatas;
    career.wins += Number(rank === 1);
    for (const feat of FEATS) {
      if (before[feat.of] < feat.goal && career[feat.of] >= feat.goal) reward(player, feat);
    }
  }

  private open(kind: Lobby['kind']): Lobby {
    this.opened += 1;
    return { id: `royale${this.opened}`, kind, joined: new Map() };
  }
}

function reward(player: Player, { name, of, cash, experience }: (typeof FEATS)[number]): void {
  player.cash += cash;
  player.learn(experience);
  player.celebrate({
    a_id: name,
    cat: 'royale',
    msg: name,
    src: `royale_${of}.png`,
    cash: `$${grouped(cash)}`,
    xp: `${experience} XP`,
  });
}
