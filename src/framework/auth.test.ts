// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import type { Phone } from '../phone';
import { createFramework } from './facade';
import type { Framework, NetworkKey } from './types';

/**
 * The mock factory is hoisted above the imports, so the object it hands out has to come from
 * `vi.hoisted` to exist in time. Tests change the phone by setting or deleting services on this
 * one object, which the mapped type makes writable.
 */
const phone = vi.hoisted(() => ({}) as { -readonly [Service in keyof Phone]: Phone[Service] });
vi.mock('../phone', () => ({ phone }));

let framework: Framework;
let events: unknown[];

beforeEach(() => {
  // Services are deleted one by one because the mocked module keeps handing out this very object;
  // a new one would not reach the framework.
  for (const service of Object.keys(phone)) delete phone[service as keyof Phone];
  localStorage.clear();
  // The platform has to be given here: the default reads `phone.device`, which the loop above has
  // just removed.
  start('Android');
});

/** Starts the app anew on the same phone. */
function start(platform = phone.device!.platform): void {
  phone.device = { platform, model: '', version: '', uuid: 'device-id' };
  framework = createFramework();
  framework.extendConfigValues({
    facebook_settings: { permissions: ['email'] },
    framework_settings: { keychain_token_id: 'user_id', keychain_namespace: 'maker' },
  });
  events = [];
  // An event that carries an error is recorded as that error, any other by its name: `auth_fail`
  // with the error `invalid_token` becomes 'invalid_token', a bare `auth_fail` stays 'auth_fail'.
  framework.subscribe({ handleEvent: (event, data) => events.push(data?.error ?? event) }, 'app');
}

/** Until the saved sign-in is written. */
const settled = () => new Promise((resolve) => setTimeout(resolve));

const saved = () => JSON.parse(localStorage.getItem('saved_auth') ?? '{}');

/**
 * Replaces `ask` on the current framework alone, so it has to be called again after `start`.
 */
const answer = (text: unknown) => {
  framework.ask = async () => ({ state: 'answered', answer: text }) as never;
};

test.each<[string, NetworkKey, Partial<Phone>, sign_in: () => Promise<boolean>, response: object]>([
  [
    'Facebook',
    'fb',
    {
      facebook: {
        // `userID` is not among the renamed members and is saved as it came, while `accessToken`
        // and `signedRequest` change their spelling.
        login: async () => ({ authResponse: { accessToken: 't', signedRequest: 's', userID: 7 } }),
      } as never,
    },
    () => framework.qAuthFB(),
    { access_token: 't', signed_request: 's', userID: 7 },
  ],
  [
    'Google',
    'gg',
    { google: { login: async () => ({ token: 't' }) } },
    () => framework.qAuthGoogle(),
    { access_token: 't' },
  ],
  [
    'Apple',
    'aa',
    { apple: { getToken: async () => ['t', 'x'] } },
    () => framework.qAuthApple(),
    { access_token: 't', auth_secret: 'x' },
  ],
  [
    'Amazon',
    'anon',
    {
      amazonStore: {} as never,
      amazonLogin: { login: async () => {}, getToken: async () => ({ access_token: 't' }) },
    },
    () => framework.qAuthAmazon(),
    { access_token: 't' },
  ],
  [
    'a guest',
    'anon',
    { cloudAuth: { signInAnonymously: async () => {}, getIdToken: async () => 't' } },
    () => framework.qAuthAnon(),
    { access_token: 't' },
  ],
  [
    'the account network',
    'pass',
    {},
    () => {
      // Set inside the sign-in because no framework exists yet when the table is built.
      answer('{"result": true, "access_token": "t", "name": "Ann"}');
      return framework.qAuthPass('login/', 'ann', 'pw');
    },
    { result: true, access_token: 't', name: 'Ann' },
  ],
])('%s signs in, now and at the next start', async (_provider, network, services, signIn, response) => {
  Object.assign(phone, services);
  await expect(signIn()).resolves.toBe(true);
  await settled();
  expect(saved()[network]).toEqual({ network, response, ts: expect.any(Number) });

  // The new framework begins signed out, with `events` emptied, so the network, token and single
  // event below come from reading the saved entry.
  start();
  await expect(framework.qCheckAuthStatus()).resolves.toBe(true);
  expect([framework.getNetwork(), framework.getAccessToken(), events]).toEqual([
    network,
    't',
    ['user_authenticated'],
  ]);
});

test('a provider that is missing, cancels or gives no token signs nobody in', async () => {
  await expect(framework.qAuthGoogle()).rejects.toBe(false);
  phone.google = { login: async () => Promise.reject('cancelled') };
  await expect(framework.qAuthGoogle()).rejects.toBe('cancelled');
  // Both rejections above happen while the provider is awaited, before `handleAuthResponse` is
  // reached, so nobody is notified.
  expect(events).toEqual([]);

  phone.google = { login: async () => ({}) as never };
  await expect(framework.qAuthGoogle()).resolves.toBe(false);
  // An answer without a token is reported twice: by `handleAuthResponse` with its error, then by
  // `finish` without one.
  expect(events).toEqual(['invalid_token', 'auth_fail']);
  expect(framework.isAuthenticated()).toBe(false);
});

// A false `result` never reaches `handleAuthResponse` and gives `login_failed`. A true one without
// a token is refused there with `invalid_token`, and `qAuthPass` returns before it could add a
// second event.
test.each([
  ['{"result": false}', 'login_failed'],
  ['{"result": true}', 'invalid_token'],
])('the account network answers %s', async (text, error) => {
  answer(text);
  await expect(framework.qAuthPass('login/', 'ann', 'pw')).resolves.toBe(false);
  expect(events).toEqual([error]);
});

