import { expect, test, vi } from 'vitest';
import type { Campaign } from '../../../contract/earnings';
import { campaignReward, obstacle } from './campaign';

vi.mock('../../../ui/markup', () => ({ plainText: (text: string) => text.replace(/<.*?>/g, '') }));
vi.mock('../../../ui/rewards', () => ({ itemPicture: (image: string) => image }));

test.each<[Partial<Campaign>, string | undefined]>([
  [{ can_collect: { result: true } }, undefined],
  [{ can_collect: { result: false, message: 'Too late' } }, 'Too late'],
  [{ can_collect: {} }, 'Closed'],
  [{ subtitle: 'Soon' }, 'Soon'],
])('what keeps a player from collecting %j', (campaign, why) => {
  expect(obstacle(campaign, 'Closed')).toBe(why);
});

test('what can not be collected shows its picture only; what was collected is added', () => {
  const reward = { image: 'a.png', name: '<b>Axe</b>', qty: 2, is_inventory: true, item_stats: { atk: 3 } };
  expect(campaignReward(reward, false)).toEqual({ picture: 'a.png', name: '', amount: undefined });
  expect(campaignReward(reward, true, true)).toMatchObject({ name: 'Axe', amount: '+2', attack: 3 });
});
