/*
 * Collects the rating, the answer on the to-dos and the answer on the plan, and writes them into
 * the job's sync record as the job ends. Entering fills the form from that record, so answers
 * given before are there again. Finishing reads the record anew, decides whether the pro still
 * counts as having left early, then either adds the finishing moment with the answers or, if that
 * moment is there already, changes the answers alone. The completion is opened last, once the
 * record is up to date.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { mwMoments } from '@/api/mw-moments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { SliderTriggerComponent } from '@/components/on-site/slider-trigger/slider-trigger-component';
import { Loading } from '@/core/loading/loading';
import { tdate } from '@/pipes/dero-date-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { JobCompletion } from '@/workflow/job-completion';
import { MWRules } from '@/workflow/mw-rules';
import { MWService } from '@/workflow/mw-service';
import { MWStore } from '@/workflow/mw-store';
import type { DidToDos, SyncRecord } from '@/workflow/progress';
import type { WorkflowJob } from '@/workflow/workflow-job';
import { StarRatingComponent } from './star-rating-component';

const SOURCE = 'finish-job';

/** The pro's word on the client and the to-dos, then the end of the job. */
@Component({
  selector: 'finish-job-page',
  imports: [
    DeroUiComponentsModule,
    ReactiveFormsModule,
    SliderTriggerComponent,
    StarRatingComponent,
    TopNavComponent,
  ],
  templateUrl: './finish-job-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class FinishJobPage {
  private readonly jobCompletion = inject(JobCompletion);
  private readonly mwRules = inject(MWRules);
  private readonly mwService = inject(MWService);
  private readonly mwStore = inject(MWStore);

  protected readonly job = signal<WorkflowJob | undefined>(undefined);
  protected readonly showPlanCard = signal(false);
  protected readonly rating = signal(0);
  protected readonly didToDos = new FormControl<DidToDos | ''>('', { nonNullable: true });
  protected readonly plan = new FormControl<'yes' | 'no' | ''>('', { nonNullable: true });

  protected readonly didToDosItems = [
    { viewValue: 'Yes', value: 'yes' },
    { viewValue: 'No - To-Dos were not accurate', value: 'no_not_accurate' },
    { viewValue: 'No - Client asked for other things', value: 'no_client_asked_other_things' },
  ];
  /**
   * An empty client name falls back to "the Client" as well, since the test is for any falsy
   * value.
   */
  protected readonly planItems = computed(() => [
    { viewValue: `Yes - Accept ${this.job()?.client || 'the Client'}'s Full Plan`, value: 'yes' },
    { viewValue: 'No Thank You', value: 'no' },
  ]);
  protected readonly planTime = computed(() => {
    // The empty object keeps this from throwing while no job is loaded. For a job on a Tuesday
    // from 9:00 to 12:00 the sentence reads "Tuesday at 9:00am to 12:00pm".
    const { startTime, endTime } = this.job() ?? {};
    return `This means you will be available for them ${tdate(startTime, 'dddd')} at ${tdate(startTime, 'h:mma')} to ${tdate(endTime, 'h:mma')}.`;
  });

  async ionViewWillEnter(): Promise<void> {
    const record = await this.mwStore.getSyncData();
    this.showPlanCard.set(!!record?.job.showUpgradePlanCard);
    // The answers of a completion that failed would be overwritten by an empty form.
    const { jobRating, didToDos, upgradePlan } = record?.data ?? {};
    // An unanswered rating is saved as null, so it is skipped here and the signal keeps its value.
    if (jobRating) this.rating.set(jobRating);
    if (didToDos) this.didToDos.setValue(didToDos);
    // The record holds a boolean, in which "no" and no answer are both false. Only true can
    // therefore be put back; a "no" has to be chosen again.
    if (upgradePlan) this.plan.setValue('yes');
    this.job.set(await this.mwStore.getJobInProgress());
  }

  protected readonly finishJob = () => this.finish(this.job()!);

  @Loading()
  private async finish(job: WorkflowJob): Promise<void> {
    const { id } = job;
    // A pro comes back here when the phone went off before all was sent.
    const record = await this.mwStore.getSyncDataOf(id);
    // The finishing moment in the record is the sign that an earlier run got at least this far.
    const hasEnded = !!record?.data.moments.some(({ moment }) => moment === mwMoments.jobFinished.name);
    // The mark is only ever kept or dropped here, never newly set. Before the finishing moment, a
    // marked pro who is near the home and no longer too early gets false; one who is still far
    // away keeps true. After it, the mark stays without asking the rules, because time and place
    // now say nothing about when the job ended.
    const leftEarly = !!record?.data.leftEarly && (hasEnded || !(await this.hasStayed(job)));
    // Works on the record it is handed, which hides the outer one of the same name, so changes
    // made since that was read aren't lost. It can't wait for the rules itself, which is why
    // leftEarly is settled beforehand.
    const addAnswers = (record: SyncRecord): SyncRecord => ({
      ...record,
      shouldSync: true,
      // The pro has finished the job after all.
      leaving: undefined,
      data: {
        ...record.data,
        leftEarly,
        didToDos: this.didToDos.value || null,
        jobRating: this.rating() || null,
        upgradePlan: this.plan.value === 'yes',
      },
    });
    // Only the answers change here; adding the moment again would put it into the record twice.
    if (hasEnded) await this.mwStore.changeSyncData(id, addAnswers);
    else await this.mwService.addMomentToSyncData(mwMoments.jobFinished, SOURCE, id, {}, addAnswers);
    await this.jobCompletion.openForJobInProgress();
  }

  /** A pro who wanted to leave early may have worked to the end after all. */
  private async hasStayed(job: WorkflowJob): Promise<boolean> {
    // Both must hold: late enough and near the home. When it is still too early, the position
    // isn't checked at all.
    return !(await this.mwRules.isTooEarlyToFinish()) && !(await this.mwRules.isFarFromHome(job));
  }
}
