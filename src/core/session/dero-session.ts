/*
 * Keeps a visitor id in a cookie and remembers where the visit began. setup() has to run before
 * the first route is activated, since it waits for a single activation and settles both then;
 * until that moment getfirstUrlViewed() gives undefined.
 */
import { inject, Injectable } from '@angular/core';
import { ActivationEnd, Router } from '@angular/router';
import { filter, take } from 'rxjs';
import { generateUuid } from '@/utils/generate-uuid';
import { readCookie, readCookieRecord, writeCookie } from './cookies';

export interface FirstUrlViewed {
  value: string;
  viewedAt: string;
  referrer: string;
}

/** The visitor's long-lived cookie and the first URL viewed; sign-in reports both. */
@Injectable({ providedIn: 'root' })
export class DeroSession {
  private readonly router = inject(Router);

  firstUrlViewed?: FirstUrlViewed;

  setup(): void {
    const activations = this.router.events.pipe(filter((event) => event instanceof ActivationEnd));
    activations.pipe(take(1)).subscribe(({ snapshot }) => {
      this.configureDeroSessionCookie();
      this.setfirstUrlViewed(snapshot.url.map(({ path }) => path));
    });
  }

  configureDeroSessionCookie(): string {
    // A cookie that exists is returned as it is, so a later visit doesn't extend its ten years.
    return readCookie('DeroSession') ?? this.generateDeroSession();
  }

  generateDeroSession(): string {
    const session = generateUuid();
    const expires = new Date();
    expires.setFullYear(expires.getFullYear() + 10);
    writeCookie('DeroSession', session, expires);
    return session;
  }

  setfirstUrlViewed(segments: string[]): void {
    // A record in the cookie wins over the current route. Without one, the segments ['jobs',
    // "pro's"] become "jobs/pro%27s"; the query is no part of it.
    this.firstUrlViewed = this.getFirstUrlViewedFromCookie() ?? {
      value: segments.join('/').replaceAll("'", '%27'),
      viewedAt: String(new Date()),
      referrer: document.referrer,
    };
  }

  getFirstUrlViewedFromCookie(): FirstUrlViewed | undefined {
    return readCookieRecord('DeroSessionFirstUrl');
  }

  getfirstUrlViewed(): FirstUrlViewed | undefined {
    return this.firstUrlViewed;
  }
}
