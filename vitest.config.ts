import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['src/**/*.test.ts', 'sandbox/**/*.test.ts', 'scripts/**/*.test.ts'],
    setupFiles: 'scripts/page_timers.ts',
    // A busy machine is no fault of the game's.
    testTimeout: 30_000,
  },
});
