import { expect, test } from 'vitest';
import { path } from './path';

test.each([
  [path('load_home_new', ''), 'load_home_new/'],
  [path('do_quest', 12, 3), 'do_quest/12/3'],
  [path('random_fight', '', 4), 'random_fight//4'],
  [path('load_faction', '../a?b=1&c#d', ''), 'load_faction/..%2Fa%3Fb%3D1%26c%23d/'],
  [
    path('do_join_battle_arena', 3, "50% (Rook)*'!~ é"),
    'do_join_battle_arena/3/50%25%20%28Rook%29%2A%27%21~%20%C3%A9',
  ],
])('%s', (made, expected) => {
  expect(made).toBe(expected);
});

test('a segment that is missing or would climb is refused', () => {
  for (const missing of [undefined, null])
    expect(() => path('view_profile', missing as never)).toThrow(TypeError);
  for (const segment of ['.', '..']) expect(() => path('view_profile', segment)).toThrow(RangeError);
});
