import { spawn } from 'node:child_process';

/** The development server with live reload, and the local server that it passes requests on to. */
const processes = ['tsx watch --clear-screen=false local-server/main.ts', 'ng serve'].map((line) => {
  const [command, ...options] = line.split(' ');
  return spawn(command, options, { stdio: 'inherit' });
});
for (const child of processes) {
  child.on('exit', () => processes.forEach((other) => other.kill()));
}
