// @vitest-environment jsdom
import { beforeEach, expect, test } from 'vitest';
import { joinTemplates } from '../../../../scripts/templates';
import { testBed } from '../../../app/test_bed';
import type { Letter } from '../../../contract/chat';
import { framework } from '../../../plugins/framework';
import { QorTemplateManager } from '../../../plugins/qor_template_manager';
import { draw } from '../../../ui/markup';
import { withWaiting } from './kept';
import { contentsOf, letterPage } from './letter';

const templates = await joinTemplates(`${import.meta.dirname}/../../../app`);
let bed: ReturnType<typeof testBed>;

beforeEach(async () => {
  bed = testBed();
  document.body.innerHTML = `<div id="template_container">${templates}</div>`;
  await QorTemplateManager.qInit(framework);
});

const raid = { name: 'Help me', path: '/boss/raid/9?invite=abc&ref=x' };
const join = { name: 'Join', path: 'boss/raid/7', invite_code: 'ab' };

test.each<[string, Partial<Letter>, string, string[]]>([
  ['a text', { msg: 'I <3 <b>soup</b> http://a.test' }, 'I <3 <b>soup</b> http://a.test', []],
  [
    'a text with two addresses of one link',
    { msg: '<i>See</i> http://a.test/x?y=1, or HTTPS://b.test.', parsed: raid },
    '<i>See</i> Help me, or Help me.',
    ['bb_chat_join_raid_battle', 'bb_chat_join_raid_battle'],
  ],
  ['a link alone', { msg: 'http://a.test', parsed: join, stripped: true }, 'Join', ['bb_chat_invite']],
  [
    "a group's code, which counts only in the chat",
    { msg: '', parsed: { name: 'Ada', path: '/profile/view/42', gc_code: 'x' }, stripped: true },
    'Ada',
    ['bb_chat_view_user'],
  ],
  ['a shared page', { msg: { link: 'faction/12', txt: '<b>Ours</b>' } }, '<b>Ours</b>', ['bb_shared_link']],
])('%s says what it says, and leads where it should', (_name, letter, text, kinds) => {
  draw(document.body, contentsOf({ fu_id: 5, raw_ts: 99, msg: '', ...letter }));
  expect(document.body.textContent?.replace(/\s+/g, ' ').trim()).toBe(text);
  const links = [...document.querySelectorAll('a, button')];
  expect(links.map(({ className }) => className.split(' ').at(-1))).toEqual(kinds);
});

test('a message is new until its conversation was opened', () => {
  const reading = { kind: 'squad', me: 7, talking: false, seen: { old: true } } as const;
  const isNew = (letter: Partial<Letter>) => letterPage({ fu_id: 5, msg: '', ...letter }, reading).new_msg;
  expect([isNew({ md5: 'new' }), isNew({ md5: 'old' }), isNew({ md5: 'new', fu_id: '7' })]).toEqual([
    true,
    false,
    false,
  ]);
});

test("the public list shows the player's own messages that nobody has answered", () => {
  bed.player.u_id = 7;
  const waiting = (tu_id: number, raw_ts: number, fu_id = 7) => ({ tu_id, fu_id, raw_ts, msg: '0,0:0,9' });
  bed.stored.public_msgs = JSON.stringify({ 1: waiting(1, 30), 2: waiting(2, 20), 3: waiting(3, 10, 8) });
  const table = [{ label: 'Greetings', entries: [{ label: 'Hello', idx: '0,0' }] }];
  const list = withWaiting([{ fu_id: 2, raw_ts: '40', msg: 'Hi' }], table);
  expect(list.map(({ tu_id, msg, is_local }) => [tu_id, msg, is_local])).toEqual([
    [undefined, 'Hi', undefined],
    [1, 'Hello', true],
  ]);
});
