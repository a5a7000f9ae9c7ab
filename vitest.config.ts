import { defineConfig } from 'vitest/config';

// Newer versions of Node have a `localStorage` of their own, which would take the place of the page's.
const withoutStorage = '--no-experimental-webstorage';

/** For the unit tests; the end-to-end tests have their own. */
export default defineConfig({
  test: { execArgv: process.allowedNodeEnvironmentFlags.has(withoutStorage) ? [withoutStorage] : [] },
});
