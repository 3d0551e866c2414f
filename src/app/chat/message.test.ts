// @vitest-environment jsdom
import { expect, test } from 'vitest';
import { parseMessage, stripTags } from './message';

// A "<" before a space, a digit or a line break stays as text. A comment goes together with the
// tags inside it.
test.each([
  ['<b>word</b><!-- <i>no</i> --><?php no ?>', 'word'],
  ['a < b, <3 and 1 <\n2', 'a < b, <3 and 1 <\n2'],
  ['<IMG\nsrc="x">', ''],
  [undefined, ''],
])('%j without tags is %j', (text, expected) => {
  expect(stripTags(text)).toBe(expected);
});

test('a line offers more about others, and can be quoted', () => {
  const line = { u_id: 5, name: 'Ada', msg: `It's <b>"fine"</b>` };
  // Tags and the apostrophe are dropped, while each double quote becomes &#34 without a semicolon.
  expect(parseMessage(line, '7')).toMatchObject({ show_more: true, escaped_msg: 'Its &#34fine&#34' });
  expect(parseMessage({ ...line, name: 'System' }, '7').show_more).toBe(true);
  expect(parseMessage(line, '5').show_more).toBe(false);
  expect(parseMessage({ ...line, u_id: 0 }, '7').show_more).toBe(false);
});
