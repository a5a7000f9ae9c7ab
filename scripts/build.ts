import { spawnSync } from 'node:child_process';
import { writeServiceWorker } from './write-service-worker';

const ng = ['node_modules/@angular/cli/bin/ng.js', 'build', ...process.argv.slice(2)];
// The builder's own switch for joining the many small files that a start would wait for one by one.
const env = { ...process.env, NG_BUILD_OPTIMIZE_CHUNKS: '1' };
const { status } = spawnSync(process.execPath, ng, { env, stdio: 'inherit' });
if (status !== 0) process.exit(status ?? 1);
writeServiceWorker('dist');
