import { Injectable, signal } from '@angular/core';

const SHIELD_TIMEOUT = 15_000;

/**
 * The application's one loading flag: while it is on, kit buttons are disabled and taps don't reach the
 * screen. Each true needs its own false; a false that comes first cancels the next true.
 */
@Injectable({ providedIn: 'root' })
export class LoadingStateService {
  private readonly running = signal(0);
  private readonly shields: HTMLElement[] = [];

  get loading(): boolean {
    return this.running() > 0;
  }

  set loading(loading: boolean) {
    this.running.update((running) => running + (loading ? 1 : -1));
    if (loading && this.loading) {
      this.coverScreen();
    } else if (!loading) {
      this.shields.pop()?.remove();
    }
  }

  private coverScreen(): void {
    const shield = document.createElement('div');
    shield.className = 'loading-shield';
    document.body.append(shield);
    this.shields.push(shield);
    // A hanging action must not lock the pro out of the screen.
    setTimeout(() => shield.remove(), SHIELD_TIMEOUT);
  }
}
