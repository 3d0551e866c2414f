/*
 * Drives the framework's network calls against a fake fetch that answers when a test says so.
 * Requests are listed in the order they went out, so a test can let answers arrive late, in
 * another order or not at all. The session and the sleep state are plain variables that a test
 * changes between steps. Two ways of asking are compared throughout: qAjaxRequest, whose promise
 * may stay open for good, and ask, which resolves with a state such as answered, failed or
 * dropped.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { ActionPath } from '../contract';
import { createFramework } from './facade';
import type { AskOptions, Framework } from './types';

/**
 * A request that has gone out, with the means to end it. Both ways of ending wait until the
 * promise handlers have run.
 */
interface Sent {
  url: string;
  form: string;
  answer(body: unknown, status?: number): Promise<void>;
  fail(): Promise<void>;
}

/**
 * A timer fires after the promise callbacks that are already lined up, so their effects can be
 * seen afterwards.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));

let framework: Framework;
let session: number;
let asleep: boolean;
let sent: Sent[];

beforeEach(() => {
  sent = [];
  session = 1;
  asleep = false;
  framework = createFramework();
  // Reads the variable at the time of the call, so a test can change the player while requests are
  // under way.
  framework.getSession = () => session;
  framework.isConnected = () => true;
  framework.err = vi.fn();
  framework.log = vi.fn();
  framework.notify = vi.fn();
  framework.setConfig('base_url', 'https://game.test/');
  framework.setApplicationSleepStatusFn(() => asleep);
  vi.stubGlobal('fetch', (url: string, { body }: { body?: URLSearchParams }) => {
    // The entry is added as soon as fetch is called, but the promise stays open until the test
    // answers or fails it.
    return new Promise<Response>((resolve, reject) => {
      sent.push({
        url,
        form: String(body ?? ''),
        async answer(content, status = 200) {
          // Text goes out as it is, so that a test can send broken JSON; other content is turned
          // into JSON.
          resolve(new Response(typeof content === 'string' ? content : JSON.stringify(content), { status }));
          await settle();
        },
        async fail() {
          // A rejected fetch stands for a lost connection, in contrast to an answer with an error
          // status.
          reject(new TypeError('Failed to fetch'));
          await settle();
        },
      });
    });
  });
});

const paths = () => sent.map(({ url }) => url.replace('https://game.test/', ''));

/** What became of a promise up to now. */
/** Whatever it is called. */
const ask = (path: string, options?: AskOptions) => framework.ask(path as ActionPath, options);

/**
 * Takes both outcomes, so a rejection doesn't go unhandled while the test looks at the state.
 */
function follow<T>(promise: Promise<T>): { state: unknown } {
  const seen: { state: unknown } = { state: 'pending' };
  promise.then(
    (value) => {
      seen.state = value;
    },
    (reason) => {
      seen.state = { rejected: reason };
    },
  );
  return seen;
}

// The first request holds the lock, and two more are refused in different ways: ask reports that
// it was dropped, while the promise of qAjaxRequest stays open.
test('one ordinary request at a time', async () => {
  const first = follow(framework.qAjaxRequest('first/'));
  const second = follow(framework.qAjaxRequest('second/'));
  const third = follow(ask('third/'));
  await settle();
  expect(paths()).toEqual(['first/']);
  expect(third.state).toEqual({ state: 'dropped' });
  expect(framework.log).toHaveBeenCalledWith('Network :: Dropped the request to third/');
  expect(framework.isNetworkUnlocked()).toBe(false);

  await sent[0]!.answer({ ok: 1 });
  expect(first.state).toEqual({ ok: 1 });
  // Still open after the lock is free: a refused request is not sent later.
  expect(second.state).toBe('pending');
  expect(framework.isNetworkUnlocked()).toBe(true);
});

// The lock alone doesn't stop a double tap. The answer to `poll/` frees it while `pay/` is still
// out, and the second `pay/` must be dropped even so.
test('a double tap sends once, also when another request has freed the lock', async () => {
  const pay = follow(ask('pay/'));
  framework.qAjaxRequest('poll/', { ignore_lock: true });
  await sent[1]!.answer({});
  expect(framework.isNetworkUnlocked()).toBe(true);

  const again = follow(ask('pay/'));
  await settle();
  expect(again.state).toEqual({ state: 'dropped' });
  expect(paths()).toEqual(['pay/', 'poll/']);

  await sent[0]!.answer({ paid: true });
  expect(pay.state).toEqual({ state: 'answered', answer: { paid: true } });
  // Once the first has been answered, the same path may be sent again.
  ask('pay/');
  expect(sent).toHaveLength(3);
});

