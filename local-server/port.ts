import { once } from 'node:events';
import { createServer } from 'node:http';

export const port = Number(process.env['PORT'] ?? 8100);
// Anybody who reaches the server can read every account, so other devices have to be let in on purpose.
export const host = () => process.env['HOST'] || '127.0.0.1';
// By plain http, browsers refuse other devices the position, copying, and what photo uploads are signed with.
export const isSecure = () => !!process.env['HOST'];

/** Where to open the application: from here, unless the development server has it. */
export const address = process.env['APPLICATION'] ?? `${isSecure() ? 'https' : 'http'}://localhost:${port}`;

/** The URL of a route of the application, for links that are printed. */
export const linkTo = (route: string) => `${address}/#/${route}`;

/** Ends the program when the port is another's. */
export async function checkPort(): Promise<void> {
  const server = createServer().listen(port, host());
  try {
    await once(server, 'listening');
  } catch (failure) {
    if ((failure as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw failure;
    console.error(`Port ${port} is taken. Choose another one, for example PORT=${port + 1}.`);
    process.exit(1);
  }
  server.close();
  await once(server, 'close');
}
