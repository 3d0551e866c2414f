/*
 * Checks how `settingsPage` turns the server's answer and the device's audio block into the card's
 * values.
 */
import { expect, test } from 'vitest';
import type { Loadout, Settings } from '../../../contract/account';
import { settingsPage } from './settings_page';

const settings: Settings = {
  first_name: '',
  email: '',
  has_email: false,
  subscribed: false,
  user_loadouts: [],
};
const loadout = (name: Loadout['name'], active: boolean) => ({ name, active, attack: 1, defense: 1 });
/**
 * Gives the slot of the loadout shown as active, or undefined for an empty list.
 */
const used = (...list: ReturnType<typeof loadout>[]) =>
  settingsPage({ ...settings, user_loadouts: list }, { medic: false, onWeb: true }).loadouts.find(
    ({ active }) => active,
  )?.slot;

test('one loadout is used, and saved by its name', () => {
  // A slot is the place among the fixed names, not in the answer: Loadout C stands second here and
  // still has slot 2.
  expect(used(loadout('Loadout A', false), loadout('Loadout C', true))).toBe(2);
  expect(used(loadout('Loadout B', false), loadout('Loadout C', false))).toBe(1);
  expect(used()).toBeUndefined();
});

test('only exactly true is on; volumes become steps of ten', () => {
  const audio = { music: 'true', snd_fx: true, music_volume: 0.7, snd_fx_volume: 0 };
  expect(settingsPage(settings, { audio, medic: false, onWeb: false })).toMatchObject({
    music: false,
    snd_fx: true,
    music_level: 7,
    sfx_level: 0,
  });
});
