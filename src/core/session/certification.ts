import { inject, Injectable } from '@angular/core';
import { HttpClient } from '../gateway/http-client';
import { RequestCache } from '../store/request-cache';

/** The steps by the server's type id, which counts from 1. */
const SLUGS = [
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
] as const;

export type CertificationStep = (typeof SLUGS)[number];

export interface CertificationItem {
  ruzurozoro_certification_type_id: number;
  state: string;
}

export interface CertificationRecord {
  /** The server's state of each step; empty when it lists none. */
  steps: Record<CertificationStep, string>;
  /** The pro may work with clients of their own. */
  existing_clients: boolean;
  all_steps_except_go_live: boolean;
}

const CERTIFICATIONS = 'api/v1/ruzurozoro/certifications';

/** How far a new pro has come on the way to being bookable by marketplace clients. */
@Injectable({ providedIn: 'root' })
export class Certification {
  private readonly cache = inject(RequestCache);
  private readonly http = inject(HttpClient);

  /** The record as last read, also when online. */
  async getCertifications(): Promise<CertificationRecord> {
    const items =
      (await this.cache.retrieve<CertificationItem[]>(CERTIFICATIONS)) ??
      (await this.http.get<CertificationItem[]>(CERTIFICATIONS));
    return this.buildCertificationData(items);
  }

  async getCertificationsNoCache(): Promise<CertificationRecord> {
    return this.buildCertificationData(await this.http.getNoCache(CERTIFICATIONS));
  }

  finishStep(type: CertificationStep, data: object): Promise<unknown> {
    return this.http.post(CERTIFICATIONS, { type, data });
  }

  reapply(): Promise<{ eligible?: boolean | null } | undefined> {
    return this.http.post(`${CERTIFICATIONS}/reapply`, { terms: { allQuestionsAnswered: true } });
  }

  resendVerificationEmail(): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/profile/email/resend-verification', {});
  }

  /** Never from the offline copy, which would report an e-mail that nobody sent. */
  resendBackgroundCheckEmail(): Promise<unknown> {
    return this.http.getNoCache(`${CERTIFICATIONS}/background-check/resend-consent-form`);
  }

  /** Sample job opportunities for a pro who isn't live yet. */
  async getPreCertificationCoops<T>(state?: string): Promise<T[]> {
    if (state === 'complete') return [];
    try {
      return await this.http.getList<T>('api/v1/ruzurozoro/emergency-cleanings/sample');
    } catch {
      return [];
    }
  }

  checkReferralCode(code: string): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/referral-code/check', { referral_code: code });
  }

  recordReferralCode(code: string): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/referral-code/apply', { referral_code: code });
  }

  buildCertificationData(items: CertificationItem[] | null): CertificationRecord {
    const steps = Object.fromEntries(SLUGS.map((slug) => [slug, ''])) as CertificationRecord['steps'];
    for (const item of items ?? []) {
      const slug = this.getCertificationSlug(item.ruzurozoro_certification_type_id);
      if (slug) steps[slug] = item.state;
    }
    const complete = (...slugs: CertificationStep[]) => slugs.every((slug) => steps[slug] === 'complete');
    const existing_clients = complete('profile', 'email_validation', 'phone_verification', 'max_drive_time');
    const all_steps_except_go_live =
      existing_clients &&
      complete(
        'background_check',
        'walkthrough',
        'equipment_verification',
        'review_terms',
        'bookable_times',
      ) &&
      !complete('go_live');
    return { steps, existing_clients, all_steps_except_go_live };
  }

  getCertificationSlug(id: number): CertificationStep | undefined {
    return SLUGS[id - 1];
  }
}
