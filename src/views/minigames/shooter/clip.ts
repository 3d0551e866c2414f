import { type Count, integer } from '../../../ui/numbers';
import type { Minigame, Winnings } from '../minigame';

/** Words come from the range's theme. */
export interface ShooterGame extends Minigame {
  location_name?: string;
  theme_name?: string;
  container_theme_name?: string;
  store_open?: boolean;
  can_start?: boolean;
  /** The clip's, and those that it has no place for. */
  shots_to_show?: Count;
  max_shots_to_show?: Count;
  shots_to_hide?: Count;
  ammo_label?: string;
  ammo_label_upper?: string;
  action_label?: string;
  target_label_upper?: string;
  targets_label?: string;
}

export interface ShotOutcome {
  txn?: unknown;
  message?: string;
  state?: { won_payout?: unknown; missed_payout?: unknown };
  payout?: Winnings;
  clear_payout?: Winnings & { title?: string };
  /** There are no shots left. */
  buy_shots?: unknown;
}

export interface ShotAnswer {
  minigame?: ShooterGame;
  response?: ShotOutcome | null;
  generic_response?: { txn?: unknown; msg?: string };
}

/** The places of the clip: true where there is a shot. */
export function clipOf({ shots_to_show, max_shots_to_show }: ShooterGame): boolean[] {
  const full = integer(shots_to_show) ?? 0;
  const places = Math.max(full, integer(max_shots_to_show) ?? 0);
  return Array.from({ length: places }, (_, place) => place < full);
}

/** A shot fells its target whether or not there was something behind it. */
export const isHit = ({ state }: ShotOutcome): boolean =>
  state?.won_payout === true || state?.missed_payout === true;
