import { expect, test } from 'vitest';
import { findDeadGates } from './gates';

test('names of locked features that stand nowhere else', () => {
  const scripts = new Map([
    [
      'app/config/feature_gates.ts',
      "traps: { ...menuLock, bb_ids: ['menu_traps', 'menu_trap'], contexts: ['traps_view', 'traps_vew'] }",
    ],
    ['app/screens.ts', "traps_view: screen('traps', {})"],
  ]);
  expect(findDeadGates(scripts, '<button id="menu_traps">')).toEqual([
    'app/config/feature_gates.ts: menu_trap is known to nobody else',
    'app/config/feature_gates.ts: traps_vew is known to nobody else',
  ]);
});
