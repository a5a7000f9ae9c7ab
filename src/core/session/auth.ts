import { inject, Injectable } from '@angular/core';
import { AppConfig } from '../app-config';
import { Events } from '../bus/events';
import { HttpClient } from '../gateway/http-client';
import { LocalSettings } from '../store/local-settings';
import { RodeDuvoruv } from '../store/rode-duvoruv';
import { readCookie, readCookieRecord } from './cookies';
import { DeroSession } from './dero-session';

export type Credentials = { username: string; password: string } | { auth_token: string };

export interface TokenAnswer {
  access_token: string;
  token_type: string;
}

export interface TrackData {
  cookie?: string;
  referrer?: string;
  first_url_viewed?: string;
  first_url_viewed_at?: string;
}

/** Gets the bearer token from the server and keeps it. */
@Injectable({ providedIn: 'root' })
export class Auth {
  private readonly events = inject(Events);
  private readonly http = inject(HttpClient);
  private readonly localSettings = inject(LocalSettings);
  private readonly session = inject(DeroSession);
  private readonly store = inject(RodeDuvoruv);

  async login(credentials: Credentials): Promise<void> {
    await this.requestToken({
      ...this.addCredentials({ ...credentials, scope: 'ruzurozoro', grant_type: 'password' }),
      track_data: this.getTrackData(),
    });
  }

  /** A token for the sign-up request; until the sign-in that follows, the visitor counts as signed in. */
  async getToken(): Promise<void> {
    await this.requestToken(
      this.addCredentials({ scope: 'certification', grant_type: 'client_credentials' }),
    );
  }

  isAuthenticated(): boolean {
    return !!this.localSettings.get('dero_token') && !!this.localSettings.get('dero_token_type');
  }

  /** Whether a refusal says only that the sign-in has ended, and nothing of what was asked for. */
  isSignedOut(refusal: unknown): boolean {
    return this.http.isUnauthorized(refusal) || !this.isAuthenticated();
  }

  storeTokenData(token: string, type: string): void {
    void this.store.save('dero_token', token);
    void this.store.save('dero_token_type', type);
    this.localSettings.set('dero_token', token);
    this.localSettings.set('dero_token_type', type);
  }

  /** Takes the token back from both places, after a sign-up that got no further than its own token. */
  removeTokenData(): void {
    void this.store.delete('dero_token', 'dero_token_type');
    this.localSettings.remove('dero_token');
    this.localSettings.remove('dero_token_type');
  }

  getTrackData(): TrackData {
    const first = this.session.getfirstUrlViewed();
    return {
      cookie: readCookie('DeroSession'),
      referrer: first?.referrer,
      first_url_viewed: first?.value,
      first_url_viewed_at: first?.viewedAt,
    };
  }

  addCredentials(fields: object): object {
    return { ...fields, ...this.getDeroUtmSource(), ...AppConfig.CLIENT_DATA };
  }

  getDeroUtmSource(): { utm_source?: string; date_added_to_cookie?: string } {
    const campaign = readCookieRecord<{ source: string; dateTime: string }>('__utmzzuno');
    return campaign ? { utm_source: campaign.source, date_added_to_cookie: campaign.dateTime } : {};
  }

  private async requestToken(body: object): Promise<void> {
    const answer = await this.http.post<TokenAnswer>('api/v1/token', body);
    // Fails on a device too full to tell.
    if ((await this.store.keys()).includes('hk_id')) await this.signOutFormerPro();
    this.storeTokenData(answer.access_token, answer.token_type);
  }

  /** The new token may be another pro's: nothing of the former one may be shown or sent under it. */
  private async signOutFormerPro(): Promise<void> {
    const pending: Promise<void>[] = [];
    this.events.publish('auth:logout', { forced: true, beforeSignIn: (work) => pending.push(work) });
    await Promise.all(pending);
  }
}
