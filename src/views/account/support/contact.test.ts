/*
 * Checks the subject line, the mail link and the test for missing ticket fields.
 */
import { expect, test } from 'vitest';
import { contactSubject, mailAddress, missingFields } from './contact';

const player = { facebook: false, version: '3.17.0.0', user_id: 12, lvl: 28 };

test('the subject tells the team who writes, and from what', () => {
  const device = { version: '14', model: 'Pixel 8' };
  expect(contactSubject({ ...player, platform: 'Android', device })).toBe(
    'Bug_pAndroid_nTp_v3.17.0.0_14_u12_l28_dPixel 8',
  );
  // Without a device both of its parts drop out, and no empty places are left between the
  // underscores.
  expect(contactSubject({ ...player, platform: 'web', facebook: true })).toBe(
    'Bug_pweb_nFb_v3.17.0.0_u12_l28',
  );
});

test('a message reaches the mail app whole', () => {
  // Each of the signs %, &, # and ? has a meaning in a link, so the body survives only if it was
  // encoded.
  const address = new URL(mailAddress('help@morvaine.test', 'Bug', '50% lost & found #2?'));
  expect(address.pathname).toBe('help@morvaine.test');
  expect(address.searchParams.get('body')).toBe('50% lost & found #2?');
});

test.each([
  [{}, []],
  [{ name: ' ', message: '' }, ['name', 'message']],
  [{ email: 'rook' }, ['email']],
])('a ticket with %j lacks %j', (fields, missing) => {
  // The case's fields lie over a complete ticket. The empty category shows that it isn't required.
  const ticket = {
    name: 'Rook',
    email: 'rook@a.test',
    category: '',
    subject: 'Crate',
    message: 'Gone',
    ...fields,
  };
  expect(missingFields(ticket)).toEqual(missing);
});
