// Installs the packages that are missing. Plain JavaScript without packages: it runs first on a new clone.
import { execSync } from 'node:child_process';
import { readFileSync } from 'node:fs';

function versions(file) {
  try {
    return JSON.parse(readFileSync(file, 'utf8')).packages;
  } catch {
    return {};
  }
}

const installed = versions('node_modules/.package-lock.json');
const missing = Object.entries(versions('package-lock.json')).some(
  ([name, { optional, version }]) => name && !optional && installed[name]?.version !== version,
);
if (missing) execSync('npm ci --no-audit --no-fund', { stdio: 'inherit' });