test('while asleep, requests wait in order, are dropped, or go all the same', async () => {
  asleep = true;
  const queued = vi.fn();
  // With can_queue a request is kept and its queued hook is called; without it the request is
  // dropped.
  const waiting = ['a/', 'b/', 'c/'].map((path) => follow(ask(path, { can_queue: true, queued })));
  const lost = follow(ask('lost/'));
  framework.qAjaxRequest('urgent/', { dont_sleep: true });
  await settle();
  expect(paths()).toEqual(['urgent/']);
  expect(queued).toHaveBeenCalledTimes(3);
  expect(lost.state).toEqual({ state: 'dropped' });

  // The request in flight must not cost a waiting one its turn.
  asleep = false;
  const replay = follow(framework.qProcessRequestQueue());
  // The replay has begun but waits for `urgent/` to end, or `a/` would run into the lock and be
  // lost.
  expect(paths()).toEqual(['urgent/']);
  await sent[0]!.answer({});
  expect(paths()).toEqual(['urgent/', 'a/']);

  // Asleep again: the rest keeps its order until the next replay.
  asleep = true;
  await sent[1]!.answer({});
  // `b/` is held back, though the replay had already sent `a/`.
  expect(sent).toHaveLength(2);
  asleep = false;
  const second = follow(framework.qProcessRequestQueue());
  await sent[2]!.answer({});
  await sent[3]!.answer({ last: true });
  expect(paths()).toEqual(['urgent/', 'a/', 'b/', 'c/']);
  expect(waiting[2]!.state).toEqual({ state: 'answered', answer: { last: true } });
  // The replay that was cut short by sleep also resolves with true in the end.
  expect([replay.state, second.state]).toEqual([true, true]);
});

// A row gives the kind the app hears of, the way the request ends, the reason the caller gets,
// whether it is reported, and whether the phone is online. The first two rows fail alike and
// differ in the connection alone.
test.each<
  [kind: string, act: (request: Sent) => unknown, reason: string, reported: boolean, online?: boolean]
>([
  ['connection_lost', (request) => request.fail(), 'error', false, false],
  ['connection_zero', (request) => request.fail(), 'error', false],
  ['connection_404', (request) => request.answer('', 500), 'error', true],
  ['json_parse_error', (request) => request.answer('S3CRET'), 'parsererror', true],
])('%s reaches the app and the caller', async (kind, act, reason, reported, online = true) => {
  const failure = vi.fn();
  framework.setResponseCallbackFn(vi.fn(), failure);
  framework.isConnected = () => online;
  // Runs twice, the second time with messages suppressed. That spares the player the notice, but
  // the failure callback and the rejection still come.
  for (const options of [{}, { suppress_error_msg: true }]) {
    const request = follow(framework.qAjaxRequest('load/', { data_type: 'json', ...options }));
    await act(sent.at(-1)!);
    expect(request.state).toEqual({ rejected: reason });
  }
  // One pair for two failures: the second run added nothing.
  expect(vi.mocked(framework.notify).mock.calls).toEqual([
    ['answer_lost', 'system', 'load/'],
    [kind, 'system'],
  ]);
  expect(failure.mock.calls).toEqual([
    [kind, 'load/'],
    [kind, 'load/'],
  ]);
  // An unreachable server is not reported; an error status or an unreadable answer is, in both
  // runs.
  expect(framework.err).toHaveBeenCalledTimes(reported ? 2 : 0);
  expect(JSON.stringify(vi.mocked(framework.err).mock.calls)).not.toContain('S3CRET');
});

test('a timeout is told apart from a lost connection', async () => {
  // This fetch ends by the abort signal alone, so the timeout of 5 ms is what finishes the
  // request.
  vi.stubGlobal('fetch', (_url: string, { signal }: { signal: AbortSignal }) => {
    return new Promise((_, reject) => {
      signal.addEventListener('abort', () => reject(signal.reason));
    });
  });
  await expect(ask('slow/', { timeout: 5 })).resolves.toEqual({
    state: 'failed',
    reason: 'timeout',
  });
  expect(framework.notify).toHaveBeenCalledWith('connection_timeout', 'system');
});

