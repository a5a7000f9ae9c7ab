import { existsSync, readdirSync, rmSync } from 'node:fs';
import { join } from 'node:path';

/** Run by `npx cap sync` and `copy`: takes the service worker and its pack, which only browsers use, out of the phone projects. */
const folders = ['android/app/src/main/assets/public', 'ios/App/App/public'];
for (const folder of folders.filter(existsSync)) {
  for (const name of readdirSync(folder)) {
    if (/^(service-worker\.js|pack-.*\.json)$/.test(name)) rmSync(join(folder, name));
  }
}
