import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { PrivatePayments } from '@/api/private-payments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { FormerSender } from '@/core/gateway/former-sender';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { SelectItem } from '@/ui-kit/select/select-item';
import { PaymentOptionFieldsComponent } from './payment-option-fields-component';
import { buildPaymentTypeItems, optionResult, PaymentOptionForm } from './payment-option-form';

/** Adds a way of paying that the pro does not offer yet. */
@Component({
  selector: 'add-client-payment-setting-page',
  imports: [
    DeroUiComponentsModule,
    LoadPlaceholderComponent,
    PaymentOptionFieldsComponent,
    ReactiveFormsModule,
    TopNavComponent,
  ],
  templateUrl: './add-client-payment-setting-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AddClientPaymentSettingPage extends Timeout {
  private readonly navController = inject(CustomNavController);
  private readonly privatePayments = inject(PrivatePayments);
  private readonly sender = inject(FormerSender);

  protected readonly form = new PaymentOptionForm();
  protected readonly types = signal<SelectItem<number>[]>([]);

  override async ionViewWillEnter(): Promise<void> {
    const existing = this.navController.getParam('add-client-payment-setting', 'paymentOptions', true);
    if (!existing) return;
    this.form.patchValue({ preferred: true });
    await this.loadScreen(
      () => this.privatePayments.getEligiblePaymentTypes(),
      (eligible) => this.types.set(buildPaymentTypeItems(eligible, existing)),
    );
  }

  protected readonly addSetting = () =>
    this.submit(this.form, async () => {
      const type = this.form.value.paymentType!;
      const fields = this.form.buildPayload();
      await this.sender.sendOnce({
        name: `paymentOption/${type}`,
        content: fields.third_party_account_name,
        evidence: async () => {
          const options = await this.privatePayments.getPaymentOptions();
          const added = options.filter(
            ({ team_payment_option_type }) => team_payment_option_type.id === type,
          );
          return added.map(({ id }) => String(id));
        },
        // Only what isn't offered yet can be chosen.
        known: [],
        send: () =>
          this.privatePayments.addPaymentOption({
            team_payment_options: [{ team_payment_option_type_id: type, ...fields }],
          }),
        goOn: (id) =>
          this.privatePayments.editPaymentOption({ ...fields, team_payment_option_id: Number(id) }),
      });
      await this.showResult(optionResult('Option Added'));
    });
}
