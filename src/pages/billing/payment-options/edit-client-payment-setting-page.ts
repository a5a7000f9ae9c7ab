/*
 * Fills a form from the payment option handed over by the list, then saves the changes or removes
 * the option. Both go through the same edit request, whose payload joins the form's fields with
 * the id of the option. The option itself stays in a signal, because the form doesn't hold its id.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { type PaymentOptionChange, PrivatePayments, type TeamPaymentOption } from '@/api/private-payments';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { PaymentOptionFieldsComponent } from './payment-option-fields-component';
import { optionResult, PaymentOptionForm } from './payment-option-form';

/** Changes or removes a way of paying; its kind stays what it is. */
@Component({
  selector: 'edit-client-payment-setting-page',
  imports: [DeroUiComponentsModule, PaymentOptionFieldsComponent, ReactiveFormsModule, TopNavComponent],
  templateUrl: './edit-client-payment-setting-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class EditClientPaymentSettingPage extends FormBase {
  private readonly dialogs = inject(Dialogs);
  private readonly navController = inject(CustomNavController);
  private readonly privatePayments = inject(PrivatePayments);

  protected readonly form = new PaymentOptionForm();
  protected readonly setting = signal<TeamPaymentOption | null>(null);

  ionViewWillEnter(): void {
    const setting = this.navController.getParam('edit-client-payment-setting', 'setting', true);
    // With no option handed over, the form and the signal stay as they are.
    if (!setting) return;
    // `setValue` demands a value for each control, so a field added to the form has to be added
    // here too. Null texts become empty ones.
    this.form.setValue({
      paymentType: setting.team_payment_option_type.id,
      accountName: setting.third_party_account_name ?? '',
      notes: setting.notes ?? '',
      preferred: setting.is_preferred,
    });
    // Shows the kind but prevents changing it. A disabled control is also left out of the form's
    // `value` and validation.
    this.form.controls.paymentType.disable();
    this.setting.set(setting);
  }

  protected readonly saveChanges = () =>
    this.submit(this.form, async () => {
      await this.privatePayments.editPaymentOption(this.buildPayload());
      await this.showResult(optionResult('Changes Saved'));
    });

  /**
   * Nothing is deleted: the option is sent with the state 'inactive', along with the fields as
   * they stand in the form, including edits not saved before.
   */
  protected removeOption(): Promise<void> {
    return this.dialogs.ask(
      { title: 'Remove Payment Option?', body: '', confirmText: 'Remove Option' },
      () => this.privatePayments.editPaymentOption({ ...this.buildPayload(), state: 'inactive' }),
      optionResult('Option Removed'),
    );
  }

  /**
   * Needs `setting` to be set, since the `!` would otherwise end in an error on reading `id`.
   */
  private buildPayload(): PaymentOptionChange {
    return { ...this.form.buildPayload(), team_payment_option_id: this.setting()!.id };
  }
}
