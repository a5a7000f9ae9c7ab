import type { Reporter } from 'vitest/node';

/** Names each test that passed only at its second try: it depends on luck, and is to be mended. */
export const secondTries: Reporter = {
  onTestRunEnd(modules) {
    for (const test of modules.flatMap(({ children }) => [...children.allTests('passed')])) {
      if (!test.diagnostic()?.flaky) continue;
      console.warn(`Needed a second try: ${test.module.relativeModuleId} > ${test.fullName}`);
      for (const { message } of test.result().errors ?? []) console.warn(`  ${message.split('\n')[0]}`);
    }
  },
};
