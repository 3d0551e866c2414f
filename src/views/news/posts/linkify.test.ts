import { expect, test } from 'vitest';
import { linkify } from './linkify';

const to = (address: string, text = address) => `<a class="link" href="${address}">${text}</a>`;

test.each([
  ['Read https://a.test/b?c=1, now', `Read ${to('https://a.test/b?c=1')}, now`],
  ['(www.a.test/b).', `(${to('http://www.a.test/b', 'www.a.test/b')}).`],
  ['HTTP://www.a.test', to('HTTP://www.a.test')],
  ['//www.a.test', '//www.a.test'],
  ['Write to help.me@a.test.', `Write to ${to('mailto:help.me@a.test', 'help.me@a.test')}.`],
  [
    '1 < 2 "www.a.test"onclick=x',
    `1 &lt; 2 &quot;${to('http://www.a.test&quot;onclick=x', 'www.a.test&quot;onclick=x')}`,
  ],
  ['javascript:alert(1)', 'javascript:alert(1)'],
])('%s', (text, markup) => {
  expect(String(linkify(text))).toBe(markup);
});
