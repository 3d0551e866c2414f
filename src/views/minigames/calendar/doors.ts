import type { Clock, Winnings } from '../minigame';

export interface Door {
  door: number | string;
  row?: number | string;
  open?: boolean;
  /** How much has to happen before it can be opened. */
  target_locks?: number | string;
}

export interface DoorsAnswer {
  /** A list, or a record of them by their places. */
  doors?: Door[] | Record<string, Door>;
  /** As digits. The first door is an even one. */
  even_color?: string;
  even_border?: string;
  odd_color?: string;
  odd_border?: string;
  door_imgs?: string[];
  bg_src?: string;
  /** The calendar's name as a picture. */
  header_src?: string;
  start_ts?: number | string;
  end_ts?: number | string;
  game_timer?: Clock;
  targets_left?: number | string;
  total_targets?: number | string;
}

export interface DoorOutcome {
  txn?: unknown;
  message?: string;
  payout?: Winnings;
  /** An empty list until the last door is open. */
  clear_payout?: Winnings | [];
  completed?: number | string;
  max_plays?: number | string;
}

export const doorsOf = ({ doors = [] }: DoorsAnswer): Door[] => Object.values(doors);

/** A fraction that is always the same for the same door. */
const chanceOf = (index: number): number => Math.abs(Math.sin(index + 1) * 10_000) % 1;

/** No door looks like the one before, and each keeps its picture however often the calendar is drawn. */
export function doorRows(answer: DoorsAnswer) {
  const { door_imgs = [] } = answer;
  let picture = 0;
  return doorsOf(answer).map((door, index) => {
    picture = (picture + 1 + Math.floor(chanceOf(index) * (door_imgs.length - 1))) % door_imgs.length;
    if (door.open !== false) return { ...door, open: true };
    const [color, border] =
      index % 2 === 0 ? [answer.even_color, answer.even_border] : [answer.odd_color, answer.odd_border];
    return { ...door, num: index + 1, color, border, picture: door_imgs[picture] };
  });
}

/** "Jan 5, 6:30pm", as the player's clock has it. */
export function dateText(seconds: number | string | undefined): string {
  const date = new Date(Number(seconds) * 1000);
  const part = (options: Intl.DateTimeFormatOptions) => date.toLocaleString('en-US', options);
  const time = part({ hour: 'numeric', minute: '2-digit' }).replace(/\s/g, '').toLowerCase();
  return `${part({ month: 'short', day: 'numeric' })}, ${time}`;
}

/** The last door brings the bonus, which is a record then. */
export const bonusOf = ({ clear_payout }: DoorOutcome): Winnings | undefined =>
  clear_payout && !Array.isArray(clear_payout) ? clear_payout : undefined;
