// @vitest-environment jsdom
import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { openErrorService } from './error_service';

/** What reaches the service, each report as it was sent. */
const sent: { address: string; text: string }[] = [];

class Request {
  onreadystatechange = () => {};
  readyState = 0;
  status = 200;
  responseText = '{"err":0}';
  private address = '';
  open(_method: string, address: string) {
    this.address = address;
  }
  setRequestHeader() {}
  send(text: string) {
    sent.push({ address: this.address, text });
    this.readyState = 4;
    this.onreadystatechange();
  }
}

/** The paths of files, which reports hold too, hardly have it in them. */
const token = 'ya29q7x';

test('reports wait for the service, also while the phone is offline, then reach it without their secrets', async () => {
  vi.stubGlobal('XMLHttpRequest', Request);
  vi.useFakeTimers();
  openErrorService('https://errors.test', 'https://errors.test/reporter.js', 'key');
  const confirmed = vi.fn();
  const failure = new Error(`No answer to {"access_token":"${token}"}`);
  errorReporter?.error(
    `WindowOnError :: access_token=${token}`,
    { ErrorObj: failure, pass: token },
    confirmed,
  );
  const script = () => document.querySelector('script[src="https://errors.test/reporter.js"]');
  script()!.dispatchEvent(new Event('error'));
  expect(script()).toBeNull();
  vi.advanceTimersByTime(60_000);
  vi.useRealTimers();

  // biome-ignore lint/security/noGlobalEval: the script tag would do the same
  globalThis.eval(readFileSync('node_modules/rollbar/dist/rollbar.min.js', 'utf8'));
  script()!.dispatchEvent(new Event('load'));
  errorReporter?.warning('Network :: slow');
  await vi.waitFor(() => expect(sent).toHaveLength(2));
  const [{ address, text } = { address: '', text: '' }] = sent;
  expect(address).toMatch(/^https:\/\/errors\.test.*\/api\/1\/item\/$/);
  expect(text).toContain('"WindowOnError :: access_token=***"');
  expect(text).toContain('No answer to');
  expect(text).not.toContain(token);
  expect(confirmed).toHaveBeenCalled();
});
