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

  getIdentityCheck(): Promise<IdentityCheck> {
    return this.http.get('api/v1/ruzurozoro/identity-check');
  }
}
