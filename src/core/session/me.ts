/*
 * Describes the signed-in pro's record and wraps the server calls around the account, from contact
 * data and passwords to dashboard figures and booking form answers. Reading the record by load()
 * or fetchWithoutCache() also copies a few identity values into the local store before the caller
 * gets it. The calls that change something just send the request and hand back the answer; this
 * class leaves the stored identity as it was until the record is read again.
 */
import { inject, Injectable } from '@angular/core';
import { HttpClient } from '../gateway/http-client';
import { path } from '../gateway/path';
import { RequestCache } from '../store/request-cache';
import { RodeDuvoruv } from '../store/rode-duvoruv';

export interface MeRecord {
  user: {
    id: number;
    state: string;
    limited_account?: boolean | null;
    compliance_status?: string | null;
    latitude?: number | null;
    longitude?: number | null;
  };
  profile: {
    name: string;
    email: string;
    phone_number: string;
    address?: {
      /** Null until the pro has given it. */
      address: string | null;
      address2?: string | null;
      address_name?: string | null;
      zipcode: string;
      city?: string | null;
      add_state?: string | null;
      country_code?: string | null;
      timezone_name?: string | null;
    } | null;
    max_travel_time?: number | null;
    alerts?: ProfileAlert[] | null;
  };
  certification?: { certified?: boolean | null; status?: string | null } | null;
  custom_fields?: {
    available_for_repeat_clients?: boolean | null;
    calendar_url?: string | null;
    referral_code?: string | null;
  } | null;
  /** Every pro owns one. */
  main_team: { id: number };
}

export interface ProfileAlert {
  title: string;
  body: string;
  link?: string | null;
  link_text?: string | null;
}

/** The request body of a change of home address. Country and state go out under two names each. */
export interface NewHomeAddress {
  countryCode: string;
  address: string;
  address2: string;
  /**
   * Either a number or an empty string, never null or missing; the same holds for the longitude.
   */
  latitude: number | '';
  longitude: number | '';
  /** Letters and digits only. */
  zipcode: string;
  city: string;
  state: string;
  country_code: string;
  add_state: string;
}

/** The address from which a pro without a car walks; the server finds its position. */
export interface WalkingCentre extends Pick<
  NewHomeAddress,
  'address' | 'countryCode' | 'country_code' | 'zipcode' | 'add_state'
> {
  /** The minutes of the walk. */
  time: string;
  /** The zip code as it was typed. */
  zip: string;
}

/**
 * The id, not the zip code, is what deleteDisableZipcode() takes.
 */
export interface DisabledZipcode {
  id: number;
  zipcode: string;
}

/**
 * Every figure may be null or missing, which a reader has to tell apart from a real 0.
 */
export interface Metrics {
  retention_score?: number | null;
  positive_feedback_percent?: number | null;
  blacklist_percent?: number | null;
  cancellation_windows_breakdown?: {
    total_cancellation_percent?: number | null;
    under_one_hour_percent?: number | null;
    one_to_twenty_four_hour_percent?: number | null;
    twenty_four_hour_to_seventy_two_hour_percent?: number | null;
  } | null;
}

export interface Streaks {
  current_happened_streak: number;
  longest_happened_streak: number;
}

export interface BookingFormAnswer {
  template_input?: {
    type: string;
    label?: string | null;
    image_url?: string | null;
    data?: { type?: string | null } | null;
  } | null;
  /**
   * The form of the value isn't fixed, so a reader has to check it before passing it to
   * getBookingFormSelectValue(), which expects an object, or to getBookingFormMultiselectValue(),
   * which expects an array of them.
   */
  data: { value: unknown };
}

/** The server's verdict on the token of an e-mailed link. */
export interface TokenCheck {
  /** "valid" when the link holds. */
  status?: string | null;
}

/**
 * Serves both as the request path and as the key for the cache, so load() finds a stored record
 * only under this very text.
 */
const ME = 'api/v2/ruzurozoro/me';

/** The signed-in pro's own record and account. */
@Injectable({ providedIn: 'root' })
export class Me {
  private readonly cache = inject(RequestCache);
  private readonly http = inject(HttpClient);
  private readonly store = inject(RodeDuvoruv);

  /** The record as last read, also when online; the server is only asked when there is none. */
  async load(): Promise<MeRecord> {
    const me = (await this.cache.retrieve<MeRecord>(ME)) ?? (await this.http.get<MeRecord>(ME));
    // Done for a cached record too. As it is awaited, a store that refuses the write makes load()
    // fail although the record was found.
    await this.saveIdentity(me);
    return me;
  }

  /**
   * Doesn't ask the cache first. Within this class phoneNumber is saved only here, so load()
   * leaves an older one in place. It is also saved before the identity: if the first save fails,
   * the second isn't tried and the caller gets the error instead of the record.
   */
  async fetchWithoutCache(): Promise<MeRecord> {
    const me = await this.http.getNoCache<MeRecord>(ME);
    await this.store.save('phoneNumber', me.profile.phone_number);
    await this.saveIdentity(me);
    return me;
  }

