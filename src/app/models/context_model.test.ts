// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { screens } from '../screens';
import { answersArrive, testBed } from '../test_bed';
import type { ContextOptions, Layer } from './navigation';

type Visit = [Layer, string, ContextOptions?];

const setters = {
  inline: 'setInlineContext',
  modal: 'setModalContext',
  fullscreen: 'setFullscreenContext',
} as const;

let bed: ReturnType<typeof testBed>;
let closed: string[];

const callback = (execute: () => unknown) => ({ execute, disable() {}, destroy() {} });

/** Goes to a context that writes its name down when it is closed. */
const visit = ([layer, name, options]: Visit): void =>
  bed.context[setters[layer]](
    name,
    callback(() => closed.push(name)),
    options,
  );

const loaded = () => bed.requests.map(({ path }) => path);

beforeEach(() => {
  bed = testBed();
  bed.context.resetContext('home_view');
  closed = [];
});

const quests: Visit = ['inline', 'quest_list_view'];
const fights: Visit = ['inline', 'fight_list_view'];
const profile: Visit = ['modal', 'profile_modal_view'];
const result: Visit = ['fullscreen', 'battle_response_view'];
const underProfile: Visit = ['fullscreen', 'battle_response_view', { revertable_targets: [profile[1]] }];

test.each<[string, Visit[], { to: string; loads?: string; closes?: string[] }]>([
  ['at home reloads it', [], { to: 'home_view', loads: 'load_home_new/' }],
  [
    'leads to the screen before, once however often this one was opened',
    [quests, fights, fights],
    { to: 'quest_list_view', loads: 'load_quest/', closes: ['fight_list_view'] },
  ],
  ['out of a modal reloads nothing', [quests, profile], { to: 'quest_list_view', closes: [profile[1]] }],
  [
    'passes over the modal that a screen opened from',
    [quests, profile, fights],
    { to: 'quest_list_view', loads: 'load_quest/', closes: [profile[1], 'fight_list_view'] },
  ],
  [
    'out of the main content reloads nothing under a full-screen layer',
    [quests, result, fights],
    { to: result[1], closes: [result[1], 'fight_list_view'] },
  ],
  [
    'passes over a layer that nobody returns to',
    [quests, ['fullscreen', 'raid_help', { revertable: false }], fights],
    { to: 'quest_list_view', loads: 'load_quest/', closes: ['raid_help', 'fight_list_view'] },
  ],
  [
    'closes a layer that may not be returned to from here',
    [quests, underProfile, fights],
    { to: 'quest_list_view', loads: 'load_quest/', closes: [result[1], result[1], 'fight_list_view'] },
  ],
  [
    'returns to that layer from where it may',
    [quests, underProfile, profile],
    { to: result[1], closes: [profile[1]] },
  ],
  [
    'out of a context that asks for it leaves the page as it is',
    [quests, ['fullscreen', 'boss_battle_activity_view', { prevent_redirect: true }]],
    { to: 'quest_list_view', closes: ['boss_battle_activity_view'] },
  ],
])('a back step %s', (_, visits, { to, loads, closes = [] }) => {
  visits.forEach(visit);
  bed.context.revertContext();
  expect(bed.context.current_context).toBe(to);
  expect(closed).toEqual(closes);
  expect(loaded()).toEqual(loads ? [loads] : []);
});

/** What brings a screen back: a request, or an operation of a view. */
function waysBack(name: string): string[] {
  visit(['inline', name]);
  visit(['inline', 'tutorial_view']);
  bed.context.revertContext();
  return [...loaded(), ...bed.calls.filter((call) => !call.startsWith('footer.'))];
}

const reachable = Object.entries(screens).filter(([, { load, open, back }]) => load || open || back);

test.each(reachable.map(([name]) => name))('a back step to %s brings it back in one way', (name) => {
  expect(waysBack(name)).toEqual([expect.stringMatching(/./)]);
});

test.each([
  ['a screen with a request', 'land_view', 'load_land/'],
  ['a screen whose view asks by itself', 'gifts_received_view', 'gifts_view.render'],
  ['the bosses, of the kind seen last', 'boss_list_view', 'load_bosses_new/raid'],
  ['a screen with a way back of its own', 'news_view', 'news_view.loadSocial'],
  ['an entry of the menu', 'profile_view', 'menu.menuProfile'],
  ['a visit that is not repeated', 'leaderboard_view', 'load_home_new/'],
  ['a context without a screen', 'any', 'load_home_new/'],
])('a back step to %s', (_, name, way) => {
  bed.stored.last_boss_type = 'raid';
  expect(waysBack(name)).toEqual([way]);
});

test('without a faction, a back step to its page leads home', () => {
  bed.player.faction_id = 0;
  visit(['inline', 'faction_view']);
  visit(fights);
  bed.context.revertContext();
  expect(loaded()).toEqual(['load_home_new/']);
});

