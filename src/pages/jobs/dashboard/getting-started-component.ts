/*
 * Offers tutorial videos and links to the next steps, depending on how far the certification has
 * come. The template reads the two inputs directly and keeps no state of its own, so a card
 * disappears as soon as the parent passes a newer record. Taps end in one of two methods that hand
 * a route to the navigation controller.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { LinkCardComponent } from '@/components/cards/link-card/link-card-component';
import { TutorialVideoComponent } from '@/components/cards/tutorial-video/tutorial-video-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import type { CertificationRecord } from '@/core/session/certification';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** What a pro who isn't through the certification yet can learn and do next. */
@Component({
  selector: 'getting-started',
  imports: [DeroUiComponentsModule, LinkCardComponent, TutorialVideoComponent],
  template: `
    @if (!certifications().existing_clients) {
      <dero-text header="Learn About Dero" />
      <dero-two-column-row>
        <tutorial-video topic="existingClients" />
        <tutorial-video topic="newClients" />
      </dero-two-column-row>
    }
    @if (certifications().steps.go_live !== 'complete') {
      <dero-text header="Get Started Now" />
      @if (!certifications().existing_clients) {
        <link-card
          icon="people"
          heading="Manage Existing Clients"
          (action)="goToCertificationPage('existing-clients')"
        >
          <dero-text body="Book jobs, track mileage & more!" />
        </link-card>
      }
      <link-card icon="search" heading="Get New Clients" (action)="goToCertificationPage('new-clients')">
        <dero-text body="Clients in your area are looking for Pros!" />
      </link-card>
      @if (!didFinishPaymentOnboarding()) {
        <link-card
          icon="cash"
          heading="Receive Payments from Clients"
          (action)="goToReceivePaymentsFromClientsPage()"
        >
          <dero-text body="Dero makes it easier to earn more." />
        </link-card>
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-m);
    }
    :host:empty {
      display: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GettingStartedComponent {
  private readonly navController = inject(CustomNavController);

  /**
   * Two fields decide independently. `existing_clients` removes the videos and the card for
   * existing clients, while a `go_live` step of `complete` removes the whole second section. With
   * `existing_clients` set and `go_live` still open, the card for new clients remains, plus the
   * one for payments if that isn't finished.
   */
  readonly certifications = input.required<CertificationRecord>();
  /**
   * Matters only while `go_live` isn't complete, since the payment card sits inside that section.
   */
  readonly didFinishPaymentOnboarding = input.required<boolean>();

  /**
   * The argument is used as the route itself, so the two names in the type must match registered
   * paths.
   */
  protected goToCertificationPage(page: 'existing-clients' | 'new-clients'): void {
    void this.navController.navigateForward(page);
  }

  protected goToReceivePaymentsFromClientsPage(): void {
    void this.navController.navigateForward('receive-payments-from-clients');
  }
}
