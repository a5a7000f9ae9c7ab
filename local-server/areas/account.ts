/*
 * Answers log-in, sign-up, and changes of password, e-mail address and phone number. Links and
 * tokens are names from `nameFor`, and each handler accepts just the purpose it expects, so a
 * password link cannot serve as an access token. A new phone number or address takes two requests:
 * the first parks it in `newPhone` or `newEmail`, the second moves it into the profile.
 */
import type { TokenAnswer } from '@/core/session/auth';
import type { MeRecord } from '@/core/session/me';
import {
  accountOf,
  createAccount,
  hasAccount,
  namedAccount,
  nameFor,
  notify,
  type Account,
} from '../accounts';
import type { Data } from '../data';
import { linkTo } from '../port';
import { get, notFound, post, put, Refusal } from '../router';

interface TokenRequest {
  grant_type: string;
  username?: string;
  password?: string;
  auth_token?: string;
}

interface SignUp {
  first_name: string;
  last_name: string;
  email: string;
  password: string;
  email_validation_token?: string;
}

const bearer = (access_token: string): TokenAnswer => ({ access_token, token_type: 'Bearer' });

/** Signing in and up, the pro's own record, and the steps to being bookable. */
export const account = [
  post<TokenRequest>('api/v1/token', ({ body }): TokenAnswer => {
    // This token serves before there is an account. It has no purpose part, so `signedIn` would
    // refuse it with 401.
    if (body.grant_type === 'client_credentials') return bearer('sign-up');
    // With an `auth_token`, user name and password are not looked at, even if the token turns out
    // to be invalid.
    const found = body.auth_token ? namedAccount(body.auth_token, 'log-in') : byPassword(body);
    if (!found) throw new Refusal(401, { error: 'invalid_grant' });
    return bearer(nameFor(found, 'token'));
  }),

  post<SignUp>('api/v1/ruzurozoro/sign-up', ({ body }) => {
    // `createAccount` replaces whatever is stored under the address, so this check keeps an
    // existing account's data. An address also counts as taken once somebody has tried to log in
    // with it, because `byPassword` creates its account.
    if (hasAccount(body.email)) {
      throw new Refusal(400, { code: 400, message: 'Validation failed: Email has already been taken' });
    }
    const account = createAccount(body.email, body.password, 'new');
    account.me.profile.name = `${body.first_name} ${body.last_name}`;
    if (body.email_validation_token) account.steps.email_validation.state = 'complete';
    else sendVerificationLink(account);
  }),
  post<Data['metadata'][number]>('api/v1/ruzurozoro/metadata', ({ account, body }) => {
    account.metadata.push(body);
  }),

  get('api/v2/ruzurozoro/me', ({ account }): MeRecord => account.me),

  put<{ phone: string }>('api/v1/ruzurozoro/profile/phone-number', ({ account, body }) => {
    account.newPhone = body.phone;
    notify(account, 'Any code but 0000 confirms your phone number.');
  }),
  post<{ code: string }>('api/v1/ruzurozoro/profile/phone-number/verify', ({ account, body }) =>
    confirmPhone(account, body.code),
  ),
  put<{ email: string }>('api/v1/ruzurozoro/profile/email', ({ account, body }) => {
    account.newEmail = body.email;
    notify(account, `Confirm your new address at ${linkTo('email/update')}/${nameFor(account, 'email')}`);
  }),
  get('api/v1/ruzurozoro/profile/email/verify', ({ query }) => {
    // The token tells whose address this is, so the link also works in a browser that is not
    // logged in as the pro.
    const { me, newEmail } = emailOwner(query['verification_token']);
    // Only the profile changes. `account.email`, by which log-in and tokens find the account,
    // stays as it was.
    me.profile.email = newEmail ?? me.profile.email;
  }),
  post('api/v1/ruzurozoro/profile/email/resend-verification', ({ account }) => {
    const step = account.steps.email_validation;
    // A completed step stays complete. Otherwise its count of reads starts again at 0, which puts
    // off the moment when `readStep` completes it.
    if (step.state !== 'complete') Object.assign(step, { state: 'pending', reads: 0 });
    sendVerificationLink(account);
  }),
  post<{ email_verification_token: string }>(
    'api/v1/ruzurozoro/profile/security/verify-email',
    ({ body }) => {
      emailOwner(body.email_verification_token).steps.email_validation.state = 'complete';
      return { status: 'valid' };
    },
  ),

  post<{ email: string }>('api/v1/ruzurozoro/profile/security/recover-password', ({ body }) => {
    // Every e-mail address can log in here, so one has to be set aside as having no account.
    if (body.email.startsWith('unknown')) throw notFound();
    const account = accountOf(body.email);
    notify(account, `Choose a new password at ${linkTo('password-update')}/${nameFor(account, 'password')}`);
  }),
  post<{ reset_password_token: string }>(
    'api/v1/ruzurozoro/profile/security/validate-reset-password-token',
    ({ body }) => ({ status: namedAccount(body.reset_password_token, 'password') ? 'valid' : 'invalid' }),
  ),
  post<{ reset_password_token: string; password: string }>(
    'api/v1/ruzurozoro/profile/security/change-password',
    ({ body }) => {
      // Looked up again here, since the validation request before it leaves nothing behind on the
      // server.
      const account = namedAccount(body.reset_password_token, 'password');
      if (!account) throw new Refusal(400, { message: 'The reset token is invalid!' });
      account.password = body.password;
    },
  ),
];

function sendVerificationLink(account: Account): void {
  notify(account, `Confirm your address at ${linkTo('email/verification')}/${nameFor(account, 'email')}`);
}

/**
 * An address with '@' gets its account on the first try, with the password 'password'; any other
 * password fails. Without '@' nothing is created.
 */
function byPassword({ username, password }: TokenRequest): Account | undefined {
  if (!username?.includes('@')) return undefined;
  const account = accountOf(username);
  return account.password === password ? account : undefined;
}

/** A code is good only once. */
export function confirmPhone(account: Account, code: string): void {
  // With a number parked, '1234' passes and '0000' fails. Without one, any code fails.
  if (!account.newPhone || !code || /^0+$/.test(code))
    throw new Refusal(400, { code: 400, message: 'The verification code is invalid.' });
  account.me.profile.phone_number = account.newPhone;
  // Clearing the parked number is what makes a second try with the same code fail.
  account.newPhone = undefined;
}

/**
 * Serves the links for a first address and for a changed one alike, as both are made with the
 * purpose 'email'.
 */
function emailOwner(token: string): Account {
  const account = namedAccount(token, 'email');
  if (!account) throw new Refusal(400, { code: 400, message: 'The verification token is invalid!' });
  return account;
}
