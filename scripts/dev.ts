import { spawn } from 'node:child_process';
import { checkPort } from '../local-server/port';

const APPLICATION = 'http://localhost:4200';

// With it the local server would speak https, but requests are passed on to it by http.
delete process.env['HOST'];

/** The development server with live reload, and the local server that it passes requests on to. */
await checkPort();
const processes = ['tsx watch --clear-screen=false local-server/main.ts', 'ng serve --port 4200'].map(
  (line) => {
    const [command, ...options] = line.split(' ');
    return spawn(command, options, { stdio: 'inherit', env: { ...process.env, APPLICATION } });
  },
);
for (const child of processes) {
  child.on('exit', () => processes.forEach((other) => other.kill()));
}
