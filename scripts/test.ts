/*
 * Runs the checks one after another, going on after a failure, and adds up their results for a
 * last line and the exit code. Checks with a report count by its tests, the others as one each.
 */
import { spawnSync } from 'node:child_process';
import { readFileSync, rmSync } from 'node:fs';
import { browserPath } from './browser';

/** Every check of `npm test`; those that are test runs name the report to count from. */
const CHECKS: { name: string; command: string; report?: string }[] = [
  { name: 'Format', command: 'prettier --check --log-level warn .' },
  { name: 'Lint', command: 'eslint .' },
  { name: 'Unused files and packages', command: 'knip && knip --config knip.app.jsonc' },
  { name: 'Types', command: 'tsc -p tsconfig.node.json --noEmit && tsc -p tsconfig.spec.json --noEmit' },
  { name: 'Unit tests', command: 'ng test', report: 'test-results/unit.json' },
  { name: 'Build', command: 'npm run build' },
  { name: 'End-to-end tests', command: 'npm run e2e', report: 'test-results/e2e.json' },
];

// Set before the loop, because a command gets the environment as it is when it starts.
process.env['CHROME_BIN'] = browserPath();
// An old report would otherwise be counted when a run breaks off before writing its own.
rmSync('test-results', { recursive: true, force: true });

let passed = 0;
let failed = 0;
for (const { name, command, report } of CHECKS) {
  console.info(`\n── ${name}`);
  const ok = spawnSync(command, { shell: true, stdio: ['ignore', 'inherit', 'inherit'] }).status === 0;
  // A failed check without a report counts as 0 and 0 here; the sum below makes it one failure.
  const tests = report ? count(report) : { passed: ok ? 1 : 0, failed: 0 };
  passed += tests.passed;
  // A run that broke off has failed even when no single test has.
  failed += tests.failed || (ok ? 0 : 1);
}
console.info(`\n${passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);

function count(report: string): { passed: number; failed: number } {
  try {
    const { numPassedTests, numFailedTests } = JSON.parse(readFileSync(report, 'utf8'));
    return { passed: numPassedTests, failed: numFailedTests };
  } catch {
    // A missing or unreadable report.
    return { passed: 0, failed: 0 };
  }
}