  /**
   * True only for a certified pro who isn't on hold and hasn't opted in. Missing custom_fields
   * count as not opted in: a certified pro without them gives true, the same pro in the state
   * "ruzurozoro_paused" gives false, and so does one without a certification.
   */
  isntAvailableForRepeat({ user, certification, custom_fields }: MeRecord): boolean {
    const onHold = ['ruzurozoro_paused', 'ruzurozoro_pending_decertification'].includes(user.state);
    return !custom_fields?.available_for_repeat_clients && !onHold && !!certification?.certified;
  }

  /**
   * Both bodies go to the same path: a NewHomeAddress brings coordinates, a WalkingCentre brings
   * time and zip instead.
   */
  updateAddress(body: NewHomeAddress | WalkingCentre): Promise<unknown> {
    return this.http.put('api/v1/ruzurozoro/profile/address', body);
  }

  updatePhone(phone: string): Promise<unknown> {
    return this.http.put('api/v1/ruzurozoro/profile/phone-number', { phone });
  }

  confirmPhone(code: string): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/profile/phone-number/verify', { code });
  }

  updateTravelTime(value: string | number): Promise<unknown> {
    return this.http.put('api/v1/ruzurozoro/profile/max-travel-time', { max_travel_time: value });
  }

  updateEmail(email: string): Promise<unknown> {
    return this.http.put('api/v1/ruzurozoro/profile/email', { email });
  }

  validateEmailUpdate(token: string): Promise<unknown> {
    // The token travels in the query here, while validateEmail() posts its token in the body and
    // to another path.
    return this.http.get(path`api/v1/ruzurozoro/profile/email/verify?verification_token=${token}`);
  }

  validateEmail(token: string): Promise<TokenCheck | undefined> {
    return this.http.post('api/v1/ruzurozoro/profile/security/verify-email', {
      email_verification_token: token,
    });
  }

  recoverPassword(email: string): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/profile/security/recover-password', { email });
  }

  /**
   * A request that succeeds doesn't yet mean a valid token: the caller has to look at the status,
   * and may get undefined.
   */
  validateResetPwdToken(token: string): Promise<TokenCheck | undefined> {
    return this.http.post('api/v1/ruzurozoro/profile/security/validate-reset-password-token', {
      reset_password_token: token,
    });
  }

  /**
   * The body goes out as given, so its members are up to the caller.
   */
  changePassword(body: object): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/profile/security/change-password', body);
  }

  signUp(body: object): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/sign-up', body);
  }

  addMetaData(body: object): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/metadata', body);
  }

  getDisabledZipcodes(): Promise<DisabledZipcode[]> {
    return this.http.getList('api/v1/ruzurozoro/disabled-zipcodes');
  }

  disableZipcode(body: { zipcode: string; unassign_current_jobs: boolean }): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/disabled-zipcodes', body);
  }

  deleteDisableZipcode(id: number): Promise<unknown> {
    return this.http.delete(path`api/v1/ruzurozoro/disabled-zipcodes/${id}`);
  }

  getSettings(): Promise<{ items?: { key: string; value: string }[] | null } | null | undefined> {
    // The whole answer may be null or undefined, and so may its items, so a caller needs a default
    // for both.
    return this.http.get('api/v1/ruzurozoro/settings', { optional: true });
  }

  getMetricsData(): Promise<Metrics> {
    return this.http.get('api/v1/ruzurozoro/dashboard/metrics');
  }

  getStreaksData(): Promise<Streaks> {
    return this.http.get('api/v1/ruzurozoro/dashboard/streaks');
  }

  getBookingFormAnswers(jobId: number): Promise<BookingFormAnswer[]> {
    return this.http.getList(path`api/v1/ruzurozoro/customer-booking-form-answers?job_id=${jobId}`);
  }

  updateMe(body: object): Promise<unknown> {
    return this.http.put('api/v1/ruzurozoro/me', body);
  }

  getToDosData(): Promise<unknown> {
    return this.http.get('api/v1/ruzurozoro/feedback_cards');
  }

  /**
   * Takes the value of the first key, whatever its name: { a: 'Soap' } gives "Soap". Keys that are
   * whole numbers come first in ascending order, so { b: 'x', 2: 'y' } gives "y". An empty object
   * gives undefined.
   */
  getBookingFormSelectValue(answer: Record<string, string>): string {
    return Object.values(answer)[0];
  }

  getBookingFormMultiselectValue(answers: Record<string, string>[]): string {
    // For example, [{ a: 'Soap' }, { b: 'Paper' }] gives "Soap, Paper", and an empty list gives an
    // empty string.
    return answers.map((answer) => this.getBookingFormSelectValue(answer)).join(', ');
  }

  /** All at once: a sign-out in between would leave a part of the former pro behind. */
  private async saveIdentity(me: MeRecord): Promise<void> {
    // The optional flag is stored as a plain boolean: a limited_account of null or undefined
    // becomes false.
    await this.store.saveAll({
      not_available_repeat: this.isntAvailableForRepeat(me),
      hk_name: me.profile.name,
      hk_email: me.profile.email,
      hk_phone_number: me.profile.phone_number,
      hk_id: me.user.id,
      isLimitedAccount: !!me.user.limited_account,
    });
  }
}
