import { expect, test, vi } from 'vitest';
import { phone } from '../phone';
import { QorShare } from './qor_share';
import { testBed } from './service_test_bed';

vi.mock('../phone', () => ({ phone: {} }));

const url = 'https://play.test/a';
const works = async () => {};
const fails = async () => {
  throw 'refused';
};

test.each([
  ['the share sheet', { shareSheet: { share: works } }, { url }, 0, 0],
  ['a share sheet that fails', { shareSheet: { share: fails } }, { url }, 0, 1],
  ['the clipboard', { clipboard: { copy: works } }, { url }, 1, 0],
  ['a clipboard that refuses', { clipboard: { copy: fails } }, { url }, 0, 1],
  ['nothing to share', { clipboard: { copy: works } }, { message: 'Hello' }, 0, 0],
])('with %s', async (_name, services, options, alerts, errors) => {
  Object.assign(phone, { shareSheet: undefined, ...services });
  globalThis.alert = vi.fn();
  const bed = testBed();
  const share = new QorShare();
  share.init(bed.framework);
  await share.share(options);
  expect(alert).toHaveBeenCalledTimes(alerts);
  expect(bed.err).toHaveBeenCalledTimes(errors);
});
