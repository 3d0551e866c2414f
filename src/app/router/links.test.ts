// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { openCard } from '../../ui/cards';
import { openPanel } from '../../ui/panel';
import { answersArrive, testBed } from '../test_bed';
import { Router } from '.';

vi.mock('../../ui/cards', () => ({ openCard: vi.fn() }));
vi.mock('../../ui/panel', () => ({ openPanel: vi.fn((_panel, { confirmed }) => confirmed()) }));

let bed: ReturnType<typeof testBed>;

/** What a link asks the server for, and what it asks of views, each in order. */
const outcome = () => [
  ...bed.requests.map(({ path }) => path),
  ...bed.calls.filter((call) => !call.startsWith('footer.')),
];

beforeEach(() => {
  vi.clearAllMocks();
  bed = testBed();
  bed.answers['load_home_new/'] = { stats: {} };
});

const home = ['load_home_new/', 'home_view.render'];

test.each<[string, string[]]>([
  ['home', home],
  ['/home', home],
  ['constructor', home],
  ['home/inbox', [...home, 'menu.menuMessages']],
  ['home/alerts', ['load_new_alerts/']],
  ['boss/view/12/34/1700000000', ['do_load_boss_new/34/12/1700000000/']],
  ['boss/view/12/34/1700000000?t_1=ref', ['do_load_boss_new/34/12/1700000000/']],
  ['boss/view/12/34', home],
  ['boss/raid/777', ['do_load_raid/777/']],
  ['boss/raid/777&invite=ab12', ['do_load_raid/777']],
  ['boss/raid/..&invite=ab12', home],
  ['boss/else', []],
  ['raid', ['load_bosses_new/raid']],
  ['battle/bounty', ['load_hitlist/']],
  ['battle', ['load_battle_list/']],
  ['battle/help_attack/12/x', home],
  ['quests/request_help/../x', home],
  ['quests/request_help/%2e%2e/5', home],
  ['minigame', ['load_minigame_list/all']],
  ['minigame/play/5', ['load_minigame_list/all']],
  ['profile', ['view_profile/7']],
  ['profile/user/9', ['view_profile/9']],
  ['factions/profile/88/', ['faction_view.renderFactionExternal']],
  ['faction', ['faction_view.renderFactionExternal']],
  ['alliances/allies_view', ['load_squad/']],
  ['alliances', ['load_clan_new/']],
  ['dailyquest', ['view_daily_quest_list/']],
  ['offers/store/0/9', ['get_crate_list/']],
  ['offers/store/0/8', ['load_offers_new/']],
  ['offers', ['load_offers_new/']],
  ['gift/received', ['load_new_alerts/']],
  ['gift', ['gifts_view.render']],
  ['war', ['faction_wars_view.render']],
  ['arena', ['battle_arena.render']],
  ['battleroyale', ['load_battle_royale/']],
  ['play/punch/12/34', ['do_punch_help/34/12']],
  ['play', []],
])('the link %s leads to %j', async (link, expected) => {
  Router.redirectFromStub(link);
  await answersArrive();
  expect(outcome()).toEqual(expected);
});

test.each([
  ['android', 'shop_view.showPiggyBank'],
  ['web', 'shop_view.showOffers'],
])('on %s, the link to the piggy bank ends in %s', async (target, shown) => {
  bed.target = target;
  bed.answers['load_offers_new/'] = {};
  Router.redirectFromStub('offers/store/piggy');
  await answersArrive();
  expect(outcome()).toContain(shown);
});

test.each<[string, string, object | undefined]>([
  ['campaignrewards/news/55', 'load_social_new', { campaign_id: '55' }],
  ['campaignrewards/raid/55', 'load_bosses_new/raid', { campaign_id: '55' }],
  ['campaignrewards/x/55', 'load_home_new/', { campaign_id: '55' }],
  ['reward/x/5/y/raid', 'load_bosses_new/raid', { reward_id: '5' }],
  ['boss/raid/777&invite=ab%2012', 'do_load_raid/777', { invite: 'ab 12' }],
  ['home', 'load_home_new/', undefined],
])('the link %s asks for %s with %j', (link, path, data) => {
  Router.redirectWithArray(link.split('/'));
  expect(bed.requests[0]).toMatchObject({ path, options: { ignore_lock: true } });
  expect(bed.requests[0]?.options.data).toEqual(data);
});

