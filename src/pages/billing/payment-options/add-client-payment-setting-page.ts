/*
 * Lets the pro choose a kind of payment and adds it as an option. The options already offered come
 * from the previous screen and, together with the eligible kinds from the server, determine the
 * choices. Saving goes through `Sender.sendOnce`, which gets the ways to send the option, to look
 * up one that was made, and to go on from it.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { PrivatePayments } from '@/api/private-payments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Sender } from '@/core/gateway/sender';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { SelectItem } from '@/ui-kit/select/select-item';
import { sameText } from '@/utils/texts';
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
  private readonly sender = inject(Sender);

  protected readonly form = new PaymentOptionForm();
  protected readonly types = signal<SelectItem<number>[]>([]);

  override async ionViewWillEnter(): Promise<void> {
    const existing = this.navController.getParam('add-client-payment-setting', 'paymentOptions', true);
    // Without the list of existing options the choices can't be worked out, so nothing is loaded.
    if (!existing) return;
    // Ticked at the start; `patchValue` leaves the other fields as they are.
    this.form.patchValue({ preferred: true });
    await this.loadScreen(
      () => this.privatePayments.getEligiblePaymentTypes(),
      (eligible) => this.types.set(buildPaymentTypeItems(eligible, existing)),
    );
  }

  protected readonly addSetting = () =>
    this.submit(this.form, async () => {
      const content = { type: this.form.value.paymentType!, ...this.form.buildPayload() };
      // The content keeps `type` for the lookup, while the requests need the fields without it:
      // adding sends it as `team_payment_option_type_id`, and editing doesn't send it.
      const { type, ...fields } = content;
      await this.sender.sendOnce({
        name: `paymentOption/${type}`,
        form: this.mark,
        content,
        text: this.types().find(({ value }) => value === type)?.viewValue ?? '',
        // An option counts as the one sent when its type, account name and notes agree. The
        // comparison uses `sent` rather than the form, which may have been changed since.
        // `preferred` plays no part in it.
        lookUp: async (sent) =>
          (await this.privatePayments.getPaymentOptions())
            .filter(({ team_payment_option_type }) => team_payment_option_type?.id === sent.type)
            .filter((option) => sameText(option.third_party_account_name, sent.third_party_account_name))
            .filter((option) => sameText(option.notes, sent.notes))
            .map(({ id }) => String(id)),
        // Only what isn't offered yet can be chosen.
        known: [],
        // The request takes a list, here with a single option.
        send: () =>
          this.privatePayments.addPaymentOption({
            team_payment_options: [{ team_payment_option_type_id: type, ...fields }],
          }),
        // Changes the option that was made instead of adding another, so the latest fields still
        // arrive. The lookup gives ids as text, and the request wants a number: '42' becomes 42.
        goOn: (made) =>
          this.privatePayments.editPaymentOption({ ...fields, team_payment_option_id: Number(made) }),
      });
      // Reached once `sendOnce` has resolved; if it rejects, no success is shown.
      await this.showResult(optionResult('Option Added'));
    });
}
