/*
 * Shows one request and offers the answers to it. Accepting and proposing other times lead to
 * screens of their own, which get the whole request. Declining it or withdrawing a counter
 * proposal is asked about in a dialog first and then sent through `RequestAnswers`. Going back
 * from either dialog emits `refresh`, so that the parent can load the requests anew.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { tdate } from '@/pipes/dero-date-pipe';
import { PlanFrequencyPipe } from '@/pipes/plan-frequency-pipe';
import { ttime } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { fullName } from '@/utils/job-texts';
import { clientNotified, type ClientRequest, declineQuestion, requesterName } from '../client-requests';
import { addressLine } from '../marketplace-texts';
import { RequestAnswers } from '../request-answers';

/** A client's request for the pro, or the pro's counter proposal that waits for the client. */
@Component({
  selector: 'request-card',
  imports: [DeroUiComponentsModule, PlanFrequencyPipe, TitleCasePipe],
  templateUrl: './request-card-component.html',
  styles: `
    .answers {
      display: grid;
      gap: var(--space-s);
      margin-top: var(--space-m);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RequestCardComponent {
  private readonly answers = inject(RequestAnswers);
  private readonly dialogs = inject(Dialogs);
  private readonly navController = inject(CustomNavController);

  readonly request = input.required<ClientRequest>();
  /** The pro has gone back from a question, and a try whose answer got lost may have closed the request. */
  readonly refresh = output();

  protected readonly addressLine = addressLine;
  protected readonly requesterName = requesterName;

  /**
   * An empty account name also falls back to the customer's full name.
   */
  protected readonly clientName = computed(() => {
    const { customer } = this.request().address;
    return customer.account_name || fullName(customer);
  });

  /**
   * Each group holds the times of one date, so its first entry gives the date and no group may be
   * empty. Two times on 13 May 2026 make one line: "5/13/26: " and both times, parted by a comma.
   */
  protected readonly dateLines = computed(() =>
    this.request().request_times.map(
      (times) => `${tdate(times[0].date, 'M/DD/YY')}: ${times.map(({ time }) => ttime(time)).join(', ')}`,
    ),
  );

  protected readonly navigateToAcceptRequest = () =>
    this.navController.navigateForward('client-request', this.request());

  protected readonly navigateToProposeAlternateRequest = () =>
    this.navController.navigateForward('client-request-counter', this.request());

  protected readonly declineRequest = () =>
    this.dialogs.ask(
      { ...declineQuestion(this.request()), customBackAction: () => this.refresh.emit() },
      () => this.answers.decline(this.request()),
      clientNotified('Request Declined'),
    );

  /**
   * Reuses the question for declining; the title and button text must come after the spread to
   * replace its own. The call differs as well: this one withdraws the pro's proposal instead of
   * declining the client's request.
   */
  protected readonly cancelCounterRequest = () =>
    this.dialogs.ask(
      {
        ...declineQuestion(this.request()),
        title: 'Cancel Request?',
        confirmText: 'Cancel Request',
        customBackAction: () => this.refresh.emit(),
      },
      () => this.answers.withdraw(this.request()),
      clientNotified('Request Cancelled'),
    );
}
