import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { Team } from '@/api/team';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import type { ScreenParams } from '@/core/navigation/screen-params';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { priceRequired, readPrice } from '@/utils/money';
import { JobCompletion } from '@/workflow/job-completion';
import { sharedSyncContext } from '@/workflow/to-do-context';

/** Asks for the length of a link's hourly job, or the price of one that is priced later, and completes it. */
@Component({
  selector: 'shared-complete-job-page',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  templateUrl: './shared-complete-job-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class SharedCompleteJobPage extends FormBase {
  private readonly completion = inject(JobCompletion);
  private readonly navController = inject(CustomNavController);
  private readonly store = inject(RodeDuvoruv);

  protected readonly lengthItems = inject(Team).buildJobHourItems();
  protected readonly form = inject(NonNullableFormBuilder).group({
    length: [null as number | null, Validators.required],
    price: ['', priceRequired],
  });
  protected readonly params = signal<ScreenParams['shared-complete-job'] | null>(null);

  protected readonly isHourly = computed(() => this.params()?.billingType === 'hourly');

  ionViewWillEnter(): void {
    const params = this.navController.getParams('shared-complete-job', false);
    // A screen that lay covered is used again for another link.
    if (params?.uuid !== this.params()?.uuid) this.form.reset();
    this.params.set(params);
  }

  protected readonly completeJob = () =>
    this.submit(this.form.controls[this.isHourly() ? 'length' : 'price'], async () => {
      const { uuid, jobId, billingType, isPrivateJob, proEmail, hasAccount } = this.params()!;
      const { length, price } = this.form.getRawValue();
      const asked = this.isHourly() ? { duration: length! } : { amount: readPrice(price)! };
      await this.store.saveAll({ sharedJobDuration: asked.duration, sharedJobBillingAmount: asked.amount });
      const sharedJob = {
        billingType,
        isPrivate: isPrivateJob,
        proEmail,
        proState: hasAccount ? 'active' : '',
      };
      await this.completion.open({ ...sharedSyncContext(uuid), jobId, sharedJob, asked });
    });
}
