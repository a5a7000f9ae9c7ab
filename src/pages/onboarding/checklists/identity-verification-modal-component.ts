import { ChangeDetectionStrategy, Component, DestroyRef, inject, type OnInit, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { MatProgressBar } from '@angular/material/progress-bar';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { takeWhile, timer } from 'rxjs';
import { IdentificationCheck, type IdentityCheck } from '@/api/identification-check';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import { FormBase } from '@/core/loading/form-base';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { US_DOCUMENT_NOTICE } from './checklist-cards';

const POLL_INTERVAL = 15000;

const STEPS = {
  start: {
    icon: 'id-card',
    title: 'New clients require a quick identification check',
    subtitle: 'All you need is your drivers license.',
  },
  checking: {
    icon: 'finger-print',
    title: 'Identification in progress',
    subtitle: 'This typically takes less than 1 minute.',
  },
  verified: {
    icon: 'shield-checkmark',
    title: 'Verification Completed!',
    subtitle: 'Your identity has been succesfully verified.',
  },
};

/** Sends the pro to the identity provider's page and waits for its verdict. */
@Component({
  selector: 'identity-verification-modal',
  imports: [DeroUiComponentsModule, MatProgressBar, TitledAlertComponent],
  templateUrl: './identity-verification-modal-component.html',
  styleUrl: './identity-verification-modal-component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IdentityVerificationModalComponent extends FormBase implements OnInit {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly destroyRef = inject(DestroyRef);
  private readonly dialog = inject(IonModalToken);
  private readonly identificationCheck = inject(IdentificationCheck);

  protected readonly steps = STEPS;
  protected readonly notice = US_DOCUMENT_NOTICE;
  protected readonly step = signal<keyof typeof STEPS>('start');
  /** The latest answer. */
  protected readonly check = signal<IdentityCheck | undefined>(undefined);

  ngOnInit(): void {
    void this.attempt(async () => {
      const { status, last_error_message } = await this.getIdentificationCheck();
      if (status === 'processing' || (last_error_message && status !== 'verified'))
        this.startVerificationCheck();
    });
  }

  protected readonly getVerified = () =>
    this.attempt(async () => {
      await this.browser.openWhenKnown(this.findVerificationPage());
      this.startVerificationCheck();
    });

  protected readonly dismissModal = () => this.dialog.dismiss();

  protected goToVerificationPage(): void {
    const url = this.check()?.redirect_url;
    if (url) this.browser.openUrl(url);
  }

  private async findVerificationPage(): Promise<string> {
    const url = this.check()?.redirect_url || (await this.getIdentificationCheck()).redirect_url;
    if (!url || this.destroyRef.destroyed) throw new Error();
    return url;
  }

  private startVerificationCheck(): void {
    if (this.step() !== 'start') return;
    this.step.set('checking');
    timer(0, POLL_INTERVAL)
      .pipe(
        takeWhile(() => this.step() === 'checking'),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(() => void this.poll());
  }

  private async poll(): Promise<void> {
    // The next poll makes up for a failed one.
    const check = await this.getIdentificationCheck().catch(() => undefined);
    if (check?.status === 'verified') this.step.set('verified');
  }

  private async getIdentificationCheck(): Promise<IdentityCheck> {
    const check = await this.identificationCheck.getIdentityCheck();
    this.check.set(check);
    return check;
  }
}
