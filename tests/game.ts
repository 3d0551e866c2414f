import { test as base } from '@playwright/test';
import { type Sandbox, startSandbox } from '../sandbox';

/** Each test plays in a world of its own. */
export const test = base.extend<{ sandbox: Sandbox }>({
  // biome-ignore lint/correctness/noEmptyPattern: the runner reads the names a fixture asks for
  sandbox: async ({}, use, info) => {
    const sandbox = await startSandbox({ port: Number(process.env.PORT ?? 8100) + info.parallelIndex });
    await use(sandbox);
    await sandbox.close();
  },
  baseURL: async ({ sandbox }, use) => {
    await use(sandbox.url);
  },
});

export { expect } from '@playwright/test';
