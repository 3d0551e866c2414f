import type { Count, Flag, List, MarkupText, Maybe, PlainText, Txn } from './values';

/** What each rank is paid, from "1" on without gaps: `{ "1": "1,200", "2": "800" }`. */
export type Payouts = Record<string, PlainText>;

export interface Achievement {
  name: PlainText;
  image: string;
  description: PlainText;
  /** Orders them: the lowest is reached first. */
  value: number;
  complete: boolean;
  /** In percent. */
  progress: number;
  cash?: Count;
  exp?: Count;
}

/** Where the next match gathers. */
export interface Lobby {
  active?: Flag;
  lobby_id?: Count;
  /** The player pays credits, or stakes some stamina. */
  lobby_join_purchase_type?: 'fp' | 'stamina';
  /** With `fp`. */
  fp_join_cost?: Count;
  /** 1 for the main event, which has rewards in the place of achievements. */
  is_main_event?: Count;
  /** Exactly true for who has joined. */
  joined_lobby?: boolean;
  /** When the match starts by itself, in seconds since the epoch; false while nobody waits for it. */
  game_start_ts?: number | false;
  has_auto_start_time?: boolean;
  has_xp_payout?: boolean;
  /** With `stamina`: what each rank is paid, by the amounts that can be staked. */
  all_xp_payouts_by_rank?: Maybe<Record<string, Payouts>>;
  /** Exactly one of these amounts, as are the stake of who has joined. */
  default_stamina_buy_in?: string;
  stamina_join_cost?: string;
  descriptions?: List<PlainText>;
  achievement_data?: List<Achievement>;
}

/** What things cost in a match. What has no price isn't sold. */
export interface MatchPrices {
  medkit?: number;
  /** Above 0: medkits are sold. */
  medkit_buy?: number;
  vitality?: number;
  vitality_buy?: number;
  repair?: number;
  /** In vitality. */
  runaway?: number;
}

/** How a match ended for the player. Either half may be missing, and what it didn't pay. */
export interface MatchResult {
  player_stats?: {
    /** 1 has won. */
    rank: number;
    /** 0 for a defeat. */
    placed: number;
    player_kills: number;
    pinata_kills: number;
  };
  payout_result?: {
    ranked_fp?: { result: boolean; quantity?: number };
    xp_payout?: Count;
    ranked_items?: { result: boolean; name?: PlainText; image?: string; attack?: number; defense?: number };
    lootchests?: { result: boolean; name?: PlainText; image?: string; quantity?: number };
  };
}

/** How the mode stands for the player. */
export interface RoyaleEntry {
  /** Exactly true while the player's match runs. Without `sr` and `cost_values` it can't be played. */
  is_in_game?: boolean;
  /** The credential for the line to the match server. */
  sr?: string;
  cost_values?: MatchPrices;
  /** False for a match that pays no XP. */
  xp_payouts?: Payouts | false;
  /** A match that runs needs none. */
  lobby_data?: Lobby;
  /** Shown, if `show_modal` is exactly true, when the match ended while the player was elsewhere. */
  payout_result?: MatchResult & { show_modal?: boolean };
}

interface Bought {
  /** Paid for: by this credential the match server hands it over. */
  sr?: string;
  /** Why not, here or in a bare `msg`. */
  response?: Txn;
  msg?: MarkupText;
}

/** What a rank of the last match has got. */
export interface RankReward {
  ranked_items?: { result: boolean; image?: string; name?: PlainText };
  ranked_fp?: { result: boolean; quantity?: number };
}

export interface LastMatch {
  /** By rank, from "1" on. */
  players?: Maybe<Record<string, { name: PlainText; kills?: Count; time?: PlainText }>>;
}

export interface LastRewards {
  /** By rank, from "1" on. A rank that waits for its reward has none. */
  rewards?: Maybe<Record<string, Maybe<RankReward>>>;
}

interface InfoBlock {
  id: string;
  header?: MarkupText;
  parts: { message: PlainText; list: { message: PlainText }[] }[];
}

export interface RoyaleActions {
  load_battle_royale: { answer: RoyaleEntry };
  join_battle_royale_lobby: {
    /** The stamina that is staked, or 0. */
    segments: [stake: Count];
    /** The lobby, or why not: `result` is exactly false then. */
    answer: Lobby & { result?: boolean; msg?: PlainText };
  };
  battle_royale_lobby_poll: { segments: [lobby: Count]; answer: { game_started?: boolean } };
  get_battle_royale_lobby_leaderboard: { answer: LastMatch };
  get_battle_royale_lobby_rewards: { answer: LastRewards };
  get_event_info: {
    segments: [tab: 'tutorial' | 'rules' | 'about'];
    answer:
      | { blocks: InfoBlock[] }
      /** For the rules. */
      | { event_name: PlainText; rows: { even: boolean; cols: { title: PlainText; amount: Count }[] }[] };
  };
  buy_medkit: { segments: [match: Count]; answer: Bought };
  buy_vitality_boost: { segments: [match: Count]; answer: Bought };
  buy_repair: { segments: [match: Count, item: Count]; answer: Bought };
  payout_game_over_rewards: {
    segments: [match: Count];
    /** Refused as long as the match is counted. */
    answer: MatchResult & { response?: Txn };
  };
  leave_game: {
    segments: [match: Count];
    /** Exactly true once the match has no place for the player any more. */
    answer: { left_game_completely?: boolean };
  };
}
