import { expect, test, vi } from 'vitest';
import { AppConfig } from '../../src/app/config/app_config';
import { findNewerRelease } from './newer_release';

const app = { ...AppConfig, version: '3.18.0.0' };

test.each([
  ['{"current":"3.18.0.6"}', '3.18.0.6'],
  ['{"current":"3.17.0.5"}', undefined],
  ['{}', undefined],
  ['<html>', "didn't tell"],
])('to an app 3.18.0.0 the server answers %s', async (answer, told) => {
  vi.stubGlobal('fetch', async () => new Response(answer));
  const found = await findNewerRelease('https://game.test/', app);
  expect(found).toEqual(told && expect.stringContaining(told));
});
