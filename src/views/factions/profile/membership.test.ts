// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { testBed } from '../../../app/test_bed';
import type { Faction } from '../faction';
import { askToJoin, hearOfFaction } from './membership';

vi.mock('../../../ui/cards', () => ({ openCard: () => true }));
vi.mock('../../../ui/markup', async (load) => ({ ...(await load<object>()), html: () => '' }));

test('whoever has asked a faction hears once that it has taken them in, and sees it', async () => {
  const bed = testBed();
  bed.answers['do_send_faction_request/88/0/0/1'] = { faction_response: { f_id: 88, msg: 'Sent' } };
  await askToJoin({ id: '88', name: 'Wardens' } as Faction, document.createElement('button'));
  bed.context.setInlineContext('faction_list_view');
  bed.calls.length = bed.requests.length = 0;
  hearOfFaction('12');
  hearOfFaction('88');
  hearOfFaction('88');
  expect(bed.calls).toEqual(['generic_response_view.successResponse']);
  expect(bed.requests.map(({ path }) => path)).toEqual(['load_faction_list_new/']);
});
