import { expect, test } from 'vitest';
import type { Words } from '../../../plugins/qor_language';
import { entryPanel, type NewsPanelOptions } from './entry_panel';

const texts = new Proxy({}, { get: (_, key) => (key === '' ? undefined : key) }) as Words<'news'>;
const history: NewsPanelOptions = { type: 'history', u_id: 12, ts: 99 };

test.each<[string, NewsPanelOptions, string[]]>([
  [
    'somebody attacked',
    { ...history, button_class: 'attack-user-action' },
    ['attack_button', 'profile', 'remove'],
  ],
  ["the player's own deed", { ...history, button_class: 'attack-user-action', is_own: true }, ['remove']],
  ['an entry without its time', { ...history, ts: undefined }, ['profile']],
  ['nothing to be done', { ...history, button_class: '-action' }, ['profile', 'remove']],
  [
    'a boost that waits',
    { ...history, button_class: 'boost-action', action_type: 'stamina_boosts_send' },
    ['use_stamina_boost', 'profile', 'remove'],
  ],
  [
    'the whole history',
    { type: 'history', button_class: 'clear-all-action', clear_all: true },
    ['clear_all_button'],
  ],
  [
    'a player in the feed',
    { type: 'social', u_id: 12, button_class: 'view-profile-action' },
    ['profile_button'],
  ],
])('%s offers %j', (_case, options, offered) => {
  const { main, profile, can_delete } = entryPanel(options, texts);
  expect([main && main.label, profile && 'profile', can_delete && 'remove'].filter(Boolean)).toEqual(offered);
});
