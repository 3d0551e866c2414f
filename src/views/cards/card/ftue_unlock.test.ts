import { beforeEach, expect, test, vi } from 'vitest';
import { testBed } from '../../../app/test_bed';
import { Model } from '../../../plugins/model';
import { QorLanguage } from '../../../plugins/qor_language';
import { ftue_unlock } from './ftue_unlock';

vi.mock('../../../ui/news', () => ({ tellNews: (open: () => unknown) => open() }));

let bed: ReturnType<typeof testBed>;

/** The titles that a player with these unlocks gets to see. */
function announce(...unlocks: object[]): unknown {
  const player = new Model({ unlocks });
  let titles: unknown;
  bed.does['card.render'] = (_kind, data) => {
    titles = (data as { entries: { title: string }[] }).entries.map(({ title }) => title);
  };
  ftue_unlock.lends!.parseUnlockData!(player);
  expect(player.get('unlocks')).toEqual([]);
  return titles;
}

beforeEach(() => {
  bed = testBed();
  vi.spyOn(QorLanguage, 'fetch').mockImplementation((token) => token);
  globalThis.card_kinds = { inline_card: {}, card: { ftue_unlock } };
});

test('a coop boss is news once on a device, a world boss each time, the turf wars never', () => {
  const coop = { type: 'coop', bid: 4, title: 'The Butcher' };
  const world = { type: 'world', bid: 5, title: 'The Colossus' };
  const turf = { type: 'world', theme: 'turfwar', title: 'Turf' };
  expect(announce(coop, world, turf)).toEqual(['The Butcher', 'The Colossus']);
  expect(announce(coop, world)).toEqual(['The Colossus']);
  expect(announce(coop)).toEqual([]);
});
