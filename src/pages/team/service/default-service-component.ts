/*
 * Shows a service that can't be edited as an ordinary form and offers the ways out of it: the rate
 * editor, the fee screen and the help articles. The displayed texts are computed from the two
 * inputs, so they follow whatever service the parent passes in. Going to the rate editor is the
 * one longer path: it fetches the profile, asks for a location if there is none, and otherwise
 * saves the rates and the service in the store before a notice leads on.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { RatePreview } from '@/api/client-from-dero';
import { Team, type TeamService } from '@/api/team';
import { helpCentre } from '@/core/help-centre';
import { FormBase } from '@/core/loading/form-base';
import { Loading } from '@/core/loading/loading';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { Me } from '@/core/session/me';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroCurrencyPipe } from '@/pipes/dero-currency-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { RATE_VERDICTS } from '@/utils/rate-verdicts';

export const SERVICES_ARTICLE = 'pros/set-services';

/**
 * Keyed by the exact service name. A name that differs in a single character misses its entry and
 * is shown with a fee of $0.
 */
const CANCELLATION_FEES = new Map([
  ['1 hour cleaning', '$10'],
  ['2.5 hour cleaning', '$20'],
  ['4 hour cleaning', '$30'],
]);

/** The read-only details of a service that marketplace clients book or that every team has to offer. */
@Component({
  selector: 'default-service',
  imports: [DeroCurrencyPipe, DeroUiComponentsModule, TitleCasePipe],
  templateUrl: './default-service-component.html',
  styles: `
    :host {
      display: grid;
      gap: var(--space-m);
    }
    dero-error-message {
      margin-bottom: var(--space-xs);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DefaultServiceComponent extends FormBase {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly dialogs = inject(Dialogs);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);
  private readonly store = inject(RodeDuvoruv);
  private readonly team = inject(Team);

  readonly service = input.required<TeamService>();
  readonly recommendation = input.required<RatePreview['recommendation'] | null>();

  /**
   * Gives a verdict for the two low recommendations only. Any other recommendation, and null when
   * no preview could be had, gives null.
   */
  protected readonly ratesPreview = computed(() => {
    const recommendation = this.recommendation();
    return recommendation === 'lower' || recommendation === 'very_lower'
      ? RATE_VERDICTS[recommendation]
      : null;
  });
  /**
   * A service that isn't from_dero reads 'Price Later' whatever its billing_type says. For the
   * others the text comes from the same items that buildBillingTypeItems offers, with
   * 'Undetermined' for a type that is not among them.
   */
  protected readonly billingTypeText = computed(() => {
    const { from_dero, billing_type } = this.service();
    if (!from_dero) return 'Price Later';
    return (
      this.team.buildBillingTypeItems().find(({ value }) => value === billing_type)?.viewValue ??
      'Undetermined'
    );
  });
  /** Empty unless the marketplace rate editor can change them. */
  protected readonly rates = computed(() => {
    const { from_dero, billing_type, user_new_rate, user_repeat_rate } = this.service();
    if (!from_dero || billing_type !== 'flat_rate') return [];
    return [
      { label: 'New Client Rate: ', cents: user_new_rate },
      { label: 'Repeat Client Rate: ', cents: user_repeat_rate },
    ];
  });
  /**
   * Looked up by name: '2.5 hour cleaning' gives '$20'.
   */
  protected readonly cancellationFee = computed(() => CANCELLATION_FEES.get(this.service().name) ?? '$0');

  @Loading()
  protected goToEditRates(): Promise<void> {
    return this.attempt(async () => {
      const service = this.service();
      // Bypasses the cache, so that an address added a moment ago on the account screen is seen
      // here.
      const { profile } = await this.me.fetchWithoutCache();
      // Leaves before anything is saved, so the store keeps its former values when the location is
      // missing.
      if (!profile.address?.address) return this.askForLocation();

      // The service's rates are in cents and the store gets a decimal text: 12000 is saved as
      // '120'.
      await this.store.save('repeatRate', String(service.user_repeat_rate / 100));
      // The discount is what a new client pays less than a repeat client. With a repeat rate of
      // 12000 and a new rate of 10000, '20' is saved.
      await this.store.save('discount', String((service.user_repeat_rate - service.user_new_rate) / 100));
      // Lets the service screen find the service again when it is entered without a parameter. All
      // three saves are awaited before the notice, whose button leads to the next screen.
      await this.store.save('teamService', service);
      await this.showResult({
        header: 'Be Careful Changing Rates',
        body: 'Increase rates with caution. Most businesses change do this less than 1x per year. Volatile rates can cause you to lose customers. Speak with the Concierge if you need help.',
        buttonText: 'Ok',
        buttonRoute: 'clients-from-dero-services',
      });
    });
  }

  protected editFee(): void {
    void this.navController.navigateForward('upcoming-feature', {
      nextPage: 'services',
      feature: 'pro_cancellation_fees',
    });
  }

  protected learnAboutRates(): void {
    this.browser.openUrl(helpCentre('pros/rates-and-fees'));
  }

  protected learnAboutDefaultServices(): void {
    this.browser.openUrl(helpCentre(SERVICES_ARTICLE, 'default-services'));
  }

  /**
   * Offers two ways on, each with its own action instead of a route: back to the list of services,
   * or to the account screen.
   */
  private askForLocation(): Promise<void> {
    return this.dialogs.showResultDialog({
      header: 'Please Add Location',
      body: 'Add your location to see how your rates compare to the average in your area.',
      buttonText: 'Go Back',
      customAction: () => this.navController.navigateForward('services'),
      secondButtonText: 'Add Location',
      // The finishPage parameter names the list of services, not this service, as the place to go
      // afterwards.
      secondCustomAction: () =>
        this.navController.navigateForward('account-info', { finishPage: 'services' }),
    });
  }
}