test('text answers are read as JSON unless the caller wants the text', async () => {
  const success = vi.fn();
  framework.setResponseCallbackFn(success, vi.fn());
  const read = async (body: string, options?: AskOptions) => {
    // Asks the same path again and again, which works because the read before has been answered.
    const reply = follow(ask('load/', options));
    await sent.at(-1)!.answer(body);
    return reply.state;
  };
  expect(await read('{"a":1}')).toEqual({ state: 'answered', answer: { a: 1 } });
  expect(await read('plain', { dont_parse: true })).toEqual({ state: 'answered', answer: 'plain' });
  // The error must not quote the answer it failed to parse, as that may hold a secret.
  const reason = expect.objectContaining({ message: expect.not.stringContaining('S3CRET') });
  expect(await read('S3CRET')).toEqual({ state: 'failed', reason });
  // Null counts as a failure unless the caller allows an empty answer, and then it arrives as an
  // empty record.
  expect(await read('null')).toEqual({ state: 'failed', reason: 'empty' });
  expect(await read('null', { suppress_error_msg: true })).toMatchObject({ state: 'failed' });
  expect(await read('null', { may_be_empty: true })).toEqual({ state: 'answered', answer: {} });
  const bare = { may_be_empty: true, data_type: 'json' };
  expect(await read('"sent"', bare)).toEqual({ state: 'answered', answer: 'sent' });
  // An empty list arrives as an empty record as well.
  expect(await read('[]')).toEqual({ state: 'answered', answer: {} });
  // Nulls become undefined at any depth shown here. The strict comparison also demands that the
  // fields are still there.
  expect(await read('{"a":null,"b":[{"c":null}]}')).toStrictEqual({
    state: 'answered',
    answer: { a: undefined, b: [{ c: undefined }] },
  });
  // Six of the nine reads end as answered, and the callback was called as often.
  expect(success).toHaveBeenCalledTimes(6);
  // Two failures with two notices each; the suppressed one is missing.
  expect(vi.mocked(framework.notify).mock.calls).toEqual([
    ['answer_lost', 'system', 'load/'],
    ['json_parse_error', 'system'],
    ['answer_lost', 'system', 'load/'],
    ['empty_answer', 'system'],
  ]);
  expect(JSON.stringify(vi.mocked(framework.err).mock.calls)).not.toContain('S3CRET');
});

test('the app decorates requests, and its own faults cost no caller the answer', async () => {
  // Returns a new object, so the data that both requests share stays as it was.
  framework.setDataObjectModificationFn((data) => ({ ...data, client_version: '3' }));
  framework.setResponseCallbackFn(() => {
    throw new Error('broken screen');
  }, vi.fn());
  const data = { id: 5 };
  const reply = follow(ask('load/', { data }));
  // Leaves out both additions: the base address in front and the field the app adds.
  framework.qAjaxRequest('https://other.test/', {
    ignore_lock: true,
    absolute_url: true,
    do_not_modify: true,
    data,
  });
  expect(sent.map(({ url, form }) => [url, form])).toEqual([
    ['https://game.test/load/', 'id=5&client_version=3'],
    ['https://other.test/', 'id=5'],
  ]);
  await sent[0]!.answer({ fine: true });
  expect(reply.state).toEqual({ state: 'answered', answer: { fine: true } });
  // The fault of the callback is reported once and goes no further; the caller already has the
  // answer.
  expect(framework.err).toHaveBeenCalledTimes(1);
});

// Five requests start under session 1 and end under session 2. Of these only the receipt, which
// was sent with any_session, may hand over its answer.
test('no player sees the answer of another', async () => {
  const success = vi.fn();
  const failure = vi.fn();
  framework.setResponseCallbackFn(success, failure);
  // Asleep just long enough for this one to be queued, so it is not among those sent.
  asleep = true;
  const queued = follow(ask('queued/', { can_queue: true, any_session: true }));
  asleep = false;
  const plain = follow(framework.qAjaxRequest('load/'));
  const asked = follow(ask('refresh/', { ignore_lock: true }));
  const receipt = follow(ask('receipt/', { ignore_lock: true, any_session: true }));
  const failing = follow(ask('failing/', { ignore_lock: true }));

  session = 2;
  // The failing request is the fourth that went out. Its failure must be kept from the new player
  // just like an answer.
  await sent[3]!.answer('', 500);
  for (const request of sent.slice(0, 3)) await request.answer({ cash: 5 });
  // The replay drops the queued request instead of sending it, even though it has any_session.
  await framework.qProcessRequestQueue();

  // The open promise is how qAjaxRequest drops an answer; ask says so with a state.
  expect(plain.state).toBe('pending');
  for (const dropped of [asked, failing, queued]) expect(dropped.state).toEqual({ state: 'dropped' });
  expect(receipt.state).toEqual({ state: 'answered', answer: { cash: 5 } });
  // Neither callback nor notice came, also for the receipt: its answer went to the caller alone.
  expect([success, failure, framework.notify].every((hook) => vi.mocked(hook).mock.calls.length === 0)).toBe(
    true,
  );
  expect(framework.isNetworkUnlocked()).toBe(true);
  // Four of the five went out; the queued one did not.
  expect(sent).toHaveLength(4);
});