test('crate rewards reach the shop with their campaign', () => {
  Router.redirectWithArray(['campaignrewards', 'x', '55', 'y'], { feature: 'crates' });
  expect(bed.requests[0]).toMatchObject({
    path: 'get_crate_list/',
    options: { data: { campaign_id: '55' } },
  });
});

test.each([
  ['battle/help_attack/12/34', 'do_help_attack/12/34', { response: { msg: '<b>Got</b> him' } }, 'Got him'],
  ['quests/help/12/5%2F6?server=server_2', 'do_quest_help/12/5%2F6', { response: {} }, 'Unable to Help!'],
  ['quests/request_help/12/5', 'do_quest_help/12/5', { response: { msg: 'Done' } }, 'Done'],
  ['minigame/help_friend/3/12/99', 'minigame_help_friend/3/12/99', { msg: 'A key for her' }, 'A key for her'],
  ['profile/recruit/ab12', 'do_contract_help_sr/ab12', { response: { msg: 'Signed' } }, 'Signed'],
])('the link %s helps over the home screen', async (link, path, answer, words) => {
  bed.answers[path] = answer;
  Router.redirectFromStub(link);
  await answersArrive();
  expect(outcome()).toEqual([home[0], path, home[1]]);
  expect(openCard).toHaveBeenCalledExactlyOnceWith('modal', words);
});

test.each(['battle/help_attack/12/34', 'play/punch/12/34'])(
  'the link %s asks before a fight',
  async (link) => {
    vi.mocked(openPanel).mockImplementationOnce(() => {});
    Router.redirectFromStub(link);
    await answersArrive();
    expect(openPanel).toHaveBeenCalledOnce();
    expect(bed.requests).toEqual([]);
  },
);

test('nobody hears that a fight failed whose answer says nothing of it', async () => {
  bed.answers['do_help_attack/12/34'] = { user: {} };
  Router.redirectFromStub('battle/help_attack/12/34');
  await answersArrive();
  expect(openCard).not.toHaveBeenCalled();
  expect(bed.notify).toHaveBeenCalledWith('answer_lost', 'system', 'do_help_attack/12/34');
});

test.each([
  [true, 'successResponse'],
  ['true', 'failureResponse'],
])('an invite code answered with %j ends in %s', async (txn, toast) => {
  bed.answers['do_submit_invite_code/'] = { submit_code_response: { txn, msg: 'Thanks' } };
  Router.redirectFromStub('home?invite_code=ab12&t_1=ref');
  await answersArrive();
  expect(bed.requests.map(({ options }) => options.data)).toEqual([{ code: 'ab12' }]);
  expect(outcome()).toEqual(['do_submit_invite_code/', `generic_response_view.${toast}`]);
});

test('a link from outside brings its invite code as well as its screen', () => {
  Router.redirectWithArray(['alliances'], { invite_code: 'ab12' });
  expect(bed.requests.map(({ path }) => path)).toEqual(['load_clan_new/', 'do_submit_invite_code/']);
  expect(bed.requests[1]?.options.data).toEqual({ code: 'ab12' });
});

test.each([{ txn: 0, msg: 'This battle is over.' }, { txn: false }])(
  'a battle refused with %j leaves the player where they are',
  async (response) => {
    bed.answers['do_load_boss_new/34/12/99/'] = { response };
    Router.redirectFromStub('boss/view/12/34/99');
    await answersArrive();
    expect(outcome()).toEqual(['do_load_boss_new/34/12/99/', 'generic_response_view.failureResponse']);
  },
);
