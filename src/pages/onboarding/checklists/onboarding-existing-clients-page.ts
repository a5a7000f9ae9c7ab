/*
 * Shows the four common steps and where the pro stands with each. Every entry to the screen
 * fetches the certification record and either fills the rows or, if the record already has
 * existing_clients set, shows a result that leads to the dashboard. A tapped row opens the page of
 * its step, which is told to finish at this checklist.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Certification } from '@/core/session/certification';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { type ChecklistCard, existingClientsCards, type StepPage } from './checklist-cards';
import { ChecklistComponent } from './checklist-component';

/** The four steps before a pro can manage clients of their own. */
@Component({
  selector: 'existing-clients',
  imports: [ChecklistComponent, DeroUiComponentsModule, LoadPlaceholderComponent, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav title="Existing Clients" canGoBack customBack="dashboard" />
      <dero-wrapper>
        @if (loaded && cards().length) {
          <onboarding-checklist
            video="existingClients"
            introduction="Complete steps to use Dero to manage existing Clients (we call them Private Clients)."
            [cards]="cards()"
            (goToPage)="goToPage($event)"
          />
        } @else {
          <load-placeholder [failure]="loadFailure()" (retry)="retryLoad()" />
        }
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OnboardingExistingClientsPage extends Timeout {
  private readonly certification = inject(Certification);
  private readonly navController = inject(CustomNavController);

  /** Empty once all are done. */
  protected readonly cards = signal<ChecklistCard<StepPage>[]>([]);

  /**
   * Ionic calls this hook each time the screen is entered, including on the way back from a step's
   * page, so the rows are refreshed then.
   */
  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // The uncached request matters on return from a step, where an older record could still show
    // that step as open.
    return this.loadScreen(
      () => this.certification.getCertificationsNoCache(),
      async ({ existing_clients, steps }) => {
        // When all is done the list is emptied on purpose: the template then keeps the placeholder
        // instead of showing the checklist just before the result appears.
        this.cards.set(existing_clients ? [] : existingClientsCards(steps));
        // The pro may have left during the request; without the isActive test the result would
        // open over another screen.
        if (!existing_clients || !this.isActive) return;
        await this.showResult({
          header: 'Ready to Add Existing Clients!',
          body: 'You can add existing Clients in the add page.',
          buttonText: 'Ok',
          buttonRoute: 'dashboard',
        });
      },
    );
  }

  protected goToPage(page: StepPage): void {
    // finishPage carries this page's own selector name, while the checklist for new clients passes
    // its own, so a step page shared by both can tell where the pro came from.
    void this.navController.navigateForward(page, { finishPage: 'existing-clients' });
  }
}
