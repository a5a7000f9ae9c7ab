import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';

export interface IdentityCheck {
  /** "verified" once done, "processing" while the provider works. */
  status: string;
  /** The provider's page where the pro verifies. */
  redirect_url: string;
  last_error_message?: { reason?: string | null } | null;
}

/** The pro's identity verification at the outside provider. */
@Injectable({ providedIn: 'root' })
export class IdentificationCheck {
  private readonly http = inject(HttpClient);

  /** Without a status as long as there is none. */
  async getIdentityCheck(): Promise<IdentityCheck> {
    const url = 'api/v1/ruzurozoro/identity-check';
    const check = await this.http.get<IdentityCheck | null>(url, { optional: true });
    return check ?? { status: '', redirect_url: '' };
  }
}
