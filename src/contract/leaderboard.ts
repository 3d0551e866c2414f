import type { Count, Flag, List, PlainText } from './values';

/** The figures of a player. The boards show some of them each. */
export interface Scores {
  lvl: Count;
  /** GP, and how many achievements. */
  g_pts: Count;
  a_qty: Count;
  /** In the bank. */
  cash: Count;
  /** Fights: kills, wins and the hardest blow. */
  b_kills: Count;
  b_wins: Count;
  p_max_dmg: Count;
  /** Bounties: kills, wins, the highest that was won, and the highest on the player's own head. */
  hl_kills: Count;
  hl_wins: Count;
  hl_max: Count;
  hl_max_placed: Count;
  /** Outbreaks: done, and helped with. */
  q_qty: Count;
  q_helped: Count;
  bs_kills: Count;
  bs_help: Count;
  /** Challenges. */
  mg_wins: Count;
  mg_help: Count;
}

/** A column by which a board of players can be sorted. */
export type Sorting =
  | 'level'
  | 'gamer_points'
  | 'num_achievements'
  | 'bank_balance'
  | 'battle_kills'
  | 'battle_wins'
  | 'hardest_punch'
  | 'hitlist_kills'
  | 'hitlist_wins'
  | 'hitlist_max_cash'
  | 'hitlist_max_placed'
  | 'quests_completed'
  | 'quests_helped'
  | 'boss_kills'
  | 'boss_help'
  | 'challenge_wins'
  | 'challenge_help';

/** What a row doesn't tell is shown as 0. */
export interface BoardRow extends Partial<Scores> {
  uid?: Count;
  name?: PlainText;
  /** The player who asks. */
  self?: Flag;
}

export interface OwnRow extends BoardRow {
  rank?: Count;
}

/** Its rows stand under their numbers, from 0 on. */
export interface PlayerBoard {
  [place: number]: BoardRow;
  sort?: Sorting;
  /** The own row, also where it isn't among the others. */
  self_rank?: { data: OwnRow };
}

export interface FactionRow {
  uid?: Count;
  name?: PlainText;
  div?: PlainText;
  pts?: Count;
}

/** Somebody who is gone. */
export interface Remembered {
  img?: string;
  faction_text?: PlainText;
  alias?: PlainText;
  level?: Count;
  time_played?: PlainText;
}

export type BoardName = 'friends' | 'world';
export type BoardFilter = '' | '_battle' | '_bounty' | '_quest' | '_boss' | '_challenge';

export interface LeaderboardActions {
  /** The first page of each board: 25 friends, 30 of all others. */
  get_leaderboard: {
    answer: { [board in `${BoardName}${BoardFilter}`]?: PlayerBoard } & {
      /** This season, the last one, and all of them. */
      faction_current?: List<FactionRow>;
      faction_last?: List<FactionRow>;
      faction_all?: List<FactionRow>;
      memorial_all?: List<Remembered>;
      /** Above those who are gone. */
      memorial_img?: string;
    };
  };
  get_filter_leaderboard: {
    segments: [board: BoardName, sort: Sorting, page: number];
    /** Without rows there is no further page. */
    answer: PlayerBoard & { count?: Count; board: BoardName; page: Count };
  };
}
