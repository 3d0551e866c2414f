/*
 * Checks upgrades with numbers inside `upgrade`, with numbers beside it where it leaves them out,
 * and with points given as text; without an upgrade or a cost there is nothing to learn.
 */
import { expect, test } from 'vitest';
import { training } from './member';

const member = { att: '10', def: 20 };

test.each<[Partial<Parameters<typeof training>[0]>, object | undefined]>([
  [{ upgrade: { cost: 5, attack_increase: '2', defense_increase: 3 } }, { cost: 5, attack: 12, defense: 23 }],
  [
    { upgrade: { cost: undefined }, cost: 6, attack_increase: 1 },
    { cost: 6, attack: 11, defense: 20, more_defense: 0 },
  ],
  [{ cost: 6 }, undefined],
  [{ upgrade: {} }, undefined],
])('what somebody with %j can learn', (more, gain) => {
  const found = training({ ...member, ...more });
  if (gain) expect(found).toMatchObject(gain);
  else expect(found).toBeUndefined();
});
