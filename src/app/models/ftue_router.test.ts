// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { openCard } from '../../ui/cards';
import { logAnalyticsEvent } from '../controller/analytics';
import { answersArrive, testBed } from '../test_bed';
import { FTUERouter } from './ftue_router';

vi.mock('../../ui/cards', () => ({ openCard: vi.fn(), showCard: vi.fn(), dismissCard: vi.fn() }));
vi.mock('../controller/analytics', () => ({ logAnalyticsEvent: vi.fn(), setAnalyticsScreen: vi.fn() }));
vi.mock('../../plugins/qor_language', () => ({ QorLanguage: { fetch: (token: string) => token } }));
vi.mock('../../plugins/qor_template_manager', () => ({
  QorTemplateManager: { html: () => '<div class="ftue-black-overlay"></div>' },
}));

let bed: ReturnType<typeof testBed>;
let guide: FTUERouter;
let lines: string[];

const funnel = () => vi.mocked(logAnalyticsEvent).mock.calls.map(([, params]) => params?.action);
const route = (key: string, from_launch = false) =>
  guide.handleEvent('do_ftue_route', { key, from_launch, name: false });

beforeEach(() => {
  vi.clearAllMocks();
  bed = testBed();
  lines = [];
  // A player who reads fast.
  bed.does['new_ftue_host_char_panel_view.render'] = (texts, then) => {
    lines.push(...(texts as string[]).map((text) => text.replace('user_ftue.', '')));
    (then as { callback(): void }).callback();
  };
  bed.answers['load_home_new/'] = { stats: {} };
  document.body.innerHTML = `<div id="game_header"></div><div id="footer_contents"></div>
    <div id="home_content"><div id="home_quests_wrapper"></div><div id="home_inventory_wrapper"></div></div>`;
  guide = new FTUERouter(bed.context.framework);
  guide.handleEvent('ftue_ready_to_route', {});
});

test('the tutorial waits until the app is ready, and shows a stage once', () => {
  guide = new FTUERouter(bed.context.framework);
  route('fight_list_2');
  expect(guide.isInFtue()).toBe(false);
  guide.handleEvent('ftue_ready_to_route', {});
  route('fight_list_2');
  route('fight_list_2');
  expect(guide.isInFtue()).toBe(true);
  expect(bed.requests.map(({ path }) => path)).toEqual(['load_battle_list/']);
});

// What a stage loads and says, when the player arrives by playing and when the app starts in it.
test.each<[string, string[], string[], string[]]>([
  ['quest_intro', ['load_home_new/'], ['load_home_new/'], ['quest_intro_2', 'quest_intro_3']],
  ['quest_2', [], ['load_quest/'], []],
  ['fight_list_1', [], ['load_battle_list/'], []],
  ['fight_list_3', ['load_battle_list/'], ['load_battle_list/'], ['fight_list_3']],
  ['skill_1', [], ['load_home_new/'], ['skill_1']],
  ['inventory_intro', ['load_home_new/'], ['load_home_new/'], ['inventory_intro_1']],
  ['inventory_gift', [], ['load_inventory_new/1'], ['inventory_gift_1']],
  ['inventory_arm', [], ['load_arming/'], []],
  ['properties_buy', [], ['load_land/'], ['properties_buy_1']],
  ['hired_generals', [], ['load_clan_new/'], ['hired_generals_1']],
  ['name_change', ['ftue_stage_update_trigger/name_change'], ['ftue_stage_update_trigger/name_change'], []],
  [
    'conclusion',
    ['load_home_new/', 'ftue_stage_update_trigger/conclusion'],
    ['load_home_new/', 'ftue_stage_update_trigger/conclusion'],
    ['outro_1', 'push_notifications_intro'],
  ],
])('stage %s loads %j, after a start %j', async (stage, loads, loadsAfterStart, says) => {
  const seen = [];
  for (const launched of [false, true]) {
    guide.current_key = '';
    bed.requests.length = lines.length = 0;
    route(stage, launched);
    await answersArrive();
    seen.push(bed.requests.map(({ path }) => path));
    expect(lines).toEqual(says);
  }
  expect(seen).toEqual([loads, loadsAfterStart]);
});

test('who has spent all skill points is led on', () => {
  bed.player.skl = 0;
  route('skill_2');
  expect(openCard).not.toHaveBeenCalled();
  expect(bed.requests.map(({ path }) => path)).toEqual(['ftue_stage_update_trigger/skill_2']);
});

test('the intro ends with one control glowing on a dark page', async () => {
  route('quest_intro');
  await answersArrive();
  expect(document.querySelector('#home_quests_wrapper.ftue-yellow-glow-highlight')).not.toBeNull();
  expect(document.querySelectorAll('.ftue-black-overlay')).toHaveLength(3);
  route('skill_1');
  expect(funnel()).toEqual(['ftue_step.quest_host', 'ftue_step.quest_intro']);
  expect(openCard).toHaveBeenCalledWith('skills');
});

test('a screen that renders later points at its own element, and stays light without it', () => {
  route('quest_1');
  const { callback, scope, args } = guide.getFTUEPostRenderObject();
  callback?.apply(scope, ['#not_there', ...(args ?? [])]);
  expect(document.querySelector('.ftue-black-overlay')).toBeNull();
  callback?.apply(scope, ['#home_inventory_wrapper', ...(args ?? [])]);
  expect(document.querySelector('#home_inventory_wrapper.ftue-yellow-glow-highlight')).not.toBeNull();
  route('level_up');
  expect(guide.getFTUEPostRenderObject()).toEqual({});
});

test.each([
  [['ftue_complete', ''], true],
  [['a_stage_of_tomorrow', ''], false],
])('the stages %j end the tutorial, told once', (stages, completed) => {
  for (const stage of stages) {
    route(stage);
    expect(guide.isInFtue()).toBe(false);
  }
  expect(bed.notify.mock.calls.filter(([event]) => event === 'ftue_completed')).toEqual([
    ['ftue_completed', 'home'],
    ['ftue_completed', 'app'],
  ]);
  expect(guide.ftue_completed).toBe(completed);
});
