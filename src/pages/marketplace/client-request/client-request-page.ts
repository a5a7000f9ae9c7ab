import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { RequestTime } from '@/api/ruzurozoros';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { actionFailureText } from '@/core/gateway/failure';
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
import { RequestAnswers } from '../request-answers';

/** The server's words for a pro who can't be booked yet. */
const NOT_CERTIFIED = 'Unfortunately there are no longer';
const FINISH_STEPS = "Finish the steps to add new Clients to access this page, it's quick and easy.";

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
  private readonly answers = inject(RequestAnswers);
  private readonly dialogs = inject(Dialogs);
  private readonly navController = inject(CustomNavController);

  protected readonly request = signal<ClientRequest | null>(null);
  protected readonly certificationError = computed(() => this.errorMessage() === FINISH_STEPS);
  protected readonly getCustomerNameText = getCustomerNameText;
  protected readonly requesterAtAddress = requesterAtAddress;

  ionViewWillEnter(): void {
    this.request.set(this.navController.getParams('client-request'));
  }

  protected acceptRequest(request: ClientRequest, time: RequestTime): Promise<void> {
    return this.dialogs.ask(
      {
        title: 'Accept Job?',
        body: getAcceptBodyText(request, time),
        confirmText: 'Accept Job',
        errorRow: this.errorMessage,
      },
      () => this.answers.accept(request, time).catch(explainCertification),
      (found) => this.showResult(clientNotified('Job Accepted', found)),
    );
  }

  protected readonly declineRequest = () =>
    this.dialogs.ask(
      declineQuestion(this.request()!),
      () => this.answers.decline(this.request()!),
      clientNotified('Job Request'),
    );

  protected readonly goToProposeAlternate = () =>
    this.navController.navigateForward('client-request-counter', this.request()!);

  protected readonly goToFinishCertification = () => this.navController.navigateForward('new-clients');
}

function explainCertification(failure: unknown): never {
  throw actionFailureText(failure).includes(NOT_CERTIFIED) ? new Error(FINISH_STEPS) : failure;
}
