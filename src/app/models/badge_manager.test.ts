// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Framework } from '../../framework/types';
import { adoptFramework } from '../../plugins/framework';
import { GameConfig } from '../config/game_config';
import { wakeBadgeManager } from '../controller/sleep';
import { BadgeManager } from './badge_manager';
import { User } from './user';

const chat = { qSetup: vi.fn(async () => true), updateHandshake: vi.fn() };
const ask = vi.fn();
let answer: object;
let badges: BadgeManager;
let user: User;
let locked: boolean;

const shown = (id: string) => {
  const badge = document.getElementById(id);
  return badge?.hidden ? 'hidden' : badge?.textContent;
};

const polls = () => ask.mock.calls.map(([path]) => path.replace('get_polled_data/0/0/', ''));

beforeEach(() => {
  vi.useFakeTimers();
  globalThis.isAppBackgrounded = false;
  document.body.innerHTML = GameConfig.badge_settings.targets
    .map(({ dom_el }) => `<b id="${dom_el.slice(1)}" hidden></b>`)
    .join('');
  answer = {};
  locked = false;
  ask.mockReset().mockImplementation(async () => ({ state: 'answered', answer }));
  user = new User();
  badges = new BadgeManager();
  const settings: Record<string, unknown> = {
    base_url: 'here',
    'badge.targets': GameConfig.badge_settings.targets,
    'badge.poll_interval': 15000,
  };
  const framework = {
    ask,
    config: (key: string) => settings[key] ?? false,
    isConnected: () => true,
    isAuthenticated: () => true,
    isNetworkUnlocked: () => !locked,
    fetchObject: (key: string) => ({ user, badges, chat_engine: chat })[key] ?? false,
    fetchView: () => false,
    parseNameSpaces: () => BadgeManager,
    plugin: () => false,
  } as unknown as Framework;
  adoptFramework(framework);
  user.init(framework);
  badges.init(framework);
  user.set('is_valid', true);
});

afterEach(() => {
  badges.goToSleep();
  vi.useRealTimers();
});

test('each badge shows its total, and no more than 99', () => {
  badges.updatePolledData({
    notifications: {
      feed_count: 60,
      updates_count: '50',
      message_count: 40,
      faction_count: 60,
      alliance_count: 0,
    },
  });
  expect(shown('footer_badge_news')).toBe('99+');
  expect(shown('menu_message_badge')).toBe('40');
  expect(shown('menu_faction_badge')).toBe('60');
  expect(shown('footer_badge')).toBe('99+');
  expect(shown('header_alert_badge')).toBe('hidden');

  badges.updatePolledData({ notifications: { alliance_count: 3, message_count: 'many' } });
  expect(shown('header_alert_badge')).toBe('3');
  expect(shown('menu_message_badge')).toBe('40');
});

test('polls go on whatever becomes of them, but not past an ordinary request', async () => {
  ask.mockResolvedValueOnce({ state: 'failed' }).mockResolvedValueOnce({ state: 'dropped' });
  badges.loadData();
  await vi.advanceTimersByTimeAsync(30000);
  expect(polls()).toEqual(['1/1', '0/0', '0/1']);

  locked = true;
  await vi.advanceTimersByTimeAsync(15000);
  locked = false;
  await vi.advanceTimersByTimeAsync(15000);
  expect(polls()).toEqual(['1/1', '0/0', '0/1', '0/1']);
});

test('a poll that ends after the app went to sleep starts no new one', async () => {
  let settle = (_reply: object) => {};
  ask.mockImplementationOnce(() => new Promise((resolve) => (settle = resolve)));
  badges.loadData();
  badges.goToSleep();
  settle({ state: 'answered', answer: {} });
  await vi.advanceTimersByTimeAsync(60000);
  expect(ask).toHaveBeenCalledTimes(1);

  badges.wakeUp();
  await vi.advanceTimersByTimeAsync(500);
  expect(polls()).toEqual(['1/1', '1/1']);
});

test('polls that should begin while the app is paused begin once it is back', async () => {
  globalThis.isAppBackgrounded = true;
  badges.loadData();
  await vi.advanceTimersByTimeAsync(30000);
  expect(ask).not.toHaveBeenCalled();
  globalThis.isAppBackgrounded = false;
  wakeBadgeManager();
  await vi.advanceTimersByTimeAsync(500);
  expect(ask).toHaveBeenCalledTimes(1);
});

test('nobody is polled for at the login screen', async () => {
  badges.updatePolledData({ notifications: { message_count: 7 } });
  user.signOut();
  badges.reset();
  expect(shown('menu_message_badge')).toBe('hidden');
  badges.wakeUp();
  await vi.advanceTimersByTimeAsync(60000);
  expect(ask).not.toHaveBeenCalled();
});

test('the chat learns a new credential, and keeps its own when an answer brings none', async () => {
  badges.updatePolledData({ encoded_handshake: 'first' });
  badges.updatePolledData({ encoded_handshake: 'first' });
  badges.updatePolledData({ notifications: {} });
  await vi.advanceTimersByTimeAsync(0);
  expect(user.get('encoded_handshake')).toBe('first');
  expect(chat.updateHandshake).toHaveBeenCalledTimes(1);
});
