// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { phone } from '../phone';
import { createFramework } from './facade';

// The mock is hoisted above the imports, so this test and the framework share one phone object,
// which the tests fill as they need.
vi.mock('../phone', () => ({ phone: {} }));

const browser = { open: vi.fn() };

beforeEach(() => {
  // The undefined globalization undoes what an earlier test put on the shared object.
  Object.assign(phone, { browser, globalization: undefined });
  browser.open.mockClear();
});

// Escapes already in an address stay, while a lone percent sign becomes %25. URL parsers drop
// leading blanks, tabs and line breaks, so the sixth address is a javascript one too and must not
// open.
test.each([
  ['https://game.test/a b?q=1&r=2#top', 'https://game.test/a%20b?q=1&r=2#top'],
  ['https://game.test/?back=a%20b%2Fc&off=100%', 'https://game.test/?back=a%20b%2Fc&off=100%25'],
  ['market://details?id=com.game', 'market://details?id=com.game'],
  ['mailto:help@game.test?subject=Lost item', 'mailto:help@game.test?subject=Lost%20item'],
  ['javascript:alert(1)', undefined],
  [' \tJava\nScript:alert(1)', undefined],
  ['data:text/html,hello', undefined],
  ['file:///data/saved', undefined],
  ['intent://scan/#Intent;end', undefined],
])('the page %j opens as %s', (url, address) => {
  createFramework().openWebPage(url);
  expect(browser.open.mock.calls).toEqual(address ? [[address, '_system', 'location=yes']] : []);
});

test.each([
  ['3:45 PM', { time: '3:45', hour: 3, minute: 45, period: 'PM' }],
  ['3:45\u202fPM', { time: '3:45', hour: 3, minute: 45, period: 'PM' }],
  ['15:05', { time: '15:05', hour: 15, minute: 5, period: undefined }],
])('the time text %j is read', async (text, time) => {
  Object.assign(phone, { globalization: { time: async () => text } });
  expect(await createFramework().qGetLocalTime()).toEqual(time);
});

// The first call meets no time service at all, the second one that rejects; neither may reach the
// caller as an error.
test('a phone that cannot tell the time answers false', async () => {
  expect(await createFramework().qGetLocalTime()).toBe(false);
  Object.assign(phone, { globalization: { datePattern: () => Promise.reject('no') } });
  expect(await createFramework().qGetLocalTimezone()).toBe(false);
});

test('identifiers have the form of a UUID', () => {
  expect(createFramework().generateUUID()).toMatch(
    /^[0-9a-f]{8}-[0-9a-f]{4}-[1-5][0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/,
  );
});
