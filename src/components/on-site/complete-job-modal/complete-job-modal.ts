import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
  signal,
} from '@angular/core';
import { MatProgressBar } from '@angular/material/progress-bar';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { type CompletionResult, JobCompletion } from '@/workflow/job-completion';
import type { ToDoContext } from '@/workflow/to-do-context';
import { ToDosProvider } from '@/workflow/to-dos-provider';

type SyncStatus = 'isSyncing' | 'clearStore' | 'clearStoreConfirmed' | CompletionResult['status'];

/** Shows how the completion of a job goes, and what the pro can do when it fails. */
@Component({
  selector: 'complete-job-modal',
  imports: [...DeroUiComponentsModule, MatProgressBar],
  templateUrl: './complete-job-modal.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class CompleteJobModal implements OnInit {
  private readonly completion = inject(JobCompletion);

  readonly context = input.required<ToDoContext>();

  protected readonly uploads = inject(ToDosProvider).uploads;
  /** Where nothing is counted, the bar only shows that something happens. */
  private readonly percentComplete = signal(10);
  protected readonly state = signal<Omit<CompletionResult, 'status'> & { status: SyncStatus }>({
    status: 'isSyncing',
    title: 'Syncing Data',
  });

  /** The server has taken a private job's completion, and what follows it has failed. */
  protected readonly isAccepted = signal(false);

  /** The completion itself is the last step. */
  protected readonly percent = computed(() => {
    const { total, uploaded } = this.uploads();
    return total ? (uploaded / (total + 1)) * 100 : this.percentComplete();
  });

  protected readonly failed = computed(() =>
    ['APIError', 'badInternetError', 'clearStore'].includes(this.state().status),
  );

  ngOnInit(): void {
    void this.completeJob();
  }

  protected readonly completeJob = async (): Promise<void> => {
    this.state.set({ status: 'isSyncing', title: 'Syncing Data' });
    setTimeout(() => this.percentComplete.update((percent) => Math.min(percent + 5, 95)), 1000);
    const result = await this.completion.complete(this.context());
    if (this.context().page === 'PrivateJobPage')
      this.isAccepted.set(await this.completion.isAccepted(this.context()));
    this.state.set(result);
  };

  /** Asks first: what goes is lost. */
  protected async clearJobData(): Promise<void> {
    if (this.state().status !== 'clearStore') {
      return this.state.set({ status: 'clearStore', title: 'Clear Job Data?' });
    }
    await this.completion.clearJobData();
    this.state.set({ status: 'clearStoreConfirmed', title: 'Job Data Cleared' });
  }

  protected readonly goBack = () => this.completion.close();

  protected readonly leaveAcceptedJob = () => this.completion.leaveAcceptedJob(this.context());

  protected readonly goToPageAfterSync = (): Promise<void> =>
    this.completion.goToPageAfterSync(this.context());
}
