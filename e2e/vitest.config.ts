import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';
import { secondTries } from './second-tries';

// One day for the server and the browser alike: a working Wednesday, so that no test depends on when it runs.
process.env['NOW'] ??= '2026-05-13T09:00:00-04:00';
process.env['TZ'] = 'America/New_York';

export default defineConfig({
  resolve: { alias: { '@': fileURLToPath(new URL('../src', import.meta.url)) } },
  test: {
    dir: 'e2e',
    include: ['**/*.spec.ts'],
    globalSetup: 'e2e/global-setup.ts',
    maxWorkers: 4,
    maxConcurrency: 3,
    // Each step of a test has 40 s; this only ends what hangs, also on a busy machine.
    testTimeout: 300_000,
    hookTimeout: 60_000,
    retry: process.env['CI'] ? 1 : 0,
    expect: { poll: { timeout: 40_000 } },
    reporters: ['default', ['json', { outputFile: 'test-results/e2e.json' }], secondTries],
  },
});
