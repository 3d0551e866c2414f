// @vitest-environment jsdom

import { beforeEach, expect, test, vi } from 'vitest';
import type { User } from '../../../app/models/user';
import { testBed } from '../../../app/test_bed';
import type { Home } from '../../../contract/shell';
import { framework } from '../../../plugins/framework';
import { promptFor } from './arrival_prompts';

const opened: string[] = [];

vi.mock('../../../ui/cards', () => ({
  openCard: (kind: string) => opened.push(kind),
}));

let bed: ReturnType<typeof testBed>;
const DAY = 86_400;
const noon = new Date(2030, 4, 5, 12).getTime() / 1000;

beforeEach(() => {
  vi.useFakeTimers({ now: noon * 1000 });
  bed = testBed();
  opened.length = 0;
});

const promptIn = (answer: object, starting = true) =>
  promptFor(answer as Home, framework.fetchObject('user') as User, starting);

function arrive(answer: object, starting = true): string[] {
  opened.length = 0;
  bed.calls.length = 0;
  promptIn(answer, starting)();
  return [...opened, ...bed.calls.filter((call) => call.endsWith('.render'))];
}

const record = {};

test('one prompt opens, by its rank; most come on a start only', () => {
  const everything = {
    rewards: record,
    promo_sale: record,
    offline_achievements: record,
    daily_rewards: record,
  };
  expect(arrive(everything)).toEqual(['view_reward']);
  expect(bed.stored).toEqual({});
  expect(arrive({ daily_rewards: record, promo_sale: record }, false)).toEqual([]);
  expect(arrive({ daily_rewards: record, promo_sale: record })).toEqual(['promo_sale']);
  expect(arrive({ daily_rewards: record, promo_sale: record })).toEqual(['daily_rewards_view.render']);
  expect(arrive({ daily_rewards: record, promo_sale: record })).toEqual([]);
});

test('one that was swept away unread comes again, though it was due once', () => {
  const prompt = promptIn({ promo_sale: record, offline_achievements: record });
  prompt();
  prompt();
  expect(opened).toEqual(['promo_sale', 'promo_sale']);
});

test('a deal waits for platforms that take payments', () => {
  expect(arrive({ show_deal: true }, false)).toEqual([]);
  bed.settings['payment.enabled_platforms.android'] = true;
  expect(arrive({ show_deal: true }, false)).toEqual(['discount_offer_points']);
});

test('a message from support comes again after midnight', () => {
  bed.player.warning_message = 'Be nice';
  vi.setSystemTime(new Date(2030, 4, 5, 23, 59));
  expect(arrive({})).toEqual(['warning_modal']);
  expect(arrive({ promo_sale: record })).toEqual(['promo_sale']);
  vi.setSystemTime(new Date(2030, 4, 6, 0, 1));
  expect(arrive({})).toEqual(['warning_modal']);
});

test.each([
  [9, 10, undefined, true],
  [10, 10, undefined, false],
  [9, 10, 29 * DAY, false],
  [9, 10, 30 * DAY + 1, true],
])('a squad of %i of %i, asked to grow %s seconds ago: %s', (gen_friend, gen_max_friend, ago, asks) => {
  Object.assign(bed.player, { gen_friend, gen_max_friend });
  if (ago) bed.stored.npp_invite_prompt_ts = String(noon - ago);
  expect(arrive({})).toEqual(asks ? ['view_npp_invite'] : []);
});
