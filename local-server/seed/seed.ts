import type { Data, StepState } from '../data';

/** What an account starts with, by the part of its address before "+" or "@". */
export type Variant =
  'new' | 'checkin' | 'paused' | 'pending' | 'inactive' | 'limited' | 'empty' | 'ready' | 'rich';

const VARIANTS = ['new', 'checkin', 'paused', 'pending', 'inactive', 'limited', 'empty', 'ready'] as const;

export function variantOf(email: string): Variant {
  const name = email.split(/[+@]/)[0].toLowerCase();
  return VARIANTS.find((variant) => variant === name) ?? 'rich';
}

export function seed(email: string, variant = variantOf(email)): Data {
  return { me: me(email, variant), steps: steps(variant), disabledZipcodes: [], metadata: [] };
}

const STANDING: Partial<Record<Variant, string>> = {
  paused: 'ruzurozoro_paused',
  pending: 'ruzurozoro_pending_decertification',
  inactive: 'inactive',
};

function me(email: string, variant: Variant): Data['me'] {
  const newcomer = variant === 'new';
  const live = !newcomer && variant !== 'ready';
  return {
    user: {
      id: idOf(email),
      state: STANDING[variant] ?? 'active',
      limited_account: variant === 'limited',
      compliance_status: null,
      latitude: 40.7357,
      longitude: -74.1724,
    },
    profile: {
      name: newcomer ? ' ' : 'Olivia Moreau',
      email,
      phone_number: newcomer ? '' : '+12015550142',
      address: newcomer
        ? { address: null, zipcode: '' }
        : { address: '214 Mulberry Street, Newark, NJ, USA', zipcode: '07102', country_code: 'US' },
      max_travel_time: newcomer ? undefined : 45,
      alerts: [],
    },
    certification: { certified: live, status: variant === 'inactive' ? 'inactive' : live ? 'certified' : '' },
    custom_fields: {
      available_for_repeat_clients: true,
      calendar_url: `webcal://localhost/calendar/${idOf(email)}.ics`,
      referral_code: 'OLIVIA10',
    },
    main_team: { id: 1 },
  };
}

/** The same address has the same id at every start, as stored sign-ins expect. */
function idOf(email: string): number {
  return [...email].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 900_000, 7) + 100_000;
}

function steps(variant: Variant): Data['steps'] {
  const step = (state: StepState['state']): StepState => ({ state, reads: 0 });
  const done = step(variant === 'new' ? '' : 'complete');
  return {
    email_validation: step(variant === 'new' ? 'pending' : 'complete'),
    background_check: { ...done },
    phone_verification: { ...done },
    walkthrough: { ...done },
    equipment_verification: { ...done },
    profile: { ...done },
    active_in_community: { ...done },
    max_drive_time: { ...done },
    bookable_times: { ...done },
    review_terms: { ...done },
    go_live: step(variant === 'new' || variant === 'ready' ? '' : 'complete'),
  };
}
