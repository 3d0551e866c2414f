import { expect, test } from 'vitest';
import type { AnswerTo } from '../../contract';
import { boostsSent, boostUsed } from './boosts';
import { sentGifts } from './sent_gifts';

test.each([
  ['the answer itself agrees', { txn: true }, [true, '']],
  ['its response refuses', { txn: true, response: { txn: false, msg: 'Too late.' } }, [false, 'Too late.']],
  ['the last ally has a reason', { txn: 'false', sent: { 5: 'One.', 6: 'Two.' } }, [false, 'Two.']],
  ['nothing is said', {}, [false, '']],
])('boosts: %s', (_case, answer, outcome) => {
  const { success, message } = boostsSent(answer);
  expect([success, message]).toEqual(outcome);
});

test.each([
  [{ txn: true }, true, ''],
  [{ txn: false, msg: 'Used up' }, false, 'Used up'],
  [{ result: 'true', value: 'Go!' }, true, 'Go!'],
  [{ result: false, value: 'Others were quicker' }, false, 'Others were quicker'],
])('using a boost, answered with %j', (answer, success, message) => {
  expect(boostUsed(answer)).toMatchObject({ success, message });
});

test('gifts that went back are read from a list and from a record, and tell the failed ones apart', () => {
  const read = (gifts: AnswerTo<'send_all_gifts'>['gifts']) =>
    sentGifts({ gifts }).map(({ u_id, failed }) => [u_id, failed]);
  expect(read(undefined)).toEqual([]);
  expect(read([{ user_id: 7, gift_name: 'Crowbar' }])).toEqual([['7', false]]);
  expect(read({ 12: { error: 'Too many' }, 5: { msg: 'Sent to' } })).toEqual([
    ['5', false],
    ['12', true],
  ]);
});
