import type { Count } from '../../ui/numbers';

export interface Clock {
  /** Seconds left. */
  time: Count;
  ts?: string;
}

/** How a player stands in one minigame. Answers bring parts of it, which are laid over what was known. */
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
  targets_label?: string;

  background_img?: string;
  achievement?: Achievement;

  location_name?: string;
  theme_name?: string;
  container_theme_name?: string;
  store_open?: boolean;
  can_start?: boolean;
  shots_to_show?: Count;
  max_shots_to_show?: Count;
  shots_to_hide?: Count;
  ammo_label?: string;
  ammo_label_upper?: string;
  action_label?: string;
  target_label_upper?: string;
  rate?: Count;
  rate_text?: string;
}

export interface Achievement {
  image: string;
  text: string;
  completed: Count;
  count: Count;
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
