import { expect, test, vi } from 'vitest';
import { QorLanguage } from '../../../plugins/qor_language';
import { gainsAndLosses, remedyOf } from './job_result';

vi.spyOn(QorLanguage, 'fetch').mockImplementation((key) => key.split('.')[1]!);

test.each<[Parameters<typeof remedyOf>[0], ReturnType<typeof remedyOf>]>([
  [{ icon: 'en' }, 'energy'],
  [{ data: [], icon: 'en' }, 'items'],
  [{ data: null, class: 'quest-buy-items' }, 'items'],
  [{ class: 'quest-missing-items' }, 'items'],
  [{ class: 'land-buy' }, undefined],
  [null, undefined],
  [undefined, undefined],
])('a refusal with %j is helped by: %s', (act, remedy) => {
  expect(remedyOf(act)).toBe(remedy);
});

test('the result tells what the run gave and took, and nothing that the answer leaves out', () => {
  const texts = (result: Parameters<typeof gainsAndLosses>[0]) =>
    gainsAndLosses(result, '4').map(({ text }) => text);
  expect(texts({ cash: '+$90', xp: '+2 XP', kills: 2, kills_remaining: 38, gps: 50 })).toEqual([
    '+$90',
    '+2 XP',
    '+2 kills (38 left)',
    '- 4 energy',
    '50 gp',
  ]);
  expect(texts({ cash: '+$90', xp: '+2 XP', kills: '0', gps: '0' })).toEqual(['+$90', '+2 XP', '- 4 energy']);
  expect(texts({})).toEqual(['- 4 energy']);
});