test('requests that wait go out in turn, after what the answer before them leads to', async () => {
  const waits = { waits: true };
  // The follow-up starts in the callback of the first answer and must get its turn before those
  // that were waiting already.
  const first = ask('first').then(() => ask('and_then'));
  const second = follow(ask('second', waits));
  const third = follow(ask('third', waits));
  expect(paths()).toEqual(['first']);
  await sent[0]!.answer({});
  // Had the line moved on at once, `second` would have gone out here and `and_then` would have
  // been dropped.
  expect(paths()).toEqual(['first', 'and_then']);
  await sent[1]!.answer({});
  // The failure of `second` doesn't stop the line: `third` goes out next.
  await sent[2]!.fail();
  await sent[3]!.answer({ third: true });
  expect(paths()).toEqual(['first', 'and_then', 'second', 'third']);
  expect((await first).state).toBe('answered');
  expect([second, third].map(({ state }) => (state as { state: string }).state)).toEqual([
    'failed',
    'answered',
  ]);
});

test('a request that was given up holds nothing up, and its answer reaches only the record', async () => {
  const success = vi.fn();
  const loaded = vi.fn();
  framework.setResponseCallbackFn(success, vi.fn());
  framework.setLoadedFunction(loaded);
  const pending = follow(framework.qAjaxRequest('poll/'));
  // Frees the way for the next request, although `poll/` is still out.
  framework.giveUpRequests();
  const slow = follow(ask('slow/'));
  // Waits for its turn behind `slow/`. Giving up affects what is in flight, not what waits.
  const line = follow(ask('message/', { waits: true }));
  framework.giveUpRequests();
  const next = follow(ask('next/'));
  await settle();
  expect(slow.state).toEqual({ state: 'dropped' });
  // `next/` went out at once, ahead of the waiting `message/`.
  expect(paths()).toEqual(['poll/', 'slow/', 'next/']);

  // Wipes the calls made so far, so that the check below counts those the late answers cause.
  loaded.mockClear();
  await sent[0]!.answer({ user: 1 });
  await sent[1]!.fail();
  // The late answer still reaches the success callback, so its data is not lost, but the promise
  // of its caller stays open.
  expect(success).toHaveBeenCalledWith({ user: 1 }, 'poll/', expect.anything());
  expect([pending.state, next.state, line.state]).toEqual(['pending', 'pending', 'pending']);
  expect(framework.notify).not.toHaveBeenCalled();
  // `next/` is still loading, so the end of an abandoned request must not signal that loading is
  // over.
  expect(loaded).not.toHaveBeenCalled();
  await sent[2]!.answer({ drawn: true });
  expect(next.state).toEqual({ state: 'answered', answer: { drawn: true } });
  // With `next/` answered the waiting request finally goes out.
  expect(paths().at(-1)).toBe('message/');
});

// A request marked once that was given up may still succeed on the server. Asking again with the
// same data therefore takes over the answer under way instead of sending a second purchase.
test('what pays is not sent twice because its first answer was given up', async () => {
  const late = vi.fn();
  const buy = (id: number) => follow(ask('buy/', { once: true, data: { id } }));
  const first = buy(1);
  framework.giveUpRequests(late);
  // Joins the first request, which is still out; the one after it is dropped because the place is
  // taken.
  const again = buy(1);
  const third = buy(1);
  await sent[0]!.answer({ bought: 1 });
  // Other data makes another purchase, so this one is sent.
  const another = buy(2);
  expect(first.state).toEqual({ state: 'dropped' });
  expect(third.state).toEqual({ state: 'dropped' });
  expect(again.state).toEqual({ state: 'answered', answer: { bought: 1 } });
  expect(another.state).toBe('pending');
  expect(sent).toHaveLength(2);
  // The repeated request took the answer, so there was no need for the hook.
  expect(late).not.toHaveBeenCalled();

  framework.giveUpRequests(late);
  await sent[1]!.answer({ bought: 2 });
  // Nobody asked again this time, so the hook learns the path of the answer that came late.
  expect(late).toHaveBeenCalledWith('buy/');
});

test('work that waits for its turn keeps nobody behind it waiting', async () => {
  const done: string[] = [];
  // Nothing is under way yet, so the work runs immediately.
  framework.inTurn(() => done.push('at once'));
  ask('load/');
  framework.inTurn(() => done.push('in turn'));
  // Lines up behind the work, which sends no request of its own that could free the way by its
  // answer.
  ask('card/', { waits: true });
  expect(done).toEqual(['at once']);
  await sent[0]!.answer({});
  // Several promise steps may lie between the answer and the next request, so the test waits until
  // it shows.
  await vi.waitFor(() => expect(paths()).toEqual(['load/', 'card/']));
  expect(done).toEqual(['at once', 'in turn']);
});
