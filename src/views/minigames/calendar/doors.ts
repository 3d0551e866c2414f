import type { Door, Doors, OpenedDoor, Winnings } from '../../../contract/minigames';
import type { Moment } from '../../../contract/values';
import { listOf, some } from '../../../plugins/given';

export const doorsOf = ({ doors }: Pick<Doors, 'doors'>): Door[] =>
  listOf(doors).map((door) => ({ ...door, open: door.open !== false }));

/** A fraction that is always the same for the same door. */
const chanceOf = (index: number): number => Math.abs(Math.sin(index + 1) * 10_000) % 1;

/** No door looks like the one before, and each keeps its picture however often the calendar is drawn. */
export function doorRows(
  answer: Pick<Doors, 'doors' | 'door_imgs' | 'even_color' | 'even_border' | 'odd_color' | 'odd_border'>,
) {
  const door_imgs = listOf(answer.door_imgs);
  let picture = 0;
  return doorsOf(answer).map((door, index) => {
    picture = (picture + 1 + Math.floor(chanceOf(index) * (door_imgs.length - 1))) % door_imgs.length;
    if (door.open) return door;
    const [color, border] =
      index % 2 === 0 ? [answer.even_color, answer.even_border] : [answer.odd_color, answer.odd_border];
    return { ...door, num: index + 1, color, border, picture: door_imgs[picture] };
  });
}

/** "Jan 5, 6:30pm", as the player's clock has it. */
export function dateText(seconds: Moment): string {
  const date = new Date(Number(seconds) * 1000);
  const part = (options: Intl.DateTimeFormatOptions) => date.toLocaleString('en-US', options);
  const time = part({ hour: 'numeric', minute: '2-digit' }).replace(/\s/g, '').toLowerCase();
  return `${part({ month: 'short', day: 'numeric' })}, ${time}`;
}

/** The last door brings the bonus, which is a record then. */
export const bonusOf = ({ clear_payout }: OpenedDoor): Winnings | undefined => some(clear_payout);
