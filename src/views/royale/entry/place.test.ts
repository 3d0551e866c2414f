import { expect, test } from 'vitest';
import { testBed } from '../../../app/test_bed';
import { hasPlace, keepPlace } from './place';

test('whoever looks into the lobby leaves alone who has a place on the same device', async () => {
  const { player } = testBed();
  await keepPlace(true);
  player.user_id = 8;
  await keepPlace(false);
  expect(await hasPlace()).toBe(false);
  player.user_id = 7;
  expect(await hasPlace()).toBe(true);
  await keepPlace(false);
  expect(await hasPlace()).toBe(false);
});
