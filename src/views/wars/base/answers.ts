import type { Count } from '../../../ui/numbers';

/** What the game server tells of a war, whichever mode it belongs to. */

/** The figures at the top of a mode. An answer to an attack brings those that it changed. */
export interface HeaderFields {
  /** The war runs, and the player takes part. */
  is_active?: unknown;
  is_in?: unknown;
  /** Out for good, which only an exact `true` says. */
  killed?: unknown;
  /** Out for a while, until the moment `r_ts`, in seconds since 1970. */
  dead?: unknown;
  r_ts?: Count | false;
  /** Seconds until the war, or a part of it, begins or ends. */
  time?: Count;
  sudden_death?: unknown;

  health?: Count | false;
  max_health?: Count;
  stamina?: Count;
  /** Seconds until the next point, and the next token. */
  st_curr?: Count;
  token_ts?: Count;
  tokens?: Count;
  tokens_max?: Count;
  score?: Count;
  kills?: Count;
  war_points?: Count;
  offer_points?: Count;

  /** Name the war that runs, and this and the last one among the player's results. */
  b_ts?: Count;
  w_ts?: Count;
  current_ts?: Count;
  last_war_ts?: Count;
  curr_encd_id?: string;
  last_encd_id?: string;
}

export interface WarTarget {
  /** Names somebody for the time of one war. */
  eu_id: string;
  alias: string;
  img: string;
  /** The letter of their division. */
  div?: string;
}

export interface TargetsAnswer {
  is_empty?: unknown;
  targets?: WarTarget[];
  dead?: unknown;
  /** Who is dead and gets up by a tap may do so by now. */
  respawn?: unknown;
  rank_available?: unknown;
  division_rank?: Count;
  rank?: Count;
}

/** Both sides as they stand after an attack. */
export interface Sides {
  our_hp: Count;
  our_max_hp: Count;
  our_img: string;
  our_alias: string;
  our_div?: string;
  their_hp: Count;
  their_max_hp: Count;
  their_img: string;
  their_alias: string;
  their_div?: string;
  their_kill_reward?: Count;
  is_saved?: unknown;
}

export interface AttackResponse {
  txn?: unknown;
  msg?: string;
  er_code?: Count;
  /** With a refusal: the player is out for good. */
  killed?: unknown;
  r_ts?: Count;
  header?: HeaderFields;
  view?: Sides;
  /** What the attack brought and cost; each mode has figures of its own. */
  data?: Record<string, unknown> & { winner?: unknown; kill_opp?: unknown };
  refill_cost?: Count;
  refill_amount?: Count;
}

export interface FeedMessage {
  feed_ts: Count;
  /** In the arena: how often the two have met. */
  count?: Count;
  result_id?: Count;
  did_initiate?: Count;
  attacker_eu_id: string;
  attacker_img: string;
  attacker_alias: string;
  is_saved?: unknown;
}

/** Amounts may be grouped in threes, and what wasn't won is missing or 0. */
export interface Reward extends Record<string, unknown> {
  /** Names the war that it is for. */
  war_ts?: Count;
  rank?: Count;
  /** Seconds until it is gone. */
  expires_in?: Count;
  cash?: Count;
  xp?: Count;
  offer?: Count;
}

export interface LobbyData {
  txn?: unknown;
  current_data?: {
    start_ts?: Count;
    end_ts?: Count;
    is_active?: unknown;
    is_enrolled?: unknown;
    is_faction_enrolled?: unknown;
    count?: Count;
  };
  can_join?: unknown;
  flags?: { collect_pending?: unknown; has_last_war?: unknown };
  /** The reward that waits. */
  collect_data?: Reward;
  last_war_data?: { rank?: Count; xp?: Count; w_ts?: Count };
}

export interface RewardsAnswer {
  /** By the last rank that gets it: credits, income so many times, and percent of the way to the next level. */
  rewards?: { rank: Count; fp?: Count; cash?: Count; xp?: Count }[];
}

export interface BoardRow {
  rank: Count;
  eu_id: string;
  alias: string;
  war_points: Count;
}
