import { spawnSync } from 'node:child_process';
import { appendFileSync, readFileSync } from 'node:fs';
import { writeServiceWorker } from './write-service-worker';

const ng = ['node_modules/@angular/cli/bin/ng.js', 'build', ...process.argv.slice(2)];
// The builder's own switch for joining the many small files that a start would wait for one by one.
const env = { ...process.env, NG_BUILD_OPTIMIZE_CHUNKS: '1' };
const { status } = spawnSync(process.execPath, ng, { env, stdio: 'inherit' });
if (status !== 0) process.exit(status ?? 1);
// The builder lists the licences of scripts only.
for (const name of ['@fontsource/mrs-saint-delafield', '@fontsource/neuton', 'ionicons']) {
  const licence = readFileSync(`node_modules/${name}/LICENSE`, 'utf8');
  appendFileSync('dist/3rdpartylicenses.txt', `\nPackage: ${name}\n\n${licence}\n${'-'.repeat(80)}\n`);
}
writeServiceWorker('dist');
