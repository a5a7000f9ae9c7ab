import type { Data } from './data';
import { Refusal } from './router';
import { seed, type Variant } from './seed/seed';

/** One pro's own small database: nothing in it is shared with another account. */
export interface Account extends Data {
  email: string;
  password: string;
  /** The e-mails and text messages that were printed, oldest first. */
  printed: string[];
}

const accounts = new Map<string, Account>();

/** The account of an e-mail address, made from the seed when it is first asked for. */
export function accountOf(email: string): Account {
  return accounts.get(email.toLowerCase()) ?? createAccount(email, 'password');
}

export function createAccount(email: string, password: string, variant?: Variant): Account {
  const account = { ...seed(email, variant), email, password, printed: [] };
  accounts.set(email.toLowerCase(), account);
  return account;
}

export function hasAccount(email: string): boolean {
  return accounts.has(email.toLowerCase());
}

/**
 * Tokens and links contain their account's name, so that they still work after a restart of the server.
 */
export function nameFor({ email }: Account, purpose: string): string {
  return `${Buffer.from(email).toString('base64url')}.${purpose}`;
}

/** The account that a name from `nameFor` stands for, unless it was given for another purpose. */
export function namedAccount(name: string, purpose: string): Account | undefined {
  const named = readName(name);
  return named?.purpose === purpose ? named.account : undefined;
}

/** Account and purpose of a name from `nameFor`. */
export function readName(name: string): { account: Account; purpose: string } | undefined {
  const [address, purpose = ''] = name.split('.');
  const email = Buffer.from(address, 'base64url').toString();
  return email.includes('@') ? { account: accountOf(email), purpose } : undefined;
}

/** Whose request this is, by its `Authorization` header. */
export function signedIn(authorization = ''): Account {
  const [type, token] = authorization.split(' ');
  // A missing token must not look like a refused one: that would sign a link's holder out.
  if (!token || type === 'null' || token === 'null') throw new Refusal(403, { message: 'Please log in.' });
  const account = namedAccount(token, 'token');
  if (!account) throw new Refusal(401, { code: 401, message: 'The access token is invalid' });
  return account;
}

/** What the real server would send by e-mail or text message. */
export function notify(account: Account, text: string): void {
  account.printed.push(text);
  console.info(`To ${account.email}: ${text}`);
}
