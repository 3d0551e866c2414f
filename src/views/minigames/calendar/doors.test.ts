import { expect, test } from 'vitest';
import type { Door } from '../../../contract/minigames';
import { dateText, doorRows } from './doors';

const closed = (door: number): Door => ({ door, row: 1, open: false });
const look = {
  even_color: 'e',
  even_border: '',
  odd_color: 'o',
  odd_border: '',
  door_imgs: ['a', 'b', 'c', 'd'],
};

test('doors keep the order and the numbers that they have on the wall', () => {
  const doors = { 10: { ...closed(2), open: true }, 9: closed(1), 11: closed(3) };
  expect(doorRows({ ...look, doors })).toMatchObject([
    { door: 1, num: 1, color: 'e' },
    { door: 2, open: true },
    { door: 3, num: 3, color: 'e' },
  ]);
});

test('no door looks like the one before, and each keeps its picture while others open', () => {
  const picturesOf = (doors: Door[]) =>
    doorRows({ ...look, doors }).map((door) => ('picture' in door ? door.picture : undefined));
  const doors = Array.from({ length: 24 }, (_, index) => closed(index));
  const pictures = picturesOf(doors);
  expect(new Set(pictures)).toEqual(new Set(look.door_imgs));
  for (const [index, picture] of pictures.entries()) expect(picture).not.toBe(pictures[index - 1]);

  const later = picturesOf(doors.map((door, index) => ({ ...door, open: index % 3 === 0 })));
  for (const [index, picture] of later.entries()) {
    expect(picture).toBe(index % 3 === 0 ? undefined : pictures[index]);
  }
});

test('a door is closed only where the answer says so, and does without a picture', () => {
  const doors = [{ door: 1 }, closed(2)];
  expect(doorRows({ ...look, door_imgs: undefined, doors })).toMatchObject([
    { open: true },
    { open: false, picture: undefined },
  ]);
  expect(doorRows(look)).toEqual([]);
});

test('dates are written as on a poster', () => {
  const seconds = (hour: number, minute: number) => new Date(2027, 0, 5, hour, minute).getTime() / 1000;
  expect(dateText(seconds(18, 5))).toBe('Jan 5, 6:05pm');
  expect(dateText(String(seconds(0, 30)))).toBe('Jan 5, 12:30am');
});
