/*
 * Edits the parking, entry and closing notes of an address handed over by navigation, and saves
 * them in one request. The form is built once from the stored values, with empty ones where
 * nothing is stored. Paid or free parking decides which controls take part: the constructor and
 * `clearFields` both run the step that switches the payment fields on or off. That step doesn't
 * watch the form, so a changed parking kind has to go through `clearFields`.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { PrivateClient } from '@/api/private-client';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { setEnabled } from '@/utils/set-enabled';

/** How to park at, get into and close up a private client's address. */
@Component({
  selector: 'edit-access-notes-page',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TitledCardComponent, TopNavComponent],
  templateUrl: './edit-access-notes-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class EditAccessNotesPage extends FormBase {
  private readonly formBuilder = inject(NonNullableFormBuilder);
  private readonly privateClient = inject(PrivateClient);

  /**
   * Class fields initialize in order, so this must stay above `stored` and the two groups, which
   * read it.
   */
  private readonly params = inject(CustomNavController).getParams('edit-access-notes');
  private readonly stored = this.params?.address.parking;
  /**
   * Null stands for no choice yet, which `Validators.required` rejects, while it accepts false,
   * the value for free parking.
   */
  protected readonly parking = this.formBuilder.group({
    max_parking_cost: [this.stored?.max_parking_cost ?? null, Validators.required],
    paid_parking: [this.stored?.paid_parking ?? null, Validators.required],
    parking_notes: [this.stored?.parking_notes ?? '', Validators.required],
    parking_pay_with: [this.stored?.parking_pay_with ?? null, Validators.required],
    parking_spot: [this.stored?.parking_spot ?? null, Validators.required],
  });
  /**
   * `home_close` has no validator and may stay empty. The nested group is the same instance as
   * `parking`, so changes there count in the whole form's value and validity.
   */
  protected readonly form = this.formBuilder.group({
    home_access: [this.params?.address.home_access ?? '', Validators.required],
    home_close: this.params?.address.home_close ?? '',
    parking: this.parking,
  });
  protected readonly isPaid = signal(false);

  protected readonly parkingKinds = [
    { viewValue: 'Free', value: false },
    { viewValue: 'Paid', value: true },
  ];
  protected readonly paidSpots = [
    { viewValue: 'Meter', value: 'meter' },
    { viewValue: 'Paid Lot', value: 'paidlot' },
  ];
  protected readonly freeSpots = [
    { viewValue: 'Street', value: 'street' },
    { viewValue: 'Their Spot / Driveway', value: 'myspot' },
    { viewValue: 'Guest Parking', value: 'guest' },
  ];
  protected readonly payWith = [
    { viewValue: 'Cash', value: 'cash' },
    { viewValue: 'Card', value: 'card' },
  ];
  /**
   * The label is in dollars and the value in cents: index 0 gives "Max $1" with 100, index 29
   * gives "Max $30" with 3000.
   */
  protected readonly maximums = Array.from({ length: 30 }, (_, index) => ({
    viewValue: `Max $${index + 1}`,
    value: (index + 1) * 100,
  }));

  constructor() {
    super();
    this.askForReimbursement();
  }

  protected readonly saveChanges = () =>
    this.submit(this.form, async () => {
      const { address, clientId } = this.params!;
      // `getRawValue` includes disabled controls, so with free parking the two payment keys are
      // still sent, as null once `clearFields` has run.
      await this.privateClient.updatePrivateAddress(this.form.getRawValue(), address.id);
      await this.showResult({
        header: 'Notes Saved',
        body: 'The Access Notes for this Client has been updated.',
        buttonText: 'Ok',
        buttonRoute: `private-client/${clientId}`,
      });
    });

  protected clearFields(): void {
    // Free and paid parking offer different spots, so a spot chosen for one kind has no entry in
    // the other's list. The notes and the parking kind itself are kept.
    this.parking.patchValue({ parking_spot: null, parking_pay_with: null, max_parking_cost: null });
    this.askForReimbursement();
  }

  private askForReimbursement(): void {
    const { paid_parking, parking_pay_with, max_parking_cost } = this.parking.controls;
    // A kind that isn't chosen yet is null and counts as not paid.
    this.isPaid.set(!!paid_parking.value);
    // Angular leaves disabled controls out of validation, so the required payment fields don't
    // block saving when parking is free.
    for (const control of [parking_pay_with, max_parking_cost]) setEnabled(control, this.isPaid());
  }
}
