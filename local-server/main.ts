/*
 * Makes sure the port is free, starts the server on it, then prints the address, the login and two
 * links to shared pages.
 */
import { accountOf, nameFor } from './accounts';
import { address, checkPort, linkTo, port } from './port';
import { startServer } from './server';

const email = 'olivia@example.com';

await checkPort();
await startServer(port);
console.info(`
  The application:  ${address}
  Log in with:      ${email}
  Password:         password
  A shared job:     ${linkTo(`job/${nameFor(accountOf(email), 'job-111')}`)}
  A shared list:    ${linkTo(`to-do-list/${nameFor(accountOf(email), 'list-1')}`)}
`);
