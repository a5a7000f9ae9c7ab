// Installs the packages that are missing. Plain JavaScript without packages: it runs first on a new clone.
import { spawnSync } from 'node:child_process';
import { readFileSync } from 'node:fs';

const read = (file) => JSON.parse(readFileSync(file, 'utf8'));

function versions(file) {
  try {
    return read(file).packages;
  } catch {
    return {};
  }
}

/** Takes ranges such as "^20.19.0 || >=24.0.0". */
function isSupported(range) {
  const [, sign, ...lowest] = /^(\^|>=)(\d+)\.(\d+)/.exec(range);
  const [major, minor] = process.versions.node.split('.').map(Number);
  const next = major - lowest[0];
  return next === 0 ? minor >= lowest[1] : next > 0 && sign === '>=';
}

const { node } = read('package.json').engines;
if (!node.split(' || ').some(isSupported)) {
  console.error(`This is Node ${process.versions.node}, but the packages need ${node}.`);
  process.exit(1);
}

const installed = versions('node_modules/.package-lock.json');
const missing = Object.entries(versions('package-lock.json')).some(
  ([name, { optional, version }]) => name && !optional && installed[name]?.version !== version,
);
if (missing) {
  // npm's own pauses between tries would take minutes without a connection.
  const command = 'npm ci --no-audit --no-fund --loglevel=error --fetch-retry-mintimeout=1000';
  const { status } = spawnSync(command, { shell: true, stdio: 'inherit' });
  if (status !== 0) {
    console.error('\nThe packages could not be installed; npm tells above why.');
    process.exit(1);
  }
}
