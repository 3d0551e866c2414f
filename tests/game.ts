import { type BrowserContext, test as base, type ConsoleMessage, expect } from '@playwright/test';
import { type Sandbox, startSandbox } from '../sandbox';

interface Game {
  sandbox: Sandbox;
  /**
   * Each error of the app fails its test, unless that provokes it: by `sandbox.fault(path, ...)`, or else it names a part
   * of the error's text.
   */
  provokes(error: string): void;
  provoked: string[];
  errors: string[];
}

/** The browser's own words for a broken line. What the app made of it counts. */
const BROKEN = /^WebSocket|^Failed to load resource: (net::|.*status of 500)|\/socket\.io\//;

const isError = (message: ConsoleMessage): boolean =>
  message.type() === 'error' && !BROKEN.test(message.text() + message.location().url);

/** Each test plays in a world of its own. */
export const test = base.extend<Game>({
  sandbox: async ({ provokes }, use) => {
    const sandbox = await startSandbox({ port: 0 });
    const fault: Sandbox['fault'] = (path, ...what) => {
      provokes(path);
      sandbox.fault(path, ...what);
    };
    await use({ ...sandbox, fault });
    await sandbox.close();
  },
  baseURL: async ({ sandbox }, use) => {
    await use(sandbox.url);
  },
  // biome-ignore lint/correctness/noEmptyPattern: the runner reads the names a fixture asks for
  provoked: async ({}, use) => use([]),
  provokes: async ({ provoked }, use) => use((error) => void provoked.push(error)),
  /** Those of every page, also of a second player's. */
  errors: [
    async ({ browser, provoked }, use) => {
      const errors: string[] = [];
      const listen = (context: BrowserContext) => {
        context.on('weberror', (failure) => errors.push(`${failure.error()} ${failure.error().stack}`));
        context.on('console', (message) => {
          if (isError(message)) errors.push(`${message.text()} (${message.location().url})`);
        });
      };
      browser.on('context', listen);
      await use(errors);
      browser.off('context', listen);
      expect(errors.filter((error) => !provoked.some((text) => error.includes(text)))).toEqual([]);
    },
    { auto: true },
  ],
});

export { expect } from '@playwright/test';
