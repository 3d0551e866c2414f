// @vitest-environment jsdom
import { beforeEach, expect, test } from 'vitest';
import { joinTemplates } from '../../../scripts/templates';
import { framework } from '../../plugins/framework';
import { QorTemplateManager } from '../../plugins/qor_template_manager';
import { draw } from '../../ui/markup';
import { testBed } from '../test_bed';
import { linkTag } from './game_link';
import { linkedText, talkedText } from './link_markup';

const templates = await joinTemplates(import.meta.dirname);
let bed: ReturnType<typeof testBed>;

beforeEach(async () => {
  bed = testBed();
  document.body.innerHTML = `<div id="template_container">${templates}</div>`;
  await QorTemplateManager.qInit(framework);
});

/** What a player sees of a text, and the one link in it. */
function show(text: string, by = 5) {
  draw(document.body, talkedText(text, { by, at: 99 }));
  const link = document.querySelector('a');
  const kind = link?.className.replace('game-link chat-link no-underline', '').trim();
  return { text: document.body.textContent?.trim(), kind, data: { ...link?.dataset } };
}

const carried = { postts: '99', postuid: '5' };

test.each<[string, object, string, object]>([
  ['boss/raid/77?invite=ab&x=1', {}, 'bb_chat_join_raid_battle', { raidid: '77', raidinvite: 'ab' }],
  ['boss/raid/77', {}, 'bb_chat_join_raid_battle', { raidid: '77' }],
  ['boss/view/5/12/1500', {}, 'bb_chat_join_boss_battle', { bossuid: '5', bossid: '12', bossts: '1500' }],
  [
    'minigame/help_friend/3/12/99',
    {},
    'bb_chat_minigame_help',
    { method: 'help_friend', minigameid: '3', uid: '12', ts: '99' },
  ],
  ['profile/user/9/', {}, 'bb_chat_view_user', { uid: '9' }],
  ['factions/profile/88/', {}, 'bb_chat_view_faction', { fid: '88' }],
  ['boss/raid/7', { invite_code: 'ab12', gc_code: 'x' }, 'bb_chat_invite', { invite: 'ab12' }],
  ['boss/raid/7', { invite_code: { toString: 1 }, gc_code: [] }, 'bb_chat_join_raid_battle', { raidid: '7' }],
  ['any', { gc_code: 'cd"34' }, 'bb_group_chat_invite', { invite: 'cd"34' }],
  ['/boss/raid/7', {}, '', {}],
])('the link %s %j is a %s with %j', (path, codes, kind, data) => {
  const link = JSON.stringify({ name: '<b>Go</b>', path, ...codes });
  const shown = show(`Look: link${link}$ quick!`);
  expect(shown).toMatchObject({ kind, data: { ...carried, ...data } });
  expect(Object.keys(shown.data)).toHaveLength(Object.keys(data).length + 2);
  expect(shown.text).toContain('<b>Go</b>');
  expect(shown.text).not.toContain('Look');
});

test.each([
  ['link{"name": "", "path": "boss"}$', ''],
  ['link{"invite_code": "ab12", "name": "Join"}$', ''],
  ['link{broken}$', ''],
  ['link{"name": {"toString": 1}, "path": "x"}$', ''],
  ['link{"name": "No end"}', 'link{"name": "No end"}'],
  ['I <3 <b>bold</b> words & <!-- no --><img src=x onerror=alert(1)>', 'I <3 bold words &'],
  ['<script>alert(1)</script>', 'alert(1)'],
  ["party <half, heal now! <i don't", "party <half, heal now! <i don't"],
])('the text %s is shown as "%s"', (text, expected) => {
  expect(show(text).text).toBe(expected);
  expect(document.body.children).toHaveLength(0);
  expect(bed.err).toHaveBeenCalledTimes(text.includes('broken') ? 1 : 0);
});

test('on a board, words are what was written', () => {
  draw(document.body, linkedText('a <b>bold</b> &amp; <half'));
  expect(document.body.textContent).toBe('a <b>bold</b> &amp; <half');
});

test('only the game itself links to the web', () => {
  const text = '<a href="javascript:alert(1)" data-url="https://else.test">https://here.test</a>';
  expect(show(text)).toMatchObject({ text: 'https://here.test', kind: undefined });
  expect(show(text, 0)).toMatchObject({ kind: 'bb_external chat-link', data: { url: 'https://else.test' } });
});

test.each([
  ['Help me with Boss Level 3', 'BOSS'],
  ['link{"path": "/boss/raid/1"}$', 'RAID'],
  ['link{"path":"boss/raid/1"}$ Help', 'HELP'],
  ['Help with my boss', undefined],
  ['Ada (Level 12)', 'RECRUIT'],
  ['An Elite squad', 'RECRUIT'],
  ['{"gc_code":"ab"}', 'JOIN GROUP'],
])('"%s" is tagged %s', (text, tag) => {
  expect((linkTag(text) || {}).text).toBe(tag);
});
