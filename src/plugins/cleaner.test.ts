// @vitest-environment jsdom
import { expect, test } from 'vitest';
import type { Framework } from '../framework/types';
import { clean, cleanOptions, cleanStaffText } from './cleaner';
import { adoptFramework } from './framework';

adoptFramework({ config: () => ['https://content.test'] } as unknown as Framework);

/** What stands in the element that holds a text in its place. */
const inside = (markup: unknown) => String(markup).replace(/^<span class="from-server">(.*)<\/span>$/, '$1');

test.each([
  // What the server sends.
  ['Fish &amp; chips', 'Fish &amp; chips'],
  ['You won <b class="green">12</b><br>more', 'You won <b class="green">12</b><br>more'],
  [
    '<a href="#" class="view-profile-action" id="uid_7" data-uid="7">Ann</a>',
    '<a href="#" class="view-profile-action" id="uid_7" data-uid="7">Ann</a>',
  ],
  ['<h2>News</h2><ul><li>One</li></ul><table><tbody><tr><td>2</td></tr></tbody></table>', undefined],
  [
    '<font color="red">a</font><i style="color: #f00;">b</i>',
    '<font color="red">a</font><i style="color: #f00">b</i>',
  ],
  [
    '<img src="images/cash.png" alt="Cash"><img src="https://content.test/a.png" width="20" alt="">',
    undefined,
  ],
  ['<b>Two<br>lines</b> <i>open', '<b>Two<br>lines</b> <i>open</i>'],
  // A name that would turn round what stands behind it.
  ['\u202eeveR\u2066 owes you <b>12</b>', 'eveR owes you <b>12</b>'],
  // Taps that open a page of the game.
  [`<a onclick="ajax({page: 'load_quest'})">Jobs</a>`, '<a data-opens="load_quest">Jobs</a>'],
  [`<a onclick="return ajax({page:'view/12'});">x</a>`, '<a data-opens="view/12">x</a>'],
  [`<a onclick='ajax({"page":"view\\/12"})'>x</a>`, '<a data-opens="view/12">x</a>'],
  // Everything else that acts.
  [`<a onclick="ajax({page: 'a'}); steal()">x</a>`, '<a>x</a>'],
  [`<a onclick="ajax({page: 'a' + steal()})">x</a>`, '<a>x</a>'],
  [`<b onmouseover="ajax({page: 'a'})">x</b>`, '<b>x</b>'],
  ['<a href="#" id="uid_7" onclick="steal()">x</a>', '<a href="#" id="uid_7">x</a>'],
  ['<img src="x" onerror="steal()">', '<img src="x" alt="">'],
  ['a<script>steal()</script><style>*{}</style>b', 'ab'],
  ['<iframe src="https://x.test"></iframe><form action="https://x.test">x</form>', 'x'],
  [
    '<a href="java\nscript:steal()">x</a><a href="intent:x">y</a><a href="page.html">z</a>',
    '<a>x</a><a>y</a><a>z</a>',
  ],
  ['<svg><a xlink:href="javascript:steal()">x</a></svg>', ''],
  // What leaves its place, asks, or calls elsewhere.
  ['<p style="position: fixed; inset: 0; color: red">x</p>', '<p style=" color: red">x</p>'],
  ['<p style="color: red; background-color: url(https://x.test)">x</p>', '<p style="color: red">x</p>'],
  ['<label>PIN <input type="password"></label><select><option>x</option></select>', 'PIN x'],
  ['<b id="game_content">x</b>', '<b>x</b>'],
  [
    '<img src="https://x.test/a.png"><img src="//x.test/a.png"><img src="\\\\x.test/a">',
    '<img alt=""><img alt=""><img alt="">',
  ],
])('%s', (text, markup = text) => {
  expect(inside(clean(text))).toBe(markup);
});

test("only the staff's own words lead out of the game", () => {
  const prize = '<a href="https://e.test">Claim</a><a href="mailto:a@b.test">write</a>';
  const game = '<a href="#" class="bb_external">your</a>';
  const carried = game.replace('>', ' data-url="https://e.test">');
  expect(inside(clean(prize + carried))).toBe(`<a>Claim</a><a>write</a>${game}`);
  expect(inside(cleanStaffText(prize + carried))).toBe(prize + game);
});

test('a text with classes is held in its place; options keep their buttons and one field', () => {
  expect(String(clean('<p class="card">x</p>'))).toMatch(/^<span class="from-server">/);
  const button = '<button class="forum_button" data-option="2">Go</button>';
  const field = '<input id="forum_button_data">';
  expect(inside(cleanOptions(`${button}${field}<input type="password">`))).toBe(button + field);
});
