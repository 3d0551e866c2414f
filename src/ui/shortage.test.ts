// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { testBed } from '../app/test_bed';
import { QorLanguage } from '../plugins/qor_language';
import { equalsOne, readOutcome } from './outcome';
import { answerRefusal } from './shortage';

const NAMED = 'You do not have enough Relief Credits';

let bed: ReturnType<typeof testBed>;
let shown: object[];

beforeEach(() => {
  bed = testBed();
  bed.player.offer_num = 20;
  shown = [];
  bed.does['attribute_response_panel_view.render'] = (panel) => shown.push(panel as object);
  vi.spyOn(QorLanguage, 'fetch').mockImplementation((key) => (key === 'shop.offer_error' ? NAMED : key));
});

const refuse = (answer: object, price?: number | string) =>
  answerRefusal(readOutcome(answer, 'txn', equalsOne), price);

test.each([
  ['a price above the balance', { txn: false, msg: 'No' }, 21, true],
  ['a price with its commas', { txn: false, msg: 'No' }, '1,000', true],
  ['a price that can be paid', { txn: false, msg: 'Sold out' }, 20, false],
  ['what costs nothing', { txn: false, msg: 'Sold out' }, 0, false],
  ['an energy that is full', { txn: false, msg: 'It is too high to accept' }, 50, false],
  ['no known price', { txn: false, msg: 'Sold out' }, undefined, false],
  ['the server that names the lack', { txn: false, msg: NAMED.replace(' ', '&nbsp;') }, 5, true],
  ['the server that flags it', { txn: 0, insufficient_funds: 1 }, undefined, true],
])('after a refusal, %s decides whether credits are offered', (_, answer, price, offers) => {
  bed.settings['payment.enabled_platforms.android'] = true;
  refuse(answer, price);
  expect(bed.calls.includes('shop_view.showFPOffersOnly')).toBe(offers);
  if (!offers) expect(shown).toEqual([expect.objectContaining({ desc: (answer as { msg: string }).msg })]);
});

test('where no credits are sold, the player hears how many are missing, if that is known', () => {
  refuse({ txn: false }, 50);
  refuse({ txn: false, insufficient_funds: '1' });
  expect(bed.calls).not.toContain('shop_view.showFPOffersOnly');
  expect(shown).toEqual([
    expect.objectContaining({ diff: 30, small_icon: 'credit' }),
    expect.objectContaining({ no_more_details: true }),
  ]);
});
