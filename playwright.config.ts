import { defineConfig } from '@playwright/test';
import { browserOptions } from './scripts/browser';

export default defineConfig({
  testDir: 'tests',
  fullyParallel: true,
  // Each has a browser and a game server: more of them are no faster, and keep each other waiting.
  workers: '65%',
  // A busy machine is no fault of the game's.
  timeout: 60_000,
  // Nor is a browser that falls over as it starts.
  retries: process.env.CI ? 1 : 0,
  expect: { timeout: 15_000 },
  reporter: process.env.CI ? 'dot' : 'list',
  use: {
    // What a tap waits for: a control that is covered or missing is named soon, with its line.
    actionTimeout: 10_000,
    launchOptions: await browserOptions(),
    viewport: { width: 320, height: 568 },
    screenshot: 'only-on-failure',
  },
});
