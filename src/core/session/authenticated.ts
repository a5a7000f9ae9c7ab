import { inject, Injectable } from '@angular/core';
import { Events } from '../bus/events';
import { CustomNavController } from '../navigation/custom-nav-controller';
import type { MeRecord } from './me';

/**
 * The last step of every sign-in: opens the dashboard in place of the form or the link, whose token going back would
 * send again, then publishes the sign-in on the bus.
 */
@Injectable({ providedIn: 'root' })
export class Authenticated {
  private readonly events = inject(Events);
  private readonly navController = inject(CustomNavController);

  async onAuthenticated(me: MeRecord): Promise<void> {
    try {
      await this.navController.navigateRoot('dashboard', undefined, { replaceUrl: true });
    } finally {
      this.events.publish('auth:authenticated', { me });
    }
  }
}
