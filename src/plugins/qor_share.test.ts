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
  ['the share sheet', { shareSheet: { share: works } }, { url }, []],
  ['a share sheet that fails', { shareSheet: { share: fails } }, { url }, ['err']],
  ['the clipboard', { clipboard: { copy: works } }, { url }, ['alert']],
  ['a clipboard that refuses', { clipboard: { copy: fails } }, { url }, ['prompt']],
  ['no clipboard', {}, { url }, ['prompt']],
  ['nothing to share', { clipboard: { copy: works } }, { message: 'Hello' }, []],
])('with %s', async (_name, services, options, heard) => {
  Object.assign(phone, { shareSheet: undefined, clipboard: undefined, ...services });
  const bed = testBed();
  const tells = { alert: vi.fn(), prompt: vi.fn(), err: bed.err };
  Object.assign(globalThis, tells);
  const share = new QorShare();
  share.init(bed.framework);
  await share.share(options);
  expect(Object.entries(tells).flatMap(([way, told]) => told.mock.calls.map(() => way))).toEqual(heard);
});
