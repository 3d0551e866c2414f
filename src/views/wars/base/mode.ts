import type { CardKind } from '../../../ui/card_kind';
import type { ResultRow } from '../../../ui/result_box';
import type { AttackResponse, HeaderFields } from './answers';

/**
 * A war mode: a timed event with a lobby, a list of targets, fights, a feed, a leaderboard and rewards. The battle
 * arena and faction wars are two of them. Everything that the base asks about a mode stands in its table; the base
 * knows none by name, so where it would have to ask, the table lacks a column.
 *
 * To add a mode: write its table and its texts, extend `BaseWars` with it, and list that class as the view of its
 * screen. A part that differs by more than the table can say extends the base's part.
 */
export interface WarMode {
  /**
   * Begins the names of its elements and templates, and is the name of its texts, its settings and the channel on
   * which other screens tell it something: `battle_arena`.
   */
  key: string;
  paths: WarPaths;

  /** What it reads of a header's answer. */
  fields: readonly (keyof HeaderFields)[];
  /** Figures whose changes flash, and the box that they stand in: `hp` is `wars_header_hp`. */
  counted: Partial<Record<keyof HeaderFields, HeaderBox>>;
  /** Whether the player, or whom they fight for, is out for a while. */
  isDown(header: HeaderFields, now: number): boolean;

  /** Why an attack was refused, by the server's code. What isn't listed is told in the server's words. */
  refusals: Record<number, Refusal>;
  /** What a fight brought and cost, line by line. */
  gains(data: NonNullable<AttackResponse['data']>, texts: Record<string, string>): ResultRow[];
}

export type HeaderBox = 'hp' | 'st' | 'kills' | 'score' | 'fp' | 'wp' | 'token';

/** Actions by name alone: `request` makes paths of them. */
export interface WarPaths {
  header: string;
  lobby: string;
  join: string;
  /** Missing where nobody can leave. */
  leave?: string;
  collect: string;
  list: string;
  refresh: string;
  saved: string;
  attack: string;
  save: string;
  drop: string;
  /** The own one, and that of somebody else. */
  profile: string;
  opponent: string;
  feed: string;
  leaderboard: string;
  rewards: string;
  /** Missing where who is down can only wait. */
  revive?: string;
}

export interface Refusal {
  /** The name of a text that says it better than the server. */
  text?: string;
  /** A card that offers what was short. */
  card?: { kind: string; data?(response: AttackResponse): Parameters<CardKind['draw']>[0]['data'] };
  /** The player is down: the answer says until when. */
  down?: true;
  /** Things aren't as the screen shows them: the header is read again. */
  stale?: true;
}
