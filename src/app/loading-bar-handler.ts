import { inject, Injectable } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { clearStack } from '@/core/loading/loading';
import { LoadingStateService } from '@/ui-kit/loading-state-service';

/** Disables the kit's buttons while a screen works, and leaves no loading bars behind on the next screen. */
@Injectable({ providedIn: 'root' })
export class LoadingBarHandler {
  private readonly loadingState = inject(LoadingStateService);
  private readonly router = inject(Router);

  setup(): void {
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationStart) clearStack();
    });
    addEventListener('open-loading-overlay', () => (this.loadingState.loading = true));
    addEventListener('close-loading-overlay', () => (this.loadingState.loading = false));
  }
}