test('a back step tells apart what screens of one name were about', () => {
  const membersOf = (id: string): Visit => ['inline', 'faction_members', { about: { id } }];
  for (const screen of [membersOf('1'), membersOf('1'), membersOf('2'), fights]) visit(screen);
  const seen = [1, 2, 3].map(() => {
    bed.context.revertContext();
    return [bed.context.current_context, bed.context.current_subject?.id];
  });
  expect(seen).toEqual([
    ['faction_members', '2'],
    ['faction_members', '1'],
    ['home_view', undefined],
  ]);
});

test('a screen that names its context itself can be left', () => {
  bed.does['gifts_view.render'] = () => bed.context.setInlineContext('shop_view');
  visit(['inline', 'gifts_received_view']);
  visit(fights);
  bed.context.revertContext();
  expect(bed.context.current_context).toBe('shop_view');
  bed.context.revertContext();
  expect(bed.context.current_context).toBe('home_view');
});

test.each([
  ['android', 'quest_list_view', ['energy_panel_view']],
  ['ios', 'home_view', ['quest_list_view']],
])('on %s, the back button with an open panel leads to %s', (target, to, closes) => {
  bed.target = target;
  visit(quests);
  bed.context.setSoftContext(
    'energy_panel_view',
    callback(() => closed.push('energy_panel_view')),
  );
  bed.context.revertContext();
  expect(bed.context.current_context).toBe(to);
  expect(closed).toEqual(closes);
});

test('a panel that has closed answers no back step, nor does a context that was left', () => {
  visit(quests);
  visit(fights);
  const close = vi.fn();
  bed.context.setSoftContext('energy_panel_view', callback(close));
  bed.context.resetSoftContext('stamina_panel_view');
  bed.context.resetSoftContext('energy_panel_view');
  bed.context.revertContext('quest_list_view');
  expect(bed.context.current_context).toBe('fight_list_view');
  expect(close).not.toHaveBeenCalled();
});

test('a context may say that it has nothing to call', () => {
  const nothing = { inline_cb: false, modal_cb: false, fullscreen_cb: false, revert_cb: false } as const;
  bed.target = 'android';
  for (const [layer, name] of [quests, result, profile, fights]) {
    bed.context[setters[layer]](name, false, nothing);
  }
  bed.context.setSoftContext('energy_panel_view', false);
  for (const _step of [1, 2, 3]) bed.context.revertContext();
  expect(bed.context.current_context).toBe('quest_list_view');
});

test('nobody goes back from the door', () => {
  visit(quests);
  bed.player.is_valid = false;
  visit(['inline', 'initial_login_view']);
  bed.context.revertContext();
  expect(bed.context.current_context).toBe('initial_login_view');
  visit(['modal', 'support_view']);
  bed.context.revertContext();
  expect(bed.context.current_context).toBe('initial_login_view');
  expect(loaded()).toEqual([]);
});

test('cleaning the page spares what the screen returned to lives in, also the second time', () => {
  const chat: Visit = ['fullscreen', 'chat_view', { cleanup_exclusion_ids: 'chat_modal_wrapper' }];
  document.body.innerHTML = '<div id="chat_modal_wrapper"></div><div id="alert_shade"></div>';
  visit(chat);
  for (const over of [result, profile]) {
    visit(over);
    bed.context.revertContext();
  }
  expect(document.getElementById('chat_modal_wrapper')).not.toBeNull();
  expect(document.getElementById('alert_shade')).toBeNull();
});

test('a reload that fails is reported, and the footer stands all the same', async () => {
  bed.answers['load_quest/'] = new Error('timeout');
  visit(quests);
  visit(fights);
  bed.context.revertContext();
  bed.calls.length = 0;
  await answersArrive();
  expect(bed.err).toHaveBeenCalledWith(
    'ContextModel :: Unable to Revert to context "quest_list_view" - Tried to load "load_quest/"',
    expect.any(Error),
  );
  expect(bed.calls).toContain('footer.setVisible');
});

test.each([
  ['chat_view', 'footer.setHidden', 1500],
  ['game_alerts_view', 'footer.setVisible', 2000],
])('%s asks %s, at level %d', (name, operation, level) => {
  const setLevel = vi.fn();
  bed.does['footer.setZIndex'] = setLevel;
  bed.calls.length = 0;
  visit(['fullscreen', name]);
  expect(bed.calls[0]).toBe(operation);
  expect(setLevel).toHaveBeenCalledWith(level);
});

test('a modal that goes back by itself as it closes leaves the way back whole', () => {
  visit(quests);
  const close = vi.fn(() => bed.context.revertContext('profile_modal_view'));
  bed.context.setModalContext('profile_modal_view', callback(close));
  visit(result);
  expect(bed.context.context_stack.map(({ context }) => context)).toEqual(['home_view', 'quest_list_view']);
  bed.context.revertContext();
  expect(bed.context.current_context).toBe('quest_list_view');
});
