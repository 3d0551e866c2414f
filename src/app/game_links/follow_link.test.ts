// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { joinTemplates } from '../../../scripts/templates';
import { framework } from '../../plugins/framework';
import { QorLanguage } from '../../plugins/qor_language';
import { QorTemplateManager } from '../../plugins/qor_template_manager';
import { draw } from '../../ui/markup';
import { answersArrive, testBed } from '../test_bed';
import { followLink } from './follow_link';
import { talkedText } from './link_markup';

const templates = await joinTemplates(import.meta.dirname);
let bed: ReturnType<typeof testBed>;
const host = { room: 'world', leave: vi.fn(), joinGroup: vi.fn() };

beforeEach(async () => {
  vi.clearAllMocks();
  bed = testBed();
  vi.spyOn(QorLanguage, 'fetch').mockImplementation((token) => token);
  bed.absent.delete('gated_features_view');
  bed.does['gated_features_view.isFeatureLocked'] = () => ({ locked: false });
  document.body.innerHTML = `<div id="template_container">${templates}</div>`;
  await QorTemplateManager.qInit(framework);
  document.body.innerHTML = '<p id="words"></p>';
});

async function follow(text: string): Promise<void> {
  draw('words', text.startsWith('<') ? talkedText(text, { by: 0 }) : talkedText(`link${text}$`));
  followLink(document.querySelector('a')!, host);
  await answersArrive();
}

const link = (path: string, codes = {}) => JSON.stringify({ name: 'Go', path, ...codes });
const said = () => bed.calls.filter((call) => call.startsWith('generic_response_view'));

test.each([
  ['boss/view/5/12/1500', 'do_load_boss_new/12/5/1500/', undefined],
  ['boss/raid/77?invite=a%2Fb', 'do_load_raid/77', { invite: 'a%2Fb' }],
  ['boss/raid/7%2F7', 'do_load_raid/7%252F7/', undefined],
  ['minigame/help_friend/3/12/99', 'minigame_help_friend/3/12/99', undefined],
])('the link %s asks for %s', async (path, request, data) => {
  await follow(link(path));
  expect(bed.requests[0]).toMatchObject({ path: request });
  expect(bed.requests[0]?.options.data).toEqual(data);
});

test('what is not open yet says so, and the player stays', async () => {
  bed.does['gated_features_view.isFeatureLocked'] = () => ({ locked: true });
  await follow(link('factions/profile/88'));
  await follow(link('boss/view/5/12/1500'));
  await follow(link('boss/raid/..'));
  expect([said().length, bed.requests]).toEqual([3, []]);
});

test.each([
  [{ submit_code_response: { txn: true, msg: 'You are <b>allies</b> now' } }, 'You are allies now'],
  [{ submit_code_response: { txn: true } }, 'shop.done'],
  [{}, 'shop.refused'],
])('the answer to an invitation, %j, takes the place of the words that held it', async (answer, words) => {
  bed.answers['do_submit_invite_code/'] = answer;
  await follow(link('any', { invite_code: 'ab12' }));
  expect(document.getElementById('words')?.textContent?.trim()).toBe(words);
  expect(bed.notify).toHaveBeenCalledWith('helped', 'goals');
});

test('addresses lead to the web and nowhere else', async () => {
  const openWebPage = vi.fn();
  Object.assign(framework, { openWebPage });
  await follow('<a>javascript:alert(1)</a>');
  expect([openWebPage.mock.calls, host.leave.mock.calls, said().length]).toEqual([[], [], 1]);
  await follow('<a>https://forum.test/</a>');
  expect(openWebPage).toHaveBeenCalledExactlyOnceWith('https://forum.test/');
  expect(host.leave).toHaveBeenCalledOnce();
});
