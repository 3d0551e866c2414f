import { expect, test, vi } from 'vitest';
import { QorLanguage } from '../../../plugins/qor_language';
import { bonuses, feedRows, passages, payoutLists } from './guide';

vi.spyOn(QorLanguage, 'fetch').mockReturnValue('RC');

test('only the first colon divides a line of the feed', () => {
  const feed_items = [{ text: 'Door 7:&nbsp;+8&nbsp;XP at 12:30' }, { text: 'A new calendar' }];
  expect(feedRows({ feed_items })).toEqual([
    { title: 'Door 7', words: '+8 XP at 12:30' },
    { title: 'A new calendar' },
  ]);
});

const intro = { title: 'How', body: 'So.' };
const ammo = { title: 'Keys', body: 'One each.' };

test.each([
  ['beside the payouts', { help: { intro, intro_2: { body: 'And so.' }, ammo } }],
  ['by themselves', { intro, intro2: { body: 'And so.' }, ammo }],
])('the rules are found %s', (_, answer) => {
  expect(passages(answer)).toEqual([
    { name: 'intro', ...intro, more: 'And so.' },
    { name: 'ammo', ...ammo },
  ]);
});

test('a game may have neither rules nor single payouts', () => {
  expect(passages({})).toEqual([]);
  expect(payoutLists({ single_payout: false })).toEqual([[]]);
});

test('a bonus is read as a thing with what comes along, or as a list of rewards', () => {
  const things = [{ name: 'Machete' }];
  const rows = [{ text: '+$40,000' }];
  expect(bonuses({ clear_payout: { items: [{ name: 'Machete', cash: 40_000 }] } })).toMatchObject([
    { things, rows },
  ]);
  expect(bonuses({ clear_payout: [{ cash: '40,000', items: [{ name: 'Machete' }] }] })).toMatchObject([
    { things, rows },
  ]);
});

test('games with wagers have a list of payouts for each', () => {
  const payout = (percent: number) => ({ payout_percent: percent, xp: 1 });
  const percents = (single_payout: Parameters<typeof payoutLists>[0]['single_payout']) =>
    payoutLists({ single_payout }).map((list) => list.map(({ percent }) => percent));
  expect(percents([payout(40), payout(60)])).toEqual([[40, 60]]);
  expect(percents([[payout(4)], [payout(2)], [payout(1)]])).toEqual([[4], [2], [1]]);
});
