import { accountOf, nameFor } from './accounts';
import { linkTo, port } from './port';
import { startServer } from './server';

const email = 'olivia@example.com';

startServer(port).then(
  () =>
    console.info(`
  The application:  http://localhost:${port}
  Log in with:      ${email}
  Password:         password
  A shared job:     ${linkTo(`job/${nameFor(accountOf(email), 'job-111')}`)}
  A shared list:    ${linkTo(`to-do-list/${nameFor(accountOf(email), 'list-1')}`)}
`),
  (failure: NodeJS.ErrnoException) => {
    const taken = `Port ${port} is taken. Choose another one: PORT=${port + 1} npm start`;
    console.error(failure.code === 'EADDRINUSE' ? taken : failure);
    process.exit(1);
  },
);
