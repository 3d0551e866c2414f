import { expect, test } from 'vitest';
import { type Door, dateText, doorRows } from './doors';

const closed = (door: number): Door => ({ door, open: false });
const look = {
  even_color: 'e',
  odd_color: 'o',
  door_imgs: ['a', 'b', 'c', 'd'],
};

test('doors keep the order and the numbers that they have on the wall', () => {
  const doors = { 10: { door: 2, open: true }, 9: closed(1), 11: closed(3) };
  expect(doorRows({ ...look, doors })).toMatchObject([
    { door: 1, num: 1, color: 'e' },
    { door: 2, open: true },
    { door: 3, num: 3, color: 'e' },
  ]);
});

test.each([0, 0.3, 0.6, 0.99])('no two doors in a row look alike, whatever chance says (%d)', (chance) => {
  const doors = Array.from({ length: 24 }, (_, index) => closed(index));
  const pictures = doorRows({ ...look, doors }, () => chance).map(
    (door) => 'picture' in door && door.picture,
  );
  for (const [index, picture] of pictures.entries()) {
    expect(look.door_imgs).toContain(picture);
    expect(picture).not.toBe(pictures[index - 1]);
  }
});

test('dates are written as on a poster', () => {
  const seconds = (hour: number, minute: number) => new Date(2027, 0, 5, hour, minute).getTime() / 1000;
  expect(dateText(seconds(18, 5))).toBe('Jan 5, 6:05pm');
  expect(dateText(String(seconds(0, 30)))).toBe('Jan 5, 12:30am');
});
