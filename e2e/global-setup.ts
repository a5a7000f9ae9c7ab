import { existsSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import type { TestProject } from 'vitest/node';
import { shift } from '../local-server/clock';
import { startServer } from '../local-server/server';
import { browserPath } from '../scripts/browser';

declare module 'vitest' {
  interface ProvidedContext {
    address: string;
    /** How far the server's clock is ahead, for the pages to go by the same one. */
    shift: number;
    browser: string;
  }
}

export default async function setup({ provide }: TestProject) {
  if (!existsSync('dist/index.html')) throw new Error('Build the application first: npm run build');
  // Exported for `npm start`, it would make this server speak https, too.
  delete process.env['HOST'];
  const server = await startServer(0);
  provide('address', `http://localhost:${(server.address() as AddressInfo).port}`);
  provide('shift', shift);
  provide('browser', browserPath());
  return () => {
    server.closeAllConnections();
    server.close();
  };
}
