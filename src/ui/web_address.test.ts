import { expect, test } from 'vitest';
import { styleUrl } from './web_address';

test.each([
  ['https://cdn.test/a%20b.png?x=(1)', 'url("https://cdn.test/a%20b.png?x=(1)")'],
  ['http://cdn.test/"); color: red', 'url("http://cdn.test/%22);%20color:%20red")'],
  ['https://cdn.test/\\22 \n', 'url("https://cdn.test/%5C22%20%0A")'],
  ['javascript:alert(1)', false],
  [undefined, false],
])('%j stands in a style as %s', (address, value) => {
  expect(styleUrl(address)).toBe(value);
});
