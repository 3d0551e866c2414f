import { expect, test } from 'vitest';
import deployment from './deployment.json' with { type: 'json' };

// The local game server finds these addresses in the built files by their text.
test('no address of the deployment stands inside another', () => {
  const addresses = Object.values(deployment).filter((value) => value.includes('://'));
  const hidden = addresses.filter((one, i) => addresses.some((other, j) => i !== j && other.includes(one)));
  expect(hidden).toEqual([]);
});
