import { expect, test } from 'vitest';
import { decodeForm } from './form';

test.each([
  ['a=1&b=two+words', { a: '1', b: 'two words' }],
  ['ids%5B%5D=7&ids%5B%5D=8', { ids: ['7', '8'] }],
  ['e[level]=5&e[by][name]=x&e[by][tags][]=t', { e: { level: '5', by: { name: 'x', tags: ['t'] } } }],
  ['__proto__[admin]=1', JSON.parse('{"__proto__": {"admin": "1"}}')],
])('decodes %s', (body, fields) => {
  expect(JSON.parse(JSON.stringify(decodeForm(body)))).toEqual(fields);
});
