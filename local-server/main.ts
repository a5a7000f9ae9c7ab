import { startServer } from './server';

const port = Number(process.env['PORT'] ?? 8100);

startServer(port).then(
  () =>
    console.info(`
  The application:  http://localhost:${port}
  Log in with:      olivia@example.com
  Password:         password
`),
  (failure: NodeJS.ErrnoException) => {
    const taken = `Port ${port} is taken. Choose another one: PORT=${port + 1} npm start`;
    console.error(failure.code === 'EADDRINUSE' ? taken : failure);
    process.exit(1);
  },
);
