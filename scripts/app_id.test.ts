/*
 * Pins down what `mistakeInId` answers: undefined for a sound id, otherwise a text naming the
 * broken rule.
 */
import { expect, test } from 'vitest';
import { mistakeInId } from './app_id';

test.each([
  ['com.acme.newgame', undefined],
  ['game', expect.stringContaining('words with dots between')],
  ['com.acme.new', expect.stringContaining('"new"')],
])('the id %s is right but for %j', (id, mistake) => {
  expect(mistakeInId(id)).toEqual(mistake);
});
