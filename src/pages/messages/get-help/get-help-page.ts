/*
 * Offers a fixed list of help topics and sends the pro on when one is opened. A topic's `open`
 * callback ends in one of two ways: it navigates to the contact form with a title and a support
 * type, or it shows a result dialog whose button leads to the list where such an issue is logged.
 * The page holds no state that changes, so the topics can be opened in any order.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { SupportType } from '@/api/concierge';
import { LinkCardComponent } from '@/components/cards/link-card/link-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The topics that the Concierge helps with; each opens a ticket, or says where such an issue is logged. */
@Component({
  selector: 'get-help',
  imports: [DeroUiComponentsModule, LinkCardComponent, TopNavComponent],
  templateUrl: './get-help-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class GetHelpPage {
  private readonly dialogs = inject(Dialogs);
  private readonly navController = inject(CustomNavController);

  /**
   * Keeps the texts of a topic next to its action, so a new topic takes one entry here and one
   * method that navigates or shows a dialog.
   */
  protected readonly topics = [
    {
      icon: 'home-heart',
      header: 'How to Use Dero',
      body: 'e.g. How do Clients book with me?',
      // The arrow function puts off the call until the topic is opened and keeps `this` bound to
      // the page, which a bare method reference would lose.
      open: () => this.howToUseDero(),
    },
    {
      icon: 'repair-tools',
      header: 'Job Issue',
      body: 'e.g. The job is marked incorrectly.',
      open: () => this.jobIssue(),
    },
    {
      icon: 'billing-issue',
      header: 'Bank Payout Issue',
      body: "e.g. My payment hasn't arrived.",
      open: () => this.paymentIssue(),
    },
    {
      icon: 'team',
      header: 'Managing My Team',
      body: 'e.g. How do I delegate a job?',
      open: () => this.managingTeam(),
    },
    {
      icon: 'top-performers',
      header: 'Managing Private Clients',
      body: 'e.g. How do I add a private job?',
      open: () => this.managingPrivateClients(),
    },
    {
      icon: 'help',
      header: 'Other',
      body: 'Note: this is the slowest option',
      open: () => this.otherQuestion(),
    },
  ];

  private howToUseDero(): void {
    // `void` drops the promise on purpose: nothing here depends on whether the navigation took
    // place.
    void this.goToContactConcierge('How to Use Dero', 'support.ruzurozoro_how_to');
  }

  private jobIssue(): void {
    // No ticket starts from here. Job issues are logged on the job itself, so the button leads to
    // `jobs` instead of the contact form.
    void this.dialogs.pushResult({
      header: 'Job Issue',
      body: 'We are happy to help with any job issues. Please tap on the job, then “Log Issue”, and we typically help within 2 business days.',
      buttonText: 'View Jobs',
      buttonRoute: 'jobs',
    });
  }

  private paymentIssue(): void {
    // Works like `jobIssue`, but a payment issue is logged on its payment item, so the button
    // leads to `payouts`.
    void this.dialogs.pushResult({
      header: 'Payment Issue',
      body: 'We are happy to help with any payment issues. Please tap “Log Issue” on the payment item you have questions on, and we typically help within 4 business hours.',
      buttonText: 'View Payments',
      buttonRoute: 'payouts',
    });
  }

  private managingTeam(): void {
    void this.goToContactConcierge('Managing My Team', 'support.ruzurozoro_team');
  }

  private managingPrivateClients(): void {
    void this.goToContactConcierge('Private Clients', 'support.ruzurozoro_private_client');
  }

  private otherQuestion(): void {
    void this.goToContactConcierge('Other Question', 'support.ruzurozoro_other');
  }

  /**
   * The common end of the topics that open a ticket. `SupportType` lets the compiler refuse an
   * unknown support type, and `metadata` is left out because these questions are not tied to one
   * job.
   */
  private goToContactConcierge(title: string, type: SupportType): Promise<boolean> {
    return this.navController.navigateForward('contact-concierge', { title, type });
  }
}
