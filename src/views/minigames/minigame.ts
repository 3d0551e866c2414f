import type { Count } from '../../ui/numbers';

export interface Clock {
  /** Seconds left. */
  time: Count;
  ts?: string;
}

/**
 * How a player stands in one minigame. Answers bring parts of it, which are laid over what was known. What only one game
 * knows stands with that game.
 */
export interface Minigame {
  id: Count;
  u_id: Count;
  game_type: string;
  game_name: string;
  /** Keys, chips or shots. */
  num_shots: Count;
  /** Until the game is over, and until the next free turn. */
  game_timer?: Clock;
  shot_timer?: Clock;
  /** Said where there is no clock. */
  time_left?: string;
  active?: boolean;
  first_game?: boolean;
  show_help?: boolean;
  friends_helping?: Count;
  friends_required?: Count;
  targets_left?: Count;
  total_targets?: Count;
  /** How far the player is, in percent and in words. */
  rate?: Count;
  rate_text?: string;
}

/** What a turn or a round has brought. The names differ from answer to answer. */
export interface Winnings {
  xp?: Count | false;
  cash?: Count | false;
  points?: Count | false;
  fps?: Count | false;
  item?: WonItem;
  items?: WonItem[];
}

export interface WonItem {
  name?: string;
  simple_name?: string;
  type?: string;
  src?: string;
  /** Before the picture's name, where that is no whole address. */
  cdn_url?: string;
  atk?: Count;
  def?: Count;
}
