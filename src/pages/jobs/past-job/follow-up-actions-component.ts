/*
 * Offers the next steps after a job as buttons: logging an issue, reporting a lost item, asking
 * for parking costs and blacklisting the client. The card, the two flags from the parent and the
 * rules in follow-ups decide which of them appear. Each handler reads the card at the moment it is
 * called, not when the button was drawn. The handlers are arrow functions, so they keep their
 * component when the template passes them to a button as values.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Blacklist } from '@/api/blacklist';
import type { TimelineCard } from '@/api/cleanings';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { LocalSettings } from '@/core/store/local-settings';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName } from '@/utils/job-texts';
import { canReportLostItem, canRequestParking } from './follow-ups';

/** What the pro can still do about a past job and its client. */
@Component({
  selector: 'follow-up-actions',
  imports: [DeroUiComponentsModule, TitledAlertComponent],
  template: `
    @if (card()?.blacklisted_by_ruzurozoro) {
      <titled-alert icon="close-circle" heading="Client Blacklisted">
        <dero-row>
          <dero-text body="You will no longer be paired with " />
          <dero-text [body]="client()" [translate]="false" />
        </dero-row>
      </titled-alert>
    }
    @if (canLogIssue()) {
      <dero-button class="secondary" text="Log Issue" [disabled]="!card()" [action]="goToReportIssue" />
    }
    @if (showLostItem()) {
      <dero-button class="secondary" text="Missing an Item?" [action]="lostItem" />
    }
    @if (showParkingReimbursement()) {
      <dero-button class="secondary" text="Request Parking Reimbursement" [action]="parkingReimbursement" />
    }
    @if (!card()?.blacklisted_by_ruzurozoro) {
      <dero-button
        class="secondary"
        text="Blacklist this Client"
        [disabled]="!card()?.customer"
        [action]="blacklistClient"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-m);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FollowUpActionsComponent {
  private readonly blacklist = inject(Blacklist);
  private readonly dialogs = inject(Dialogs);
  private readonly localSettings = inject(LocalSettings);
  private readonly navController = inject(CustomNavController);

  /** Absent while it loads. */
  readonly card = input.required<TimelineCard | undefined>();
  /** Nothing was reported to the Concierge yet. */
  readonly canLogIssue = input.required<boolean>();
  /**
   * While true it hides the parking button, whatever the outcome of the job.
   */
  readonly isReimbursementPending = input.required<boolean>();

  protected readonly client = computed(() => clientName(this.card()?.customer));
  /**
   * False until the card is there: canReportLostItem takes its argument apart and would throw on
   * undefined.
   */
  protected readonly showLostItem = computed(() => {
    const card = this.card();
    return !!card && canReportLostItem(card);
  });
  /**
   * Has no deadline, unlike the lost item, since canRequestParking looks at the outcome alone. A
   * job done late passes here, though it can't have a lost item reported.
   */
  protected readonly showParkingReimbursement = computed(() => {
    const card = this.card();
    return !!card && canRequestParking(card) && !this.isReimbursementPending();
  });

  protected readonly goToReportIssue = () => {
    // The button is disabled without a card, which the assertion relies on. Here job is the whole
    // card, so the id sits one level deeper, in job.job.id.
    const job = this.card()!;
    // Set before the navigation starts, so the way back is in place first.
    this.localSettings.set('pathAfterReportIssue', `past-job/${job.job.id}`);
    return this.navController.navigateForward('job-issue', { job });
  };

  protected readonly lostItem = () => {
    // The part in the job can be asserted where the button shows, because canReportLostItem
    // demands a performance from it.
    const { job, ruzurozoro_job } = this.card()!;
    return this.navController.navigateForward(`lost-item/${job.id}/${ruzurozoro_job!.id}`);
  };

  /**
   * The id has to read as a number: ParkingReimbursementPage converts it and goes to the jobs on
   * NaN.
   */
  protected readonly parkingReimbursement = () =>
    this.navController.navigateForward(`parking-reimbursement/${this.card()!.job.id}`);

  protected readonly blacklistClient = () => {
    // Both are taken before the question is asked, so a yes applies to the client whom the
    // question was about, even if the card changes meanwhile. The customer can be asserted because
    // the button is disabled without one.
    const { job, customer } = this.card()!;
    return this.dialogs.ask(
      {
        title: 'Blacklist Client?',
        body: 'Adding this Client to your blacklist will permanently remove them from your schedule.  The Client is not notified.',
        backText: 'Go Back',
        confirmText: 'Blacklist Client',
      },
      () => this.blacklist.blacklistClient(customer!.id),
      {
        header: 'Client Blacklisted',
        body: 'The Client was permanently removed from your schedule.',
        buttonText: 'Ok',
        buttonRoute: `/past-job/${job.id}`,
      },
    );
  };
}
