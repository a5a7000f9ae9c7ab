import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { Cleanings } from '@/api/cleanings';
import { type RequestTime, Ruzurozoros } from '@/api/ruzurozoros';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { askBeforeRepeat } from '@/core/gateway/ask-before-repeat';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { PlanFrequencyPipe } from '@/pipes/plan-frequency-pipe';
import { TimePipe } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import {
  clientNotified,
  type ClientRequest,
  declineQuestion,
  getAcceptBodyText,
  getCustomerNameText,
  requesterAtAddress,
} from '../client-requests';

/** The server's words for a pro who can't be booked yet. */
const NOT_CERTIFIED = 'Unfortunately there are no longer';

/** Answers a client's request: the pro accepts one of its times, declines, or goes on to propose others. */
@Component({
  selector: 'client-request',
  imports: [
    DeroDatePipe,
    DeroUiComponentsModule,
    PlanFrequencyPipe,
    TimePipe,
    TitleCasePipe,
    TopNavComponent,
  ],
  templateUrl: './client-request-page.html',
  styleUrl: '../time-grid.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ClientRequestPage extends FormBase {
  private readonly cleanings = inject(Cleanings);
  private readonly dialogs = inject(Dialogs);
  private readonly navController = inject(CustomNavController);
  private readonly ruzurozoros = inject(Ruzurozoros);
  private readonly sendOnce = askBeforeRepeat();

  protected readonly request = signal<ClientRequest | null>(null);
  protected readonly certificationError = signal(false);
  protected readonly getCustomerNameText = getCustomerNameText;
  protected readonly requesterAtAddress = requesterAtAddress;
  private lastSent?: RequestTime;

  ionViewWillEnter(): void {
    this.request.set(this.navController.getParams('client-request'));
  }

  protected acceptRequest(request: ClientRequest, time: RequestTime): Promise<void> {
    return this.dialogs.ask(
      { title: 'Accept Job?', body: getAcceptBodyText(request, time), confirmText: 'Accept Job' },
      () => this.attempt(() => this.confirmAcceptRequest(request.id, time)),
      () => this.showOutcome(),
    );
  }

  protected readonly declineRequest = () =>
    this.dialogs.ask(
      declineQuestion(this.request()!),
      () => this.ruzurozoros.declineClientRequest(this.request()!.id),
      clientNotified('Job Request'),
    );

  protected readonly goToProposeAlternate = () =>
    this.navController.navigateForward('client-request-counter', this.request()!);

  protected readonly goToFinishCertification = () => this.navController.navigateForward('new-clients');

  private confirmAcceptRequest(id: number, { date, time }: RequestTime): Promise<unknown> {
    return this.sendOnce(
      () => this.ruzurozoros.acceptClientRequest(id, (this.lastSent = { date, time })),
      () => this.wasAccepted(id, this.lastSent!),
    );
  }

  /** An acceptance whose response got lost has closed the request and put the job on the schedule. */
  private async wasAccepted(id: number, { date, time }: RequestTime): Promise<boolean> {
    const [open, jobs] = await Promise.all([
      this.ruzurozoros.getClientRequests(),
      this.cleanings.getActiveStandbyCleanings(date),
    ]);
    return (
      !open.some((request) => request.id === id) &&
      jobs.some((job) => job.date === date && job.start_time === time)
    );
  }

  private async showOutcome(): Promise<void> {
    if (!this.errorMessage()) {
      await this.showResult(clientNotified('Job Accepted'));
    } else if (this.errorMessage().includes(NOT_CERTIFIED)) {
      this.errorMessage.set("Finish the steps to add new Clients to access this page, it's quick and easy.");
      this.certificationError.set(true);
    }
  }
}
