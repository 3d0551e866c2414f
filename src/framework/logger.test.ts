/*
 * Checks what reaches the error reporter and the console before and after monitoring is switched
 * on.
 */
import { expect, test, vi } from 'vitest';
import { createFramework } from './facade';

test('reports carry the version and no secret; the console speaks only when watched', () => {
  const errorReporter = { error: vi.fn(), warning: vi.fn(), info: vi.fn() };
  vi.stubGlobal('errorReporter', errorReporter);
  // Keeps the console silent and holds on to the spies, so that the test can check for silence
  // later.
  const lines = (['log', 'info', 'error'] as const).map((name) => vi.spyOn(console, name).mockReturnValue());
  const framework = createFramework();
  framework.setConfig('version', '3.17.0.0');
  const detail = { data: { access_token: 'S3CRET' } };

  framework.log(detail);
  framework.err('Auth :: failed with {"token":"S3CRET"}', detail);
  framework.warn('five', 5);
  framework.info('nothing');
  const version = '3.17.0.0';
  expect(errorReporter.error.mock.calls).toEqual([
    ['Auth :: failed with {"token":"***"}', { data: { access_token: '***' }, version }],
  ]);
  // A bare value can't be spread into the record, so it arrives under `detail`.
  expect(errorReporter.warning).toHaveBeenCalledWith('five', { detail: 5, version });
  expect(errorReporter.info).toHaveBeenCalledWith('nothing', { version });
  // The reports above went out all the same: monitoring governs the console, not the reporter.
  for (const line of lines) expect(line).not.toHaveBeenCalled();

  framework.activeMonitor();
  framework.log(detail);
  expect(console.log).toHaveBeenCalledWith('{"data":{"access_token":"***"}}');
});
