import type { Count, Flag, MarkupText, PlainText, Txn } from './values';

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

interface OpenLobby {
  active: Flag;
  lobby_id: Count;
  /** The player pays credits, or stakes some stamina. */
  lobby_join_purchase_type: 'fp' | 'stamina';
  /** With `fp`. */
  fp_join_cost?: Count;
  /** 1 for the main event, which has rewards in the place of achievements. */
  is_main_event: Count;
  joined_lobby: boolean;
  /** When the match starts by itself, in seconds since the epoch; false while nobody waits for it. */
  game_start_ts: number | false;
  has_auto_start_time: boolean;
  has_xp_payout: boolean;
  /** With `stamina`: what each rank is paid, by the amounts that can be staked. */
  all_xp_payouts_by_rank?: Record<string, Payouts>;
  /** Exactly one of these amounts, as are the stake of who has joined. */
  default_stamina_buy_in?: string;
  stamina_join_cost?: string;
  descriptions: PlainText[];
  achievement_data: Achievement[];
}

/** Where the next match gathers. Between two events a lobby may lack everything else. */
export type Lobby = OpenLobby | ({ active?: false } & Partial<Omit<OpenLobby, 'active'>>);

/** What things cost in a match. What costs 0 isn't sold. */
export interface MatchPrices {
  medkit: number;
  /** Above 0: medkits are sold. */
  medkit_buy: number;
  vitality: number;
  vitality_buy: number;
  repair: number;
  /** In vitality. */
  runaway: number;
}

/** How a match ended for the player. What it didn't pay may be left out. */
export interface MatchResult {
  player_stats: {
    /** 1 has won. */
    rank: number;
    /** 0 for a defeat. */
    placed: number;
    player_kills: number;
    pinata_kills: number;
  };
  payout_result: {
    ranked_fp?: { result: boolean; quantity?: number };
    xp_payout?: Count;
    ranked_items?: { result: boolean; name?: PlainText; image?: string; attack?: number; defense?: number };
    lootchests?: { result: boolean; name?: PlainText; image?: string; quantity?: number };
  };
}

/** How the mode stands for the player. */
export type RoyaleEntry = {
  lobby_data: Lobby;
  /** Shown when the match ended while the player was elsewhere. */
  payout_result?: MatchResult & { show_modal: boolean };
} & (
  | {
      is_in_game: true;
      /** The credential for the line to the match server. */
      sr: string;
      cost_values: MatchPrices;
      /** False for a match that pays no XP. */
      xp_payouts: Payouts | false;
    }
  | { is_in_game: false; sr?: undefined; cost_values?: undefined; xp_payouts?: undefined }
);

/** Paid for: by this credential the match server hands it over. */
type Bought = { sr: string; response?: undefined } | { sr?: undefined; response: Txn };

/** What a rank of the last match has got. */
export interface RankReward {
  ranked_items?: { result: boolean; image?: string; name?: PlainText };
  ranked_fp?: { result: boolean; quantity?: number };
}

export interface LastMatch {
  /** By rank, from "1" on. */
  players: Record<string, { name: PlainText; kills?: Count; time?: PlainText }>;
}

export interface LastRewards {
  /** By rank, from "1" on. Empty or null while it waits for its reward. */
  rewards: Record<string, RankReward | null>;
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
    answer: Lobby | { joined_lobby?: undefined; result: false; msg: PlainText };
  };
  battle_royale_lobby_poll: { segments: [lobby: Count]; answer: { game_started: boolean } };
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
    answer: MatchResult | { player_stats?: undefined; response: Txn };
  };
  leave_game: {
    segments: [match: Count];
    /** Exactly true once the match has no place for the player any more. */
    answer: { left_game_completely: boolean };
  };
}
