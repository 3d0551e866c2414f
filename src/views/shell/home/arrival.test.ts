// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { answersArrive, testBed } from '../../../app/test_bed';
import { framework } from '../../../plugins/framework';
import { greet, welcome } from './arrival';

vi.mock('../../../ui/news', () => ({ tellNews: (open: () => unknown) => open() }));

const opened: string[] = [];
vi.mock('../../../ui/cards', () => ({
  findCardKind: () => true,
  openCard: (kind: string) => Boolean(opened.push(kind)),
}));

test('the pack for new players is asked for again at home until it has come', async () => {
  const bed = testBed();
  Object.assign(framework, { getDeepLinkArray: () => false });
  const ask = async (how: () => void) => {
    how();
    await answersArrive();
    return bed.requests.length;
  };
  bed.answers.get_npp_rewards = new Error('lost') as never;
  expect(await ask(welcome)).toBe(1);
  bed.answers.get_npp_rewards = { npp_rewards: [{}] };
  expect(await ask(() => greet({ rewards: { response: { msg: '', items: {} } } }, false))).toBe(2);
  expect(opened).toEqual(['view_npp_reward']);
  expect(await ask(() => greet({}, false))).toBe(2);
});
