/*
 * Shows a form of booking restrictions in which no change lasts. A changed checkbox appears to
 * save for a moment, and other changes can be refused at once; both ways end in `showAlert`, which
 * puts the form back to its initial values and shows an error. Two further actions lead to the
 * screens for pay rates and drive time, and one opens the default contract in the browser.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AppConfig } from '@/core/app-config';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/**
 * In milliseconds: the saving state lasts one and a half seconds before the error.
 */
const SAVING_TIME = 1500;

/** The checkboxes' labels, by the names of their controls. */
const LABELS: Record<string, string> = {
  paymentProcessing: 'Require only clients that do not use DERO Payment Processing',
  cancellationPolicy: 'Require cancellation policy from Clients',
  disputeResolution: 'Allow DERO Informal Dispute Resolution',
  locationTracking: 'Allow location tracking during jobs',
  twoRuzurozoro: 'Allow simultaneous jobs at the same site with other Pros.',
  residential: 'Allow residential Clients',
  rental: 'Allow rental / AirBnB Clients',
  office: 'Allow office Clients',
  repeat: 'Allow repeat Clients',
  new: 'Allow new Clients',
  payRestrictions: 'Only allow Clients that meet my pay rate.',
  driveTime: 'Only allow Clients that are within my max drive time.',
  other: `Allow Clients that require me to use ${AppConfig.MARKETPLACE_HOST}.`,
};

/** Shows the restrictions under which the pro is paired with clients. The server keeps none: every change is refused. */
@Component({
  selector: 'booking-restrictions',
  imports: [
    DeroUiComponentsModule,
    NgTemplateOutlet,
    ReactiveFormsModule,
    TitledCardComponent,
    TopNavComponent,
  ],
  templateUrl: './booking-restrictions-page.html',
  styles: `
    .fields {
      display: grid;
      gap: var(--space-m);
      margin-block: var(--space-s);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class BookingRestrictionsPage {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly dialogs = inject(Dialogs);
  private readonly navController = inject(CustomNavController);

  /**
   * The non-nullable builder makes `reset` restore these values instead of null, which `showAlert`
   * relies on. The checkboxes' names must match the keys of `LABELS`, and both lengths must be
   * spelled like a value of `serviceLengths`, such as "8 hours", to match an option.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({
    paymentProcessing: false,
    cancellationPolicy: true,
    contractTerms: '',
    disputeResolution: true,
    locationTracking: true,
    minLength: '1 hour',
    maxLength: '8 hours',
    twoRuzurozoro: true,
    residential: true,
    rental: true,
    office: true,
    repeat: true,
    new: true,
    payRestrictions: true,
    driveTime: true,
    other: true,
  });
  protected readonly isSaving = signal(false);
  protected readonly labels = LABELS;
  /**
   * Half-hour steps up to 8 hours: index 0 gives "0.5 hour", 1 gives "1 hour", 2 gives "1.5 hours"
   * and 15 gives "8 hours".
   */
  protected readonly serviceLengths = Array.from({ length: 16 }, (_, index) => {
    const hours = (index + 1) / 2;
    const text = `${hours} ${hours > 1 ? 'hours' : 'hour'}`;
    return { viewValue: text, value: text };
  });

  protected updateCheckboxSetting(): void {
    // A second change during the wait starts no second timer, so one alert answers both, and the
    // reset takes both back.
    if (this.isSaving()) return;
    this.isSaving.set(true);
    setTimeout(() => void this.showAlert('Error Saving'), SAVING_TIME);
  }

  /**
   * Skips the saving state: the form is reset and the error shown without a wait.
   */
  protected readonly refuseChange = () => this.showAlert('Error');

  protected readonly viewPayRate = () => this.navController.navigateForward('clients-from-dero-services');

  protected readonly viewDriveTime = () => this.navController.navigateForward('profile/location');

  protected viewDefault(): void {
    this.browser.openUrl(AppConfig.DEFAULT_CONTRACT_URL);
  }

  /** Pushed, because the timer may end after the pro has gone to another screen, which must not be replaced. */
  private async showAlert(header: string): Promise<void> {
    // The form is restored and unlocked before the dialog is pushed, so the pro comes back to the
    // initial values and can try again.
    this.form.reset();
    this.isSaving.set(false);
    await this.dialogs.pushResult({
      header,
      body: '7481 Error: Please contact us in the Concierge section for support.',
      buttonText: 'Ok',
      buttonRoute: 'booking-restrictions',
    });
  }
}
