// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { joinTemplates } from '../../../../scripts/templates';
import type { User } from '../../../app/models/user';
import { answersArrive, testBed } from '../../../app/test_bed';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorTemplateManager } from '../../../plugins/qor_template_manager';
import { byId } from '../../../ui/dom';
import { FooterView } from './footer_view';

const templates = await joinTemplates(import.meta.dirname);

const CHAT = 'do_load_mobile_chat/';

let bed: ReturnType<typeof testBed>;
let footer: FooterView;
let guided: boolean;

beforeEach(async () => {
  bed = testBed();
  guided = false;
  bed.absent.add('chat');
  bed.settings.chat_shop_colors = { 4: { color: 'indigo' } };
  bed.answers[CHAT] = { mobile_shop_data: { 4: { id: 4 } } };
  vi.spyOn(QorLanguage, 'extend').mockImplementation((_, texts) => ({ ...texts, game_lang: {} }) as never);
  document.body.innerHTML = `<div id="template_container">${templates}</div>`;
  await QorTemplateManager.qInit(framework);
  document.body.innerHTML = '<main id="page_wrapper"></main><footer id="game_footer" hidden></footer>';

  const user = { get: () => false, isInFtue: () => guided } as unknown as User;
  const chat_engine = { mutedUsersLocal: ['5'], parseMessage: (message: object) => message };
  const objects: Record<string, unknown> = { context: bed.context, user, chat_engine };
  Object.assign(framework, {
    fetchObject: (key: string) => objects[key] ?? false,
    isFlagSet: (key: string) => key in bed.stored,
    setFlag: (key: string) => Object.assign(bed.stored, { [key]: '1' }),
    deleteItem: (key: string) => delete bed.stored[key],
  });
  footer = new FooterView();
  footer.setElement('#game_footer');
  bed.build('footer', footer).model = user;
  footer.render();
});

const lit = () => [...document.querySelectorAll('.pressed > .button')].map((key) => key.id);

test('the bar lights the screen that the player is on, and leaves when that needs the room', () => {
  bed.context.setInlineContext('news_view');
  expect(lit()).toEqual(['nav_news']);
  bed.context.setFullscreenContext('chat_view');
  expect(byId('game_footer')?.hidden).toBe(true);
  bed.context.setInlineContext('shop_view');
  expect(byId('game_footer')?.hidden).toBe(false);
  expect(lit()).toEqual(['nav_shop']);
  bed.context.setInlineContext('game_alerts_view');
  expect(lit()).toEqual([]);
});

test('a tap lights its key at once, and gives it back when the screen does not come', async () => {
  bed.context.setInlineContext('home_view');
  byId('nav_clan')?.click();
  expect(lit()).toEqual(['nav_clan']);
  await answersArrive();
  expect(lit()).toEqual(['nav_home']);
  Object.assign(framework, { isNetworkUnlocked: () => false });
  byId('nav_shop')?.click();
  expect(lit()).toEqual(['nav_home']);
});

const say = (u_id: number, name: string) => ({ u_id, name, msg: 'Hello', chat_color: u_id });
const lines = () => [...document.querySelectorAll('.home_chat_msg > b')].map((line) => line.textContent);

test('the strip shows the three newest lines of those who are heard', async () => {
  footer.chatEvent('history', [
    [say(1, 'Ada'), say(5, 'Mute'), say(2, '<i>Bo</i>'), say(3, 'Cy'), say(5, 'Mute')],
  ]);
  await answersArrive();
  expect(lines()).toEqual(['Ada', '<i>Bo</i>', 'Cy']);
  footer.chatEvent('chat_message', [say(5, 'Mute')]);
  footer.chatEvent('chat_message', [say(4, 'Di')]);
  footer.chatEvent('user_joined', [say(6, 'Eve')]);
  await answersArrive();
  expect(lines()).toEqual(['<i>Bo</i>', 'Cy', 'Di']);
  expect(document.querySelector('.chat_store_color_indigo')?.textContent).toBe('Di');
  expect(bed.requests.filter(({ path }) => path === CHAT)).toHaveLength(1);
});

test('the strip stays away for as long as the player wants, and for newcomers', () => {
  const makesRoom = () => byId('page_wrapper')?.classList.contains('with-chat');
  footer.chatEvent('history', [[]]);
  expect(makesRoom()).toBe(true);
  byId('chat_footer_toggle')?.click();
  footer.chatEvent('chat_message', [say(1, 'Ada')]);
  expect([makesRoom(), byId('chat_footer_toggle')?.className]).toEqual([false, 'button unread']);
  byId('chat_footer_toggle')?.click();
  expect([makesRoom(), byId('chat_footer_toggle')?.className]).toEqual([true, 'button']);
  guided = true;
  footer.setVisible();
  expect([makesRoom(), byId('chat_footer_toggle')?.hidden]).toEqual([false, true]);
});

test('the next player hears nothing of the last one', async () => {
  footer.chatEvent('history', [[say(1, 'Ada')]]);
  footer.handleEvent('user_authenticated');
  footer.render();
  await answersArrive();
  expect(lines()).toEqual([]);
});
