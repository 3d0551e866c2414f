// @vitest-environment jsdom
import { expect, test } from 'vitest';
import { withoutSecrets } from './secrets';

// Each name must match one of the NAMES patterns, whatever its case and with or without the
// underscore: `password_again` and `new_password` do so by the `\w*` around `password`.
test.each([
  'accessToken',
  'access_token',
  'auth_secret',
  'signedRequest',
  'token',
  'deviceToken',
  'deviceUUID',
  'did',
  'pass',
  'password_again',
  'new_password',
  'email',
  'receipt',
  'appStoreReceipt',
  'purchaseToken',
  'encoded_handshake',
  'sr',
])('hides %s in records, JSON texts and forms', (name) => {
  // The quotes and the backslash get escaped in JSON, once more at each nesting. A pattern that
  // stopped at the first inner quote would let `quoted` or `end` through.
  const record = { [name]: 'S3CRET "quoted" \\ end', level: 7 };
  const json = JSON.stringify(record);
  const places = {
    record,
    list: [{ deep: { deeper: record } }],
    json,
    nested: JSON.stringify({ body: json, more: JSON.stringify({ json }) }),
    sentence: `Options [${json}]`,
    cut: json.slice(0, 30),
    form: `level=7&${name}=S3CRET&next=1`,
    nested_form: new URLSearchParams({ level: '7', [`user[${name}]`]: 'S3CRET' }).toString(),
    json_in_form: `level=7&data=${encodeURIComponent(json)}`,
    address: `https://game.test/login?level=7&${name}=S3CRET#top`,
  };
  // `cut` ends inside the value, with no closing quote, and must be hidden all the same.
  const copy = withoutSecrets(places) as typeof places;
  expect(JSON.stringify(copy)).not.toMatch(/S3CRET|quoted|end/);
  expect(copy.json).toContain('"level":7');
  expect(copy.form).toBe(`level=7&${name}=***&next=1`);
  // The copy is masked and the caller's own record is not.
  expect(record[name]).toContain('S3CRET');
});

test('leaves alone what only looks like a secret', () => {
  // `tokens` and `passed` fail because the whole name must match, `candid` because no word starts
  // at `did`, and the text because a space stands before its `=`.
  const harmless = {
    tokens: 5,
    expired_token: true,
    passed: 1,
    text: 'You did pass = the token',
    candid: 'x',
  };
  expect(withoutSecrets(harmless)).toEqual(harmless);
});

test('copes with circles, elements, errors and what JSON cannot hold', () => {
  // `run` is dropped, and `size` becomes the text `5`.
  const view: Record<string, unknown> = { element: document.body, page: window, size: 5n, run() {} };
  view.children = [{ parent: view }];
  view.error = new Error('refused {"token":"S3CRET"}');
  // JSON.stringify throws on a circle or a bigint, so getting through it is already part of the
  // test.
  const copy = JSON.parse(JSON.stringify(withoutSecrets(view)));
  expect(copy).toMatchObject({
    element: '[object HTMLBodyElement]',
    size: '5',
    children: [{ parent: '[repeated]' }],
    error: { name: 'Error', message: 'refused {"token":"***"}' },
  });
});
