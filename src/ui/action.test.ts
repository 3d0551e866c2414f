// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import type { Framework, Reply } from '../framework/types';
import { adoptFramework } from '../plugins/framework';
import { act } from './action';
import { exactlyTrue, notRefused } from './outcome';

const replies: ((reply: Reply<unknown>) => void)[] = [];
const ask = vi.fn(() => new Promise((settle) => replies.push(settle)));
const notify = vi.fn();
adoptFramework({ ask, notify } as unknown as Framework);

test('a control sends once, and works again however its request ended', async () => {
  const button = document.createElement('button');
  const tap = () => act(button, 'do_land_buy_new/1', { success: ['response.txn', exactlyTrue] });
  const ends: [reply: Reply<unknown>, success?: boolean][] = [
    [{ state: 'answered', answer: { response: { txn: true } } }, true],
    [{ state: 'answered', answer: { response: { txn: false, msg: 'Sold out' } } }, false],
    [{ state: 'failed', reason: 'error' }],
    [{ state: 'dropped' }],
  ];
  for (const [index, [reply, success]] of ends.entries()) {
    const first = tap();
    expect(await tap()).toBeUndefined();
    expect(ask).toHaveBeenCalledTimes(index + 1);
    replies[index]!(reply);
    expect((await first)?.success).toBe(success);
  }
});

test.each([
  [
    'whoever reads a refusal in it may have paid',
    exactlyTrue,
    false,
    [['answer_lost', 'system', 'leave_faction/']],
  ],
  ['it may be a yes', notRefused, true, []],
])('an answer without a field: %s', async (_what, rule, success, told) => {
  notify.mockClear();
  const done = act(null, 'leave_faction/', { success: ['txn', rule] });
  replies.at(-1)!({ state: 'answered', answer: {} });
  expect((await done)?.success).toBe(success);
  expect(notify.mock.calls).toEqual(told);
});
