// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { framework } from '../../plugins/framework';
import { showCard } from '../../ui/cards';
import { testBed } from '../test_bed';
import { getLastViewedFactionID, renderArmableItemModal } from './contexts';

vi.mock('../../ui/cards', () => ({ showCard: vi.fn() }));
vi.mock('../../ui/news', () => ({ tellNews: (open: () => unknown) => open() }));

let bed: ReturnType<typeof testBed>;

beforeEach(() => {
  bed = testBed();
});

test('the faction looked at last comes before the own one', () => {
  expect(getLastViewedFactionID()).toBe(12);
  bed.stored.last_viewed_faction_id = '40';
  expect(getLastViewedFactionID()).toBe('40');
});

test('the hint to arm an item comes once', () => {
  const setFlag = vi.fn();
  const user = { shouldDisplayArmingModal: () => true };
  Object.assign(framework, { setFlag, fetchObject: () => user });
  renderArmableItemModal({ src: 'axe.png', name: 'Fire Axe', att: 9, def: 9 });
  expect(showCard).toHaveBeenCalledOnce();
  expect(setFlag.mock.calls.flat()).toEqual(['arm_modal_displayed']);
});
