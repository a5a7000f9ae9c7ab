/*
 * Finds the path of a Chromium by trying the environment, the search path and Playwright's own
 * download in turn, and installs one if all three fail. The finders return undefined to pass the
 * search on, and `install` asks two of them again afterwards.
 */
import { execFileSync } from 'node:child_process';
import { accessSync, constants, existsSync, readFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium } from 'playwright-core';

/** The first has no windows of its own to draw, which halves what each test costs. */
const NAMES = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
];

/** The Chromium to run the application in; one is installed when the machine has none. */
export function browserPath(): string {
  // With `||` an empty `CHROME_BIN` counts as unset. A path given there is used without a check.
  return process.env['CHROME_BIN'] || onPath() || downloaded() || install();
}

function onPath(): string | undefined {
  const folders = (process.env['PATH'] ?? '').split(delimiter);
  // Names come before folders: a headless shell in the last folder wins over a `chromium` in the
  // first.
  return NAMES.flatMap((name) => folders.map((folder) => join(folder, name))).find(isExecutable);
}

function isExecutable(file: string): boolean {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

function downloaded(): string | undefined {
  const path = chromium.executablePath();
  return existsSync(path) ? path : undefined;
}

function install(): string {
  const debian =
    existsSync('/etc/os-release') && /^ID=debian$/m.test(readFileSync('/etc/os-release', 'utf8'));
  // Packages need root. The pattern matches the whole line, so a system with only `ID_LIKE=debian`
  // takes the other way, as does one without `getuid`, such as Windows.
  if (debian && process.getuid?.() === 0) {
    run('apt-get', 'update');
    run('apt-get', 'install', '-y', '--no-install-recommends', 'chromium-headless-shell');
  } else {
    run('npx', 'playwright-core', 'install', 'chromium');
  }
  const path = onPath() ?? downloaded();
  if (!path) throw new Error('No Chromium could be installed. Set CHROME_BIN to the path of one.');
  return path;
}

/**
 * Throws when the command fails, which ends `install` before it searches again.
 */
function run(command: string, ...options: string[]): void {
  execFileSync(command, options, {
    stdio: 'inherit',
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  });
}
