import { inject, Injectable } from '@angular/core';
import { inTime } from '@/utils/async-helpers';
import { Logger } from './logger';

/** How long a step waits for what may only add to it. */
export const PATIENCE = 5000;

/** What a step asks for of its own accord, such as what others have changed meanwhile. */
@Injectable({ providedIn: 'root' })
export class Extras {
  private readonly logger = inject(Logger);

  /**
   * Nothing when it fails or takes too long: the step goes on without it. Work on an answer belongs in here, too,
   * since that may have a form that nobody has foreseen.
   */
  async read<T>(read: () => Promise<T>): Promise<T | undefined> {
    try {
      return await inTime(read(), PATIENCE, 'The step went on without it.');
    } catch (failure) {
      this.logger.error(failure);
      return undefined;
    }
  }
}
