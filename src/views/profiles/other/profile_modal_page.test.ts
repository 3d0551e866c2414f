import { expect, test } from 'vitest';
import { profileModalPage } from './profile_modal_page';

const attacks = { action: [{ state: 'attack' }, { state: 'unheard_of' }] };

test.each([
  [
    'somebody to fight',
    { u_id: 1, attack_action: attacks },
    { attack: true, defend: false, open: true },
    false,
  ],
  [
    'with surprises to set',
    { u_id: 1, defend_action: { action: [{ state: 'any' }] } },
    { attack: false, defend: true, open: true },
    false,
  ],
  ['an ally', { u_id: 1, attack_action: attacks, hide_action: true }, false, true],
  [
    'an enemy in a civil war',
    { u_id: 1, attack_action: attacks, faction_civil_war: true },
    { attack: true, open: false },
    true,
  ],
])('%s', (_who, profile, combat, squad) => {
  const page = profileModalPage(profile);
  expect(page).toMatchObject({ combat });
  expect(page.squad).toBe(squad);
});

test('rows are striped in pairs', () => {
  const stat = Array.from({ length: 6 }, (_, index) => ({ name: String(index) }));
  const stripes = profileModalPage({ stat }).stat.map(({ stripe }: { stripe?: boolean }) => stripe);
  expect(stripes).toEqual([true, true, false, false, true, true]);
});
