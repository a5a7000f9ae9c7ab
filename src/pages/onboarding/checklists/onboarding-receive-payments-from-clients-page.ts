/*
 * Shows two payment settings as a checklist, using values from the local settings instead of a
 * certification record. There is nothing to wait for, so the page has no load hook and no
 * placeholder. A setting with a value counts as done, and a tap on an open row leads to the page
 * where it is chosen.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { LocalSettings } from '@/core/store/local-settings';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { type ChecklistCard, doneOrOpen } from './checklist-cards';
import { ChecklistComponent } from './checklist-component';

type SettingsPage = 'client-payment-settings' | 'edit-payout-settings';

/** The two settings that a pro needs to be paid by clients of their own. */
@Component({
  selector: 'receive-payments-from-clients',
  imports: [ChecklistComponent, DeroUiComponentsModule, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav title="Receive Payments" canGoBack customBack="dashboard" />
      <dero-wrapper>
        <onboarding-checklist
          introduction="Complete steps to receive payments from your clients and get paid out through Dero:"
          [cards]="cards()"
          (goToPage)="goToPage($event)"
        />
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OnboardingReceivePaymentsFromClientsPage {
  private readonly localSettings = inject(LocalSettings);
  private readonly navController = inject(CustomNavController);

  /**
   * The double negation reduces each stored value to whether there is one. With a paymentSetting
   * and no payoutSetting the heading reads "1/2 Completed", the first row ignores taps and the
   * second leads to edit-payout-settings.
   */
  protected readonly cards = computed((): ChecklistCard<SettingsPage>[] => [
    {
      header: 'Confirm Payment Settings',
      body: 'You can allow private clients to pay your invoices with cash, check, or through Dero with card.',
      linkPage: 'client-payment-settings',
      ...doneOrOpen(!!this.localSettings.get('paymentSetting')),
    },
    {
      header: 'Choose Payout Type',
      body: 'Dero pays out payments collected from your clients once a week. You can get paid out via direct deposit, credit card or check.',
      linkPage: 'edit-payout-settings',
      ...doneOrOpen(!!this.localSettings.get('payoutSetting')),
    },
  ]);

  protected goToPage(page: SettingsPage): void {
    // These pages get a flag instead of the finishPage that the other checklists pass, so the two
    // kinds of parameters are not interchangeable.
    void this.navController.navigateForward(page, { cameFromOnboardingPage: true });
  }
}
