// @vitest-environment jsdom
import { expect, test } from 'vitest';
import { clean } from './markup';

test.each([
  // What the server sends.
  ['Fish &amp; chips', 'Fish &amp; chips'],
  ['You won <b class="green">12</b><br>more', 'You won <b class="green">12</b><br>more'],
  [
    '<img src="https://cdn.test/a.png" width="20" style="float: left"><span data-uid="7" id="uid_7">Ann</span>',
    '<img src="https://cdn.test/a.png" width="20" style="float: left"><span data-uid="7" id="uid_7">Ann</span>',
  ],
  ['<img src="images/cash.png">', '<img src="images/cash.png">'],
  [
    '<button class="bb_buy" disabled="">Buy</button><input type="text" value="3">',
    '<button class="bb_buy" disabled="">Buy</button><input type="text" value="3">',
  ],
  ['<a href="#">x</a><a href="mailto:a@b.test">y</a>', '<a href="#">x</a><a href="mailto:a@b.test">y</a>'],
  ['<b>Two<br>lines</b> <i>open', '<b>Two<br>lines</b> <i>open</i>'],
  // Taps that open a page of the game.
  [`<a onclick="ajax({page: 'load_quest'})">Jobs</a>`, '<a data-page="load_quest">Jobs</a>'],
  [`<a onclick="return ajax({page:'view/12'});">x</a>`, '<a data-page="view/12">x</a>'],
  [`<a onclick='ajax({"page":"view\\/12"})'>x</a>`, '<a data-page="view/12">x</a>'],
  // Everything else that acts.
  [`<a onclick="ajax({page: 'a'}); steal()">x</a>`, '<a>x</a>'],
  [`<a onclick="ajax({page: 'a' + steal()})">x</a>`, '<a>x</a>'],
  [`<b onmouseover="ajax({page: 'a'})">x</b>`, '<b>x</b>'],
  ['<img src="x" onerror="steal()">', '<img src="x">'],
  ['a<script>steal()</script><style>*{}</style>b', 'ab'],
  ['<iframe src="https://x.test"></iframe><form action="https://x.test">x</form>', 'x'],
  [
    '<a href="java\nscript:steal()">x</a><a href="intent:x">y</a><a href="page.html">z</a>',
    '<a>x</a><a>y</a><a>z</a>',
  ],
  ['<svg><a xlink:href="javascript:steal()">x</a></svg>', ''],
])('%s', (text, markup) => {
  expect(clean(text).toString()).toBe(markup);
});
