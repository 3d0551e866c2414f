import { expect, test } from 'vitest';
import { colorRows } from './colors';

test('colours of the season come first, and each knows whether it is owned and worn', () => {
  const sold = Object.fromEntries(
    ['10', 2, 100, '109', 1].map((id) => [
      id,
      { id, color: 'red', cost: 20, purchase_type: 'chat_color_purchase' as const },
    ]),
  );
  const rows = colorRows(sold, [2, 109], 109);
  expect(rows.map(({ id, owned, equipped }) => [Number(id), owned, equipped])).toEqual([
    [109, true, true],
    [100, false, false],
    [1, false, false],
    [2, true, false],
    [10, false, false],
  ]);
});
