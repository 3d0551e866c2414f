import { expect, test } from 'vitest';
import type { Achievement, Lobby } from '../../../contract/royale';
import type { Words } from '../../../plugins/qor_language';
import { lobbyPage, nextAchievements, stakesOf, stakeTexts, stepped } from './lobby';

const payouts = { '5': { '1': '300' }, '10': { '1': '600' }, '1000': { '1': '60,000' } };
const open = {
  active: true,
  lobby_id: 'next',
  lobby_join_purchase_type: 'stamina' as const,
  is_main_event: 1,
  joined_lobby: false,
  game_start_ts: false as const,
  has_auto_start_time: true,
  has_xp_payout: true,
  descriptions: [],
  achievement_data: [],
};
const staked = (fields: object = {}): Lobby => ({ ...open, all_xp_payouts_by_rank: payouts, ...fields });
const texts = { stamina: 'Stamina', xp: 'XP' } as Words<'battle_royale'>;

test.each<[what: string, lobby: Lobby, index: number]>([
  ['the default', staked({ default_stamina_buy_in: '10' }), 1],
  ['the first for an unknown default', staked({ default_stamina_buy_in: '7' }), 0],
  ['what was joined with', staked({ default_stamina_buy_in: '10', stamina_join_cost: '1000' }), 2],
])('the stake is at first %s', (_what, lobby, index) => {
  expect(stakesOf(lobby)?.index).toBe(index);
});

test('a stake stays chosen in its lobby and once joined, and is forgotten after that', () => {
  const chosen = stepped(stakesOf(staked())!, 1);
  expect(stakesOf(staked({ joined_lobby: true }), chosen)?.index).toBe(1);
  expect(stakesOf(staked(), chosen, true)?.index).toBe(1);
  expect(stakesOf(staked(), chosen)?.index).toBe(0);
  expect(stakesOf({ ...open, lobby_join_purchase_type: 'fp' }, chosen)).toBeUndefined();
});

test.each([{}, { all_xp_payouts_by_rank: [] }, { all_xp_payouts_by_rank: {} }])(
  'a lobby with %j asks for no stake',
  (lobby) => expect(stakesOf(lobby as Lobby)).toBeUndefined(),
);

test('a stake that is taken is shown, also where nothing says that it pays', () => {
  const lobby = staked({ has_xp_payout: undefined });
  expect(lobbyPage(lobby, stakesOf(lobby), texts)).toMatchObject({
    stakes: { stamina_buy_in_amount_lang: '5 Stamina' },
    has_xp_payout: true,
  });
});

test('steps end at the ends', () => {
  const first = stakesOf(staked())!;
  expect(stakeTexts(stepped(first, -1), texts)).toMatchObject({ is_least: true, is_most: false });
  expect(stakeTexts(stepped(stepped(first, 2), 1), texts)).toEqual({
    stamina_buy_in_amount_lang: '1,000 Stamina',
    exp_reward_amount_lang: '+60,000 XP',
    is_least: false,
    is_most: true,
  });
});

test.each([
  [7, 0, '021'],
  [7, 4, '465'],
  [7, 7, '465'],
  [3, 3, '021'],
  [2, 0, '01'],
  [0, 0, ''],
])('of %i achievements with %i reached the lobby shows %s', (count, reached, shown) => {
  const all = Array.from(
    { length: count },
    (_, value) => ({ name: String(value), value, complete: value < reached }) as Achievement,
  );
  expect(
    nextAchievements(all)
      .map(({ name }) => name)
      .join(''),
  ).toBe(shown);
});

test('a lobby is closed however the server says so', () => {
  const isOpen = (active: Lobby['active']) => lobbyPage({ ...open, active }, undefined, texts).active;
  expect([true, '1', '0', 'false', undefined].map(isOpen)).toEqual([true, true, false, false, false]);
});

test('only credits have a price on the button', () => {
  const page = (lobby: Partial<Lobby>) => lobbyPage({ ...open, ...lobby } as Lobby, undefined, texts);
  expect(page({ lobby_join_purchase_type: 'fp', fp_join_cost: '5', is_main_event: '1' })).toMatchObject({
    cost: '5',
    main_event: true,
  });
  expect(page({ lobby_join_purchase_type: 'fp', fp_join_cost: 0, is_main_event: 2 })).toMatchObject({
    cost: false,
    main_event: false,
  });
  expect(page({ fp_join_cost: 5, is_main_event: '0' })).toMatchObject({ cost: false, main_event: false });
});
