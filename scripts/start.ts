import { checkPort } from '../local-server/port';

// The port comes first, since the build replaces the files that a server on it may be serving.
await checkPort();
await import('./build');
await import('../local-server/main');
