import { expect, test, vi } from 'vitest';
import type { RefillTerms } from '../../../contract/shop';
import { QorLanguage } from '../../../plugins/qor_language';
import { outOfAttribute } from './out_of_attribute';

vi.spyOn(QorLanguage, 'fetch').mockImplementation((key) => key.split('.')[1]!);

const boosts = [
  { boost_id: 1, from_user_id: 7, sent_ts: 0 },
  { boost_id: 1, from_user_id: 9, sent_ts: 0 },
];
const free = { level: 10, instead: true };

test.each<[string, RefillTerms['boosts'], object, string[]]>([
  ['a refill has its price', {}, {}, ['bb_buy_energy_inline_card 10']],
  [
    'a free one has none, and there is more to do',
    {},
    { free },
    ['bb_buy_energy_inline_card', 'bb_do_battle'],
  ],
  ['a boost of the last ally takes its place', { energy: boosts }, {}, ['2 of 9']],
  ['boosts may be blocked', { energy: boosts, energy_blocked: true }, {}, ['bb_buy_energy_inline_card 10']],
  ['a server may know of no boosts', false, {}, ['bb_buy_energy_inline_card 10']],
  ['nor name them one by one', { energy: {} as [] }, {}, ['bb_buy_energy_inline_card 10']],
  ["boosts of another kind don't count", { stamina: boosts }, {}, ['bb_buy_energy_inline_card 10']],
  [
    'a power attack can be swapped',
    { energy: boosts },
    { swaps: true },
    ['2 of 9', 'bb_change_attack_type_card'],
  ],
])('%s', (_, waiting, circumstances, controls) => {
  const card = outOfAttribute(
    'energy',
    { cost: { cost: 10 }, free_refill: false, boosts: waiting },
    { copy: 'insufficent_energy', ...circumstances },
  );
  expect(
    card.controls.map(({ id, price, count, boost }) =>
      boost ? `${count} of ${boost.from_user_id}` : [id, price].filter(Boolean).join(' '),
    ),
  ).toEqual(controls);
});
