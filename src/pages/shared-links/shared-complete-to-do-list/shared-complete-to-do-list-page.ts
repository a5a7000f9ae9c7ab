import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { SliderTriggerComponent } from '@/components/on-site/slider-trigger/slider-trigger-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { FormValidators } from '@/utils/form-validators';
import { priceRequired, readPrice } from '@/utils/money';
import { JobCompletion } from '@/workflow/job-completion';
import { sharedListContext } from '@/workflow/to-do-context';

/** Asks who has worked a shared to-do list and at what price, and completes it. */
@Component({
  selector: 'shared-complete-to-do-list-page',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, SliderTriggerComponent, TopNavComponent],
  templateUrl: './shared-complete-to-do-list-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class SharedCompleteToDoListPage extends FormBase {
  private readonly completion = inject(JobCompletion);
  private readonly navController = inject(CustomNavController);
  private readonly store = inject(RodeDuvoruv);

  protected readonly form = inject(NonNullableFormBuilder).group({
    name: ['', Validators.required],
    email: ['', [Validators.required, FormValidators.validateEmail]],
    price: ['', priceRequired],
  });
  protected readonly uuid = signal<string | null>(null);
  protected readonly clientName = signal<string | null>(null);

  ionViewWillEnter(): void {
    const uuid = this.navController.getParam('complete-to-do-list', 'uuid');
    // A screen that lay covered is used again for another link.
    if (uuid !== this.uuid()) this.form.reset();
    this.uuid.set(uuid);
    this.clientName.set(this.navController.getParam('complete-to-do-list', 'clientName'));
  }

  protected readonly completeList = () =>
    this.submit(this.form, async () => {
      const { name, email, price } = this.form.getRawValue();
      const asked = { name, email, amount: readPrice(price)! };
      await this.store.save('sharedListFormPayload', asked);
      await this.completion.open({ ...sharedListContext(this.uuid()!), asked });
    });
}
