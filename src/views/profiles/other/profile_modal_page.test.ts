import { expect, test } from 'vitest';
import type { OtherProfile } from '../../../contract/profiles';
import { profileModalPage } from './profile_modal_page';

const somebody: OtherProfile = {
  u_id: 1,
  name: 'Quill',
  src: '',
  desc: '',
  acct_age: '',
  cnt: 0,
  online: false,
  stat: [],
  ach: [],
  hon_hit_range: { min: 1, max: 9 },
  contracts: { data: [] },
  ally: false,
  hide_action: false,
  can_gift: false,
  attack_action: { action: [{ state: 'attack' }] },
  defend_action: { action: [] },
  arm: [],
};

test.each<[string, Partial<OtherProfile>, object | false, boolean]>([
  ['somebody to fight', {}, { attack: true, punch: false, defend: false, open: true }, false],
  [
    'with surprises to set',
    { attack_action: { action: [] }, defend_action: { action: [{ state: 'ambush' }] } },
    { attack: false, defend: true, open: true },
    false,
  ],
  [
    'somebody without a word of what can be done',
    { attack_action: false, defend_action: [] },
    { attack: false, defend: false, open: true },
    false,
  ],
  ['an ally', { hide_action: true }, false, true],
  ['an enemy in a civil war', { faction_civil_war: true }, { attack: true, open: false }, true],
])('%s', (_who, profile, combat, squad) => {
  expect(profileModalPage({ ...somebody, ...profile })).toMatchObject({ combat, squad });
});

test('of nobody there is nothing to show', () => {
  expect(profileModalPage({})).toMatchObject({ known: false, stat: [], items: [], contracts: [] });
});

test('rows are striped in pairs', () => {
  const stat = Array.from({ length: 6 }, (_, index) => ({ name: String(index), val: '' }));
  const stripes = profileModalPage({ ...somebody, stat }).stat.map(({ stripe }) => stripe);
  expect(stripes).toEqual([true, true, false, false, true, true]);
});
