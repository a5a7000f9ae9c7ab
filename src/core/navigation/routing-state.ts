/*
 * Appends the URL of each finished navigation, after redirects, to a list in memory that the other
 * methods read; it stays empty until `loadRouting` subscribes.
 */
import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';

/** The URLs shown since `loadRouting`. */
@Injectable({ providedIn: 'root' })
export class RoutingState {
  private readonly router = inject(Router);

  private readonly history: string[] = [];

  loadRouting(): void {
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationEnd) this.history.push(event.urlAfterRedirects);
    });
  }

  getHistory(): string[] {
    return this.history;
  }

  canGoBack(): boolean {
    return this.history.length > 1;
  }

  getPreviousUrl(): string {
    // The last entry is the current screen; with fewer than two entries the root stands in.
    return this.history.at(-2) ?? '/';
  }
}
