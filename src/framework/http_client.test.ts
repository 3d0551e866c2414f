/*
 * Runs the HTTP client against a real local server, so that encoding, content types and timeouts
 * are tested as they travel. Most requests spell out in their path the status, content type and
 * body they want back, which keeps the answer beside the call; the body echo returns what the
 * server received instead. The ask helper supplies defaults for the rest, and a test overrides
 * what it is about.
 */
import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { encodeFields, type HttpRequest, send } from './http_client';

/** Answers what the path says: `/|<status>|<content type>|<body>`. */
const server = createServer(async (request, response) => {
  // The query is cut off before decoding; then '/|200|text/html|hi' splits into a slash, which is
  // skipped, and the three parts.
  const [, status, type, body = ''] = decodeURIComponent(request.url!.split('?')[0]!).split('|');
  // Leaving the response open is what lets the client's timeout run out.
  if (status === 'never') return;
  response.writeHead(Number(status), { 'content-type': type! });
  response.end(body === 'echo' ? JSON.stringify(await received(request)) : body);
});

async function received(request: IncomingMessage) {
  let form = '';
  for await (const chunk of request) form += chunk;
  return { method: request.method, query: request.url!.split('?')[1] ?? '', form };
}

let origin = '';

beforeAll(async () => {
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});

afterAll(() => {
  server.closeAllConnections();
  server.close();
});

const ask = (answer: string, request: Partial<HttpRequest> = {}) =>
  send({
    url: `${origin}/|${answer}`,
    method: 'POST',
    data: undefined,
    cache: true,
    data_type: undefined,
    timeout: 5000,
    ...request,
  });

test('fields travel as a form, nested to any depth', () => {
  const form = encodeFields({
    text: 'a&b ü',
    empty: null,
    flag: true,
    target_ids: [7, 8],
    event_value: { name: 'x', deep: { list: [1] } },
    items: [{ id: 1, n: 2 }, { id: 3 }],
  });
  // Plain list items share a name with empty brackets, while objects in a list carry their index,
  // so that id and n of one item stay together.
  expect([...form].map(([name, value]) => `${name}=${value}`)).toEqual([
    'text=a&b ü',
    'empty=',
    'flag=true',
    'target_ids[]=7',
    'target_ids[]=8',
    'event_value[name]=x',
    'event_value[deep][list][]=1',
    'items[0][id]=1',
    'items[0][n]=2',
    'items[1][id]=3',
  ]);
});

test('a POST carries its fields in the body, a GET in the address', async () => {
  const data = { id: 5 };
  expect(await ask('200|application/json|echo', { data })).toMatchObject({
    body: { method: 'POST', query: '', form: 'id=5' },
  });
  expect(await ask('200|application/json|echo', { data, method: 'GET' })).toMatchObject({
    body: { method: 'GET', query: 'id=5', form: '' },
  });
  // With the cache off a number is appended as _, joined by & because the address already has a
  // query.
  expect(await ask('200|application/json|echo?ts=1', { method: 'GET', cache: false })).toMatchObject({
    body: { query: expect.stringMatching(/^ts=1&_=\d+$/) },
  });
});

// The type asked for outranks the content type, in either letter case. A body that won't parse is
// a failure even with status 200, and its length is still told: '<b>oops</b>' has 11 characters.
test.each([
  ['200|application/json; charset=utf-8|{"a":1}', undefined, { ok: true, body: { a: 1 } }],
  ['200|text/html|{"a":1}', undefined, { ok: true, body: '{"a":1}' }],
  ['200|text/html|{"a":1}', 'JSON', { ok: true, body: { a: 1 } }],
  ['200|application/json|{"a":1}', 'html', { ok: true, body: '{"a":1}' }],
  ['200|text/html|<b>oops</b>', 'json', { ok: false, status: 200, statusText: 'parsererror', length: 11 }],
  ['500|application/json|{"a":1}', 'json', { ok: false, status: 500, statusText: 'error' }],
])('%s asked as %s', async (answer, data_type, result) => {
  expect(await ask(answer, { data_type })).toMatchObject(result);
});

test('no answer at all is a result too', async () => {
  // Both cases resolve with status 0 instead of rejecting; the status text tells a timeout from a
  // failed connection.
  expect(await ask('never', { timeout: 20 })).toMatchObject({ ok: false, status: 0, statusText: 'timeout' });
  expect(await ask('', { url: 'http://127.0.0.1:1/' })).toMatchObject({ status: 0, statusText: 'error' });
});