test('an account network that fails or is not reached ends the sign-in', async () => {
  answer('<html>');
  await expect(framework.qAuthPass('login/', 'ann', 'pw')).rejects.toBeInstanceOf(SyntaxError);
  // A state other than 'answered' or 'failed' has no reason to pass on, so the state itself
  // becomes the error.
  framework.ask = async () => ({ state: 'dropped' as const });
  await expect(framework.qAuthPass('login/', 'ann', 'pw')).rejects.toBe('dropped');
  expect(events).toEqual([expect.any(SyntaxError), 'dropped']);
});

test('the Apple secret goes with the Apple account only', async () => {
  let secret = ['x'];
  phone.apple = { getToken: async () => ['t', ...secret] };
  phone.google = { login: async () => ({ token: 'g' }) };
  await framework.qAuthApple();
  await framework.qAuthGoogle();
  expect(framework.getAuthSecret()).toBe(false);
  // The second Apple answer is only ['t']. The Google sign-in has set the field to false in
  // between, so the 'x' expected next must have been kept from the first Apple sign-in.
  secret = [];
  await framework.qAuthApple();
  expect(framework.getAuthSecret()).toBe('x');
  await framework.qLogout();
  expect(framework.getAuthSecret()).toBe(false);
});

test('a player switches between saved accounts and signs out of all', async () => {
  const logout = vi.fn(async () => {});
  phone.facebook = { login: async () => ({ authResponse: { accessToken: 'f' } }), logout } as never;
  phone.google = { login: async () => ({ token: 'g' }) };
  await framework.qAuthFB();
  await framework.qAuthGoogle();
  // Google is the current network, so the signature goes into the `gg` entry and comes back when
  // the player returns to that account.
  framework.refreshSignedRequest('fresh');
  const session = framework.getSession();

  // Without a saved entry nothing changes: Google stays signed in and the session number stays as
  // it is.
  await expect(framework.qAuthSaved('pass')).resolves.toBe(false);
  await expect(framework.qAuthSaved('fb')).resolves.toBe(true);
  expect([framework.getAccessToken(), framework.getSignedRequest()]).toEqual(['f', false]);
  await framework.qAuthSaved('gg');
  expect([framework.getAccessToken(), framework.getSignedRequest()]).toEqual(['g', 'fresh']);

  await framework.qLogout();
  // Two switches between accounts and one logout each add 1; the failed switch to `pass` adds
  // nothing.
  expect(framework.getSession()).toBe(session + 3);
  expect(logout).toHaveBeenCalled();
  expect([framework.isAuthenticated(), saved(), events.at(-1)]).toEqual([false, {}, 'user_logout']);
});

// Empty tokens still sign in, since only an undefined one is refused. They cannot tell players
// apart, so the second row makes the signatures do it.
test.each([
  ['tokens', 'ann', 'ben'],
  ['signatures alone', '', ''],
])('told apart by %s, two tabs renew the signature of their own player only', async (_how, ann, ben) => {
  const signIn = async (token: string, signature: string) => {
    answer(JSON.stringify({ result: true, access_token: token, signed_request: signature }));
    await framework.qAuthPass('login/', 'name', 'pw');
    return framework;
  };
  const first = await signIn(ann, 'ann 1');
  // The first framework lives on in `first` while a second one starts on the same local storage,
  // as in two tabs.
  start();
  const second = await signIn(ben, 'ben 1');
  // After both sign-ins the `pass` entry holds 'ben 1'. Ann's renewal to 'ann 2' expects her
  // token, or 'ann 1', finds Ben's and leaves the entry alone; Ben's turns it into 'ben 2'. The
  // second round shows that the signature compared moves along with each renewal.
  for (const round of [2, 3]) {
    first.refreshSignedRequest(`ann ${round}`);
    second.refreshSignedRequest(`ben ${round}`);
  }
  // Ann renews last, so the entry would end as 'ann 4' if the latest writer simply won.
  first.refreshSignedRequest('ann 4');
  await settled();
  expect(saved().pass.response).toMatchObject({ access_token: ben, signed_request: 'ben 3' });
});

test('the guest of an iPhone is who the keychain says', async () => {
  start('iOS');
  const entries = new Map<string, string>();
  // An in-memory keychain that ignores the service name; a missing entry reads as false.
  phone.keychain = {
    get: async (key) => entries.get(key) ?? false,
    set: async (key, _service, value) => void entries.set(key, value),
    remove: async (key) => void entries.delete(key),
  };
  const newGuest = async () => {
    // With the keychain emptied, the next guest sign-in has to make up a new id and store it, or
    // two calls would give the same guest.
    entries.clear();
    await framework.qAuthAnon();
    expect(framework.getAccessToken()).toBe(entries.get('user_id'));
    return entries.get('user_id');
  };
  // The phone's own id, which is no secret, opens no account.
  expect(await newGuest()).not.toBe(await newGuest());

  entries.set('user_id', 'older-device');
  const { get } = phone.keychain;
  // A failed read must not pass for an empty keychain: a new id written now would replace
  // 'older-device' and cost the player that account.
  phone.keychain.get = () => Promise.reject(new Error('locked'));
  await expect(framework.qAuthAnon()).rejects.toBe(false);
  phone.keychain.get = get;
  await framework.qAuthAnon();
  expect(framework.getAccessToken()).toBe('older-device');
});
