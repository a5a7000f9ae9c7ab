/*
 * Draws the fields of a payment option into a form that belongs to the page around it. What the
 * pro enters goes straight into that form's controls, so the component has no outputs and no
 * saving of its own. The texts that differ between the pages come in as inputs.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { SelectItem } from '@/ui-kit/select/select-item';
import type { PaymentOptionForm } from './payment-option-form';

/** What the screens that add and edit a payment option both show. */
@Component({
  selector: 'payment-option-fields',
  imports: [DeroUiComponentsModule, ReactiveFormsModule],
  template: `
    <dero-row class="field-bottom-padding" align="center"
      ><dero-text body="Add a new option for Clients to pay invoices."
    /></dero-row>
    <dero-card [formGroup]="form()">
      <dero-row class="field-bottom-padding">
        <dero-select
          formControlName="paymentType"
          [items]="types()"
          [label]="typeLabel()"
          [errorMessage]="typeError()"
          [submitted]="submitted()"
        />
      </dero-row>
      @if (form().showAccountNameField()) {
        <dero-row class="field-bottom-padding"
          ><dero-input formControlName="accountName" label="Account Name"
        /></dero-row>
      }
      <dero-row><dero-textarea formControlName="notes" label="Notes" /></dero-row>
      <dero-checkbox formControlName="preferred" [items]="[{ viewValue: preferredLabel() }]" />
    </dero-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PaymentOptionFieldsComponent {
  /**
   * The template looks up `paymentType`, `accountName`, `notes` and `preferred` by name, so
   * renaming a control means changing it there too. The form also decides whether the account name
   * is shown.
   */
  readonly form = input.required<PaymentOptionForm>();
  /**
   * The values are the numeric ids that end up in `paymentType`.
   */
  readonly types = input.required<SelectItem<number>[]>();
  readonly typeLabel = input.required<string>();
  readonly typeError = input.required<string>();
  /**
   * Becomes the label of the single item in the checkbox list.
   */
  readonly preferredLabel = input.required<string>();
  /**
   * Handed on to the kind's select alone; the other fields here don't receive it.
   */
  readonly submitted = input.required<boolean>();
}
