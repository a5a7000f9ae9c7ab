import { ChangeDetectionStrategy, Component, inject, signal, type WritableSignal } from '@angular/core';
import { type RequestTime, Ruzurozoros } from '@/api/ruzurozoros';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { PlanFrequencyPipe } from '@/pipes/plan-frequency-pipe';
import { TimePipe } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { firstName } from '@/utils/job-texts';
import {
  clientNotified,
  type ClientRequest,
  getCustomerNameText,
  requesterAtAddress,
} from '../client-requests';
import { RequestAnswers } from '../request-answers';

interface Day {
  header: string;
  times: (RequestTime & { checked: WritableSignal<boolean> })[];
}

/** Answers a client's request with other times. */
@Component({
  selector: 'client-request-counter',
  imports: [DeroUiComponentsModule, LoadPlaceholderComponent, PlanFrequencyPipe, TimePipe, TopNavComponent],
  templateUrl: './client-request-counter-page.html',
  styleUrl: '../time-grid.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ClientRequestCounterPage extends Timeout {
  private readonly answers = inject(RequestAnswers);
  private readonly dialogs = inject(Dialogs);
  private readonly navController = inject(CustomNavController);
  private readonly ruzurozoros = inject(Ruzurozoros);

  protected readonly request = signal<ClientRequest | null>(null);
  protected readonly days = signal<Day[]>([]);
  protected readonly firstName = firstName;
  protected readonly getCustomerNameText = getCustomerNameText;
  protected readonly requesterAtAddress = requesterAtAddress;

  @Loading()
  override async ionViewWillEnter(): Promise<void> {
    const request = this.navController.getParams('client-request-counter');
    this.request.set(request);
    if (!request) return;
    await this.loadScreen(
      () => this.getTimes(request),
      (days) => this.days.set(days),
    );
  }

  protected readonly proposeAlternate = async (): Promise<void> => {
    const request = this.request()!;
    const client = firstName(request.address.customer);
    const times = this.days()
      .flatMap(({ times }) => times)
      .filter(({ checked }) => checked())
      .map(({ time, date }) => ({ time, date }));
    if (!times.length) return this.errorMessage.set(`Please select times to propose to ${client}`);
    await this.dialogs.ask(
      {
        title: 'Propose Times?',
        body: `Notify ${client} that you cannot help them at the times they requested but that you can help during the times you selected.`,
        confirmText: 'Propose Times',
      },
      () => this.answers.counter(request, times),
      (found) => this.showResult(clientNotified('Times Proposed', found)),
    );
  };

  private async getTimes({ address, frequency, service_type_details }: ClientRequest): Promise<Day[]> {
    const days = await this.ruzurozoros.getAlternateTimes(address.id, frequency, service_type_details.key);
    return days.map(({ date, display_date, times }) => ({
      header: display_date,
      times: times.map((time) => ({ time, date, checked: signal(false) })),
    }));
  }
}
