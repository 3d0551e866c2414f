import { expect, test } from 'vitest';
import type { Words } from '../../../plugins/qor_language';
import { breakdown, decideOutcome, type FightOutcome } from './outcome';
import { armedSlots, battleDrop, eliteSquad, summary } from './page_parts';

const plain = { is_hitlist: false, is_rival: false };
const hitlist = { is_hitlist: true, is_rival: false };
const rival = { is_hitlist: false, is_rival: true };

const cases: [what: string, answer: object, kind: typeof plain, expected: Partial<FightOutcome>][] = [
  [
    'won, target dead',
    { response: { txn: 'true', def_dead: 1 } },
    plain,
    { battle: true, win: true, random: true, disable_target_attack: true },
  ],
  ['won on the hitlist', { response: { txn: '1', def_dead: true } }, hitlist, { win: true, random: false }],
  [
    'lost with a bounty',
    { response: { txn: 0, hitlist_cash: '5' } },
    plain,
    { battle: true, win: false, invalid: false, random: true, disable_target_attack: true },
  ],
  [
    'too late',
    { response: { txn: '0', def_dead: true } },
    plain,
    { battle: true, win: false, invalid: true, disable_target_attack: true },
  ],
  [
    'lost and dead',
    { response: { txn: 'false', action: { state: 'attack' }, att_dead: true } },
    plain,
    { battle: true, win: false, att_dead: true, random: false },
  ],
  [
    'lost, again?',
    { response: { txn: 'false', action: { state: 'attack' } } },
    plain,
    { win: false, random: true, disable_target_attack: false },
  ],
  [
    'a rival',
    { response: { txn: 'false', action: { state: 'attack' } } },
    rival,
    { win: false, random: false },
  ],
  [
    'a dead target',
    { atk_type: 'attack_dead', response: { txn: true } },
    plain,
    { undead: true, random: false, disable_target_attack: true },
  ],
  [
    'no stamina',
    { response: { txn: false, action: { state: 'offer-stamina' } } },
    plain,
    { battle: false, buy_stamina: true },
  ],
  [
    'too weak',
    { response: { txn: false, action: { state: 'heal-user' } } },
    plain,
    { battle: false, heal_user: true, random: false },
  ],
  [
    'something new',
    { response: { txn: true, action: { state: 'rest' } } },
    plain,
    { battle: false, buy_stamina: false, heal_user: false, disable_target_attack: false },
  ],
  ['refused', { response: { msg: 'No' } }, plain, { battle: false, invalid: true, random: true }],
  [
    'blocked',
    { response: { txn: false, blocked: true } },
    hitlist,
    { invalid: true, blocked: true, random: false },
  ],
  ['a newcomer refused', { intro_active: true, response: { txn: false } }, plain, { random: false }],
  [
    'a newcomer out of reach',
    { intro_active: true, response: { txn: false, msg: 'Not in your XP range' } },
    plain,
    { random: true },
  ],
];

test.each(cases)('%s', (_what, answer, kind, expected) => {
  expect(decideOutcome(answer as never, kind)).toMatchObject(expected);
});

test('the breakdown keeps what it cannot read, and equal counts by being there', () => {
  const tell = (details: object) =>
    breakdown(
      { response: { details }, items: { user: { armor: {} } } } as never,
      {} as Words<'fight_response'>,
    )!;
  expect(tell({ total_strength_diff: '12.5 or so', boosts_equal: false })).toMatchObject({
    difference: '12.50',
  });
  const { difference, rows } = tell({
    total_strength_diff: 'much',
    boosts_equal: false,
    user_generals_win: 1,
  });
  expect(tell([])).toBeUndefined();
  expect(difference).toBe('much');
  expect(rows.map(({ sign }) => sign)).toEqual(['equal', 'won', 'lost', 'lost']);
  expect(rows[3]!.left.value).toBe(1);
});

test.each([
  [[{ name: 'Crowbar' }], true],
  [false, false],
  [{ 0: { name: 'Crowbar' } }, false],
])('of the drops %j one is shown: %j', (inv_out, shown) => {
  const answer = { response: { has_drop: true, inv_out } } as never;
  expect(Boolean(battleDrop(answer, {} as Words<'fight_response'>))).toBe(shown);
});

test('a fight that took or brought nothing tells of no 0', () => {
  const texts = (response: object) =>
    summary(
      { response } as never,
      { win: false } as FightOutcome,
      { stamina: 'Stamina', gp: 'GP' } as never,
    ).map(({ text }) => text);
  expect(texts({ cash: '0', xp: 0, gp: '0', stamina: 1 })).toEqual(['-1 Stamina']);
  expect(texts({ cash: '1,200', xp: '3 XP', gp: '2', stamina: 1 })).toEqual([
    '-$1,200',
    '-3 XP',
    '-1 Stamina',
    '+2 GP',
  ]);
});

test('only who is there stands in the elite squad', () => {
  const members = (elite_squad: unknown) =>
    eliteSquad({ response: { elite_squad } } as never, {} as Words<'fight_response'>).length;
  expect([members(false), members([]), members({ attack: { title: 'Guard' }, defense: false })]).toEqual([
    0, 0, 1,
  ]);
});

test('what is missing in a slot is replaced by what fits there', () => {
  const [soldier, armor] = [
    { path: 's', name: '' },
    { path: 'a', name: '' },
  ];
  expect(armedSlots({ armor, soldier })).toEqual([{}, {}, armor, soldier]);
  expect(armedSlots(undefined)).toEqual([{}, {}, {}, {}]);
});
