/*
 * Takes a new amount for one job and then leads back to that job's screen. On entry the job handed
 * over is stored in a signal, which selects the wording, and the form is reset to the job's
 * current amount. Saving turns the text back into a number and takes the id from the same signal,
 * so entry must have set the job before.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { PrivateClient, type PrivateJob } from '@/api/private-client';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { isHourly, isUnpriced } from '@/utils/job-price';
import { priceRequired, priceText, readPrice } from '@/utils/money';
import { ServiceHeadingComponent } from '../private-job/service-heading-component';

const RATE_TEXTS = { title: 'Edit Hourly Rate', label: 'Hourly rate', error: 'Please select a rate.' };
const PRICE_TEXTS = { title: 'Edit Job Price', label: 'Job price', error: 'Please select a price.' };

/** Changes the price of one private job, or its hourly rate. */
@Component({
  selector: 'edit-private-job-price',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, ServiceHeadingComponent, TopNavComponent],
  templateUrl: './edit-private-job-price-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class EditPrivateJobPricePage extends FormBase {
  private readonly navController = inject(CustomNavController);
  private readonly privateClient = inject(PrivateClient);

  protected readonly form = inject(NonNullableFormBuilder).group({ price: ['', priceRequired] });
  protected readonly job = signal<PrivateJob | undefined>(undefined);

  /**
   * Title, label and error are switched as one set, so they can't disagree. While there is no job
   * yet, the price texts apply.
   */
  protected readonly texts = computed(() => {
    const job = this.job();
    return job && isHourly(job) ? RATE_TEXTS : PRICE_TEXTS;
  });

  ionViewWillEnter(): void {
    const job = this.navController.getParam('edit-private-job-price', 'job', true)?.job;
    this.job.set(job);
    // An unpriced job starts with an empty field, so its stored amount isn't offered as if it were
    // a real price.
    this.form.reset({ price: job && !isUnpriced(job) ? priceText(job.amount) : '' });
  }

  protected readonly save = () =>
    this.submit(this.form, async () => {
      const { id } = this.job()!;
      // The assertion on the price relies on `priceRequired` having turned down text that
      // `readPrice` can't read.
      await this.privateClient.editPrivateJobPrice({ amount: readPrice(this.form.value.price)! }, id);
      // The new price is stored by now; if the page is no longer active, a message takes the place
      // of a navigation.
      if (!this.isActive) return this.showResult({ header: 'Price Updated' });
      await this.navController.navigateForward(`private-job/${id}`, undefined, { replaceUrl: true });
    });
}
