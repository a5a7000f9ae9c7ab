/*
 * Turns the cleanings handed over by navigation into display rows, keeps the ids of the ticked
 * ones in a signal, and on confirmation sends the ids left unticked together with the chosen
 * reason. Before sending, it asks whether the jobs are still today's. The answers then decide
 * between a success message, the "confirmed before" message and a move to the check-in page.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { FormControl, Validators } from '@angular/forms';
import { OnRails } from '@/api/on-rails';
import { CancelReasonComponent } from '@/components/fields/cancel-reason/cancel-reason-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { JobColumnsComponent } from '@/components/job/job-columns/job-columns-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { tcurrency } from '@/pipes/dero-currency-pipe';
import { ttime } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { clientName, jobLength } from '@/utils/job-texts';

const CALLED_OUT = { header: 'You Successfully Called Out', body: 'Your Clients have been notified.' };
const CONFIRMED_BEFORE = {
  header: 'Already Checked In',
  // An earlier try may have called the pro out of some of them.
  body: 'Your jobs for today were confirmed before, so this call-out has changed nothing. Please check in the Jobs Page which jobs you still have. To call out of one, tap it there.',
};

/** Calls the pro out of the ticked jobs of today; the others count as confirmed. */
@Component({
  selector: 'check-in-call-out-page',
  imports: [CancelReasonComponent, DeroUiComponentsModule, JobColumnsComponent, TopNavComponent],
  templateUrl: './check-in-call-out-page.html',
  styles: `
    .job {
      display: grid;
      grid-template-columns: auto 1fr;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class CheckInCallOutPage extends FormBase {
  private readonly navController = inject(CustomNavController);
  private readonly onRails = inject(OnRails);

  private readonly cleanings = this.navController.getParam('check-in-call-out', 'cleanings', true) ?? [];
  protected readonly reason = new FormControl<number | null>(null, Validators.required);
  protected readonly checked = signal<number[]>([]);
  /** The last tap found a job ticked. */
  protected readonly choseCleaning = signal(true);

  /**
   * Built once from the navigation parameter, so the rows stay fixed while the ticks change. If
   * the formatted price is empty it is filtered out, which leaves "Call Out" without a colon.
   */
  protected readonly jobs = this.cleanings.map(({ job, customer, ruzurozoro_job, call_out_price }) => ({
    id: job.id,
    timeLines: [ttime(job.start_time), jobLength(job.duration_in_minutes)],
    client: clientName(customer),
    repeatClient: ruzurozoro_job?.repeat_client,
    price: ['Call Out', tcurrency(call_out_price)].filter(Boolean).join(': '),
  }));

  protected check(id: number, checked: boolean): void {
    // Makes a new array in both cases, because a signal that gets the same array back notifies
    // nobody.
    this.checked.update((ids) => (checked ? [...ids, id] : ids.filter((other) => other !== id)));
  }

  protected readonly confirm = (): Promise<void> => {
    // Set before submit, so the flag is up to date whatever becomes of the reason field. With
    // nothing ticked the callback gives false and callOut isn't reached.
    this.choseCleaning.set(this.checked().length > 0);
    return this.submit(this.reason, () => this.choseCleaning() && this.callOut());
  };

  private async callOut(): Promise<void> {
    const checked = this.checked();
    // What is sent are the jobs that stay: with jobs 1, 2 and 3 and only 2 ticked, kept is [1, 3].
    // Ticking every job sends an empty list.
    const kept = this.jobs.map(({ id }) => id).filter((id) => !checked.includes(id));
    let result = CALLED_OUT;
    if (await this.onRails.areOfToday(this.cleanings)) {
      const isNew = await this.onRails.confirmCleanings(kept, this.reason.value!);
      // Only an exact false from areCalledOut changes the message; an answer such as undefined
      // leaves the success text.
      if (!isNew && (await this.onRails.areCalledOut(checked)) === false) result = CONFIRMED_BEFORE;
    } else if (!(await this.onRails.areCalledOut(checked))) {
      // Nothing was sent on this path. If the jobs turn out to be called out already, the success
      // message below is shown instead.
      if (this.isActive) await this.navController.navigateForward('check-in');
      return;
    }
    await this.showResult({ ...result, buttonText: 'Go To Jobs', buttonRoute: 'jobs' });
  }
}
