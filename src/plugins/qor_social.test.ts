import { expect, test, vi } from 'vitest';
import { phone } from '../phone';
import { QorSocial } from './qor_social';
import { testBed } from './service_test_bed';

vi.mock('../phone', () => ({ phone: {} }));

const cancelled = { errorMessage: 'User cancelled dialog' };

test.each([
  ['closed by the player', { showDialog: () => Promise.reject(cancelled) }, { resolved: false }, 0],
  ['answered', { showDialog: () => Promise.resolve('post') }, { resolved: 'post' }, 0],
  ['failing', { showDialog: () => Promise.reject('offline') }, { rejected: 'offline' }, 1],
  ['missing', undefined, { rejected: 'QorSocial :: FB SDK Not Found' }, 1],
])('a share dialog %s', async (_name, facebook, outcome, errors) => {
  Object.assign(phone, { facebook });
  const bed = testBed();
  const social = new QorSocial();
  social.init(bed.framework);
  const settled = await social.qPostFBRequest({ method: 'share' }).then(
    (resolved) => ({ resolved }),
    (rejected) => ({ rejected }),
  );
  expect(settled).toEqual(outcome);
  expect(bed.err).toHaveBeenCalledTimes(errors);
});
