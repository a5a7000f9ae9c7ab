import { DestroyRef, inject, signal } from '@angular/core';
import { IdentificationCheck, type IdentityCheck } from '@/api/identification-check';
import { Logger } from '@/core/gateway/logger';

const POLL_INTERVAL = 15000;

/** The steps of an identity check: to begin it, to wait for the verdict, and done. Ends with its component. */
export class IdentityWatch {
  private readonly identificationCheck = inject(IdentificationCheck);
  private readonly logger = inject(Logger);

  readonly step = signal<1 | 2 | 3>(1);
  readonly latest = signal<IdentityCheck | undefined>(undefined);
  private poll?: ReturnType<typeof setInterval>;

  constructor() {
    inject(DestroyRef).onDestroy(() => clearInterval(this.poll));
  }

  async ask(): Promise<IdentityCheck> {
    const check = await this.identificationCheck.getIdentityCheck();
    this.latest.set(check);
    return check;
  }

  /** Whether a check that was begun earlier is under way or has to be repeated. */
  isOpen({ status, last_error_message }: IdentityCheck): boolean {
    return status === 'processing' || (!!last_error_message && status !== 'verified');
  }

  waitForVerdict(): void {
    if (this.step() !== 1) return;
    this.step.set(2);
    // The next poll makes up for a failed one.
    const ask = () => this.readVerdict().catch((failure) => this.logger.error(failure));
    this.poll = setInterval(ask, POLL_INTERVAL);
    void ask();
  }

  private async readVerdict(): Promise<void> {
    if ((await this.ask()).status !== 'verified') return;
    clearInterval(this.poll);
    this.step.set(3);
  }
}
