import type { IdentityCheck } from '@/api/identification-check';
import type { TokenAnswer } from '@/core/session/auth';
import type { CertificationItem, CertificationStep } from '@/core/session/certification';
import type { DisabledZipcode, MeRecord } from '@/core/session/me';
import {
  accountOf,
  createAccount,
  hasAccount,
  namedAccount,
  nameFor,
  notify,
  type Account,
} from '../accounts';
import type { Data, StepState } from '../data';
import { get, notFound, post, put, Refusal, remove } from '../router';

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

interface HomeAddress {
  address: string;
  address2?: string;
  zipcode: string;
  country_code: string;
  latitude: number;
  longitude: number;
}

const bearer = (access_token: string): TokenAnswer => ({ access_token, token_type: 'Bearer' });

/** Signing in and up, the pro's own record, and the steps to being bookable. */
export const account = [
  post<TokenRequest>('api/v1/token', ({ body }): TokenAnswer => {
    if (body.grant_type === 'client_credentials') return bearer('sign-up');
    const found = body.auth_token ? namedAccount(body.auth_token, 'log-in') : byPassword(body);
    if (!found) throw new Refusal(401, { error: 'invalid_grant' });
    return bearer(nameFor(found, 'token'));
  }),

  post<SignUp>('api/v1/ruzurozoro/sign-up', ({ body }) => {
    if (hasAccount(body.email)) {
      throw new Refusal(400, { code: 400, message: 'Validation failed: Email has already been taken' });
    }
    const { me, steps } = createAccount(body.email, body.password, 'new');
    me.profile.name = `${body.first_name} ${body.last_name}`;
    if (body.email_validation_token) steps.email_validation.state = 'complete';
  }),
  post<Data['metadata'][number]>('api/v1/ruzurozoro/metadata', ({ account, body }) => {
    account.metadata.push(body);
  }),

  get('api/v2/ruzurozoro/me', ({ account }): MeRecord => account.me),
  put<HomeAddress>('api/v1/ruzurozoro/profile/address', ({ account, body }) => {
    const { latitude, longitude, ...address } = body;
    account.me.profile.address = address;
    Object.assign(account.me.user, { latitude, longitude });
  }),
  put<{ max_travel_time: number | string }>(
    'api/v1/ruzurozoro/profile/max-travel-time',
    ({ account, body }) => {
      account.me.profile.max_travel_time = Number(body.max_travel_time);
    },
  ),

  put<{ phone: string }>('api/v1/ruzurozoro/profile/phone-number', ({ account, body }) => {
    account.me.profile.phone_number = body.phone;
    notify(account, 'Any code but 0000 confirms your phone number.');
  }),
  post<{ code: string }>('api/v1/ruzurozoro/profile/phone-number/verify', ({ body }) => checkCode(body.code)),
  put<{ email: string }>('api/v1/ruzurozoro/profile/email', ({ account, body }) => {
    account.newEmail = body.email;
    notify(account, `Confirm your new address at /#/email/update/${nameFor(account, 'email')}`);
  }),
  get('api/v1/ruzurozoro/profile/email/verify', ({ query }) => {
    const { me, newEmail } = emailOwner(query['verification_token']);
    me.profile.email = newEmail ?? me.profile.email;
  }),
  post('api/v1/ruzurozoro/profile/email/resend-verification', ({ account }) => {
    notify(account, `Confirm your address at /#/email/verification/${nameFor(account, 'email')}`);
  }),
  post<{ email_verification_token: string }>(
    'api/v1/ruzurozoro/profile/security/verify-email',
    ({ body }) => {
      emailOwner(body.email_verification_token).steps.email_validation.state = 'complete';
      return { status: 'valid' };
    },
  ),

  post<{ email: string }>('api/v1/ruzurozoro/profile/security/recover-password', ({ body }) => {
    // Every address can log in here, so one has to be set aside as having no account.
    if (body.email.startsWith('unknown')) throw notFound();
    const account = accountOf(body.email);
    notify(account, `Choose a new password at /#/password-update/${nameFor(account, 'password')}`);
  }),
  post<{ reset_password_token: string }>(
    'api/v1/ruzurozoro/profile/security/validate-reset-password-token',
    ({ body }) => ({ status: namedAccount(body.reset_password_token, 'password') ? 'valid' : 'invalid' }),
  ),
  post<{ reset_password_token: string; password: string }>(
    'api/v1/ruzurozoro/profile/security/change-password',
    ({ body }) => {
      const account = namedAccount(body.reset_password_token, 'password');
      if (!account) throw new Refusal(400, { message: 'The reset token is invalid!' });
      account.password = body.password;
    },
  ),

  get('api/v1/ruzurozoro/disabled-zipcodes', ({ account }): DisabledZipcode[] => account.disabledZipcodes),
  post<{ zipcode: string }>('api/v1/ruzurozoro/disabled-zipcodes', ({ account, body }): DisabledZipcode => {
    const zipcode = { id: Date.now(), zipcode: body.zipcode };
    account.disabledZipcodes.push(zipcode);
    return zipcode;
  }),
  remove('api/v1/ruzurozoro/disabled-zipcodes/:id', ({ account, params }) => {
    account.disabledZipcodes = account.disabledZipcodes.filter(({ id }) => String(id) !== params['id']);
  }),

  get('api/v1/ruzurozoro/certifications', ({ account }): CertificationItem[] =>
    STEPS.map((step, index) => ({
      ruzurozoro_certification_type_id: index + 1,
      state: readStep(account.steps[step]),
    })),
  ),
  post<{ type: CertificationStep; data: { code?: string; max_travel_time?: number } }>(
    'api/v1/ruzurozoro/certifications',
    ({ account, body: { type, data } }) => {
      if (type === 'phone_verification') checkCode(data.code ?? '');
      if (type === 'max_drive_time') account.me.profile.max_travel_time = Number(data.max_travel_time);
      if (type === 'go_live') account.me.certification = { certified: true, status: 'certified' };
      account.steps[type] = { state: CHECKED_BY_PEOPLE.includes(type) ? 'pending' : 'complete', reads: 0 };
    },
  ),
  get('api/v1/ruzurozoro/certifications/background-check/resend-consent-form', ({ account }) => {
    notify(account, 'Please sign the consent form of the background check.');
  }),

  get('api/v1/ruzurozoro/identity-check', ({ account }): IdentityCheck => {
    const states: Record<string, string> = { complete: 'verified', pending: 'processing' };
    return {
      status: states[readStep(account.identity)] ?? 'needs_verification',
      redirect_url: `/local/identity/${nameFor(account, 'identity')}`,
      last_error_message: null,
    };
  }),
  get('local/identity/:name', ({ params }) => {
    const account = namedAccount(params['name'], 'identity');
    if (account) account.identity = { state: 'pending', reads: 0 };
    return 'Your identity is being checked. You can close this page.';
  }),
  post('api/v1/ruzurozoro/certifications/reapply', ({ account }) => {
    account.me.certification = { certified: false, status: 'under_review' };
  }),
];

/** In the order of the server's type ids. */
const STEPS: CertificationStep[] = [
  'email_validation',
  'background_check',
  'phone_verification',
  'walkthrough',
  'equipment_verification',
  'profile',
  'active_in_community',
  'max_drive_time',
  'bookable_times',
  'review_terms',
  'go_live',
];

const CHECKED_BY_PEOPLE: CertificationStep[] = ['background_check', 'equipment_verification'];

function byPassword({ username, password }: TokenRequest): Account | undefined {
  if (!username?.includes('@')) return undefined;
  const account = accountOf(username);
  return account.password === password ? account : undefined;
}

/** Nobody checks anything here: a pending step is complete when it is read for the second time. */
function readStep(step: StepState): string {
  if (step.state === 'pending' && ++step.reads === 2) step.state = 'complete';
  return step.state;
}

function checkCode(code: string): void {
  if (!code || /^0+$/.test(code))
    throw new Refusal(400, { code: 400, message: 'The verification code is invalid.' });
}

function emailOwner(token: string): Account {
  const account = namedAccount(token, 'email');
  if (!account) throw new Refusal(400, { code: 400, message: 'The verification token is invalid!' });
  return account;
}
