/*
 * Supplies the choices and forms behind the kit's field samples. One builder makes every sample
 * form from the keys of a single filled-in record, so the four states differ only in their values,
 * their submitted flag and whether they are disabled. The option lists use the same values as that
 * record, which lets a filled form point at an existing choice. The date range has a form of its
 * own, and two actions imitate a slow success and a failure.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

type Value = string | number | boolean | null;

@Component({
  selector: 'gallery-field-section',
  imports: [ReactiveFormsModule, DeroUiComponentsModule],
  templateUrl: './field-section.html',
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FieldSection {
  /**
   * The value comes from the position, so the labels must stay in half-hour steps from one hour:
   * index 3 gives 1 + 3 / 2 = 2.5, the value of "2.5 hours".
   */
  protected readonly hours = ['1 hour', '1.5 hours', '2 hours', '2.5 hours', '3 hours', '3.5 hours'].map(
    (viewValue, index) => ({ value: 1 + index / 2, viewValue }),
  );
  protected readonly notes = [
    { value: 'is_internal', viewValue: 'Internal note', icon: 'icons/lock-closed.svg' },
    { value: 'public_reply', viewValue: 'Public note', icon: 'icons/people.svg' },
  ];
  protected readonly answers = [
    { value: 'yes', viewValue: 'Yes' },
    { value: 'no', viewValue: 'No, but I can borrow one for as long as the job takes' },
  ];
  protected readonly results = [
    { value: 'not_done', viewValue: 'Not Done' },
    { value: 'done', viewValue: 'Done' },
  ];
  /**
   * The position becomes the value as a string, so "Ana Ruiz" has '0', which is the client in the
   * filled record.
   */
  protected readonly clients = ['Ana Ruiz', 'Anton Berg', 'Lea Roth'].map((display, id) => ({
    display,
    value: `${id}`,
  }));

  /**
   * Every entry builds a form of its own, so disabling the last leaves the filled one before it
   * editable.
   */
  protected readonly states = [
    { submitted: false, form: buildForm() },
    { submitted: true, form: buildForm() },
    { submitted: true, form: buildForm(FILLED) },
    { submitted: true, form: disabled(buildForm(FILLED)) },
  ];
  protected readonly range = new FormGroup({
    start: new FormControl<Date | string | null>(null),
    end: new FormControl<Date | string | null>(null),
    customStringSelect: new FormControl<string | null>(null),
  });

  protected readonly send = () => new Promise((resolve) => setTimeout(resolve, 2000));
  protected readonly attach = () => Promise.reject(new Error('The photo could not be saved.'));
}

const FILLED = {
  email: 'ana.ruiz@example.com',
  price: 1234.5,
  phone: '+15551234567',
  client: '0',
  hours: 2,
  minutes: 3,
  note: 'is_internal',
  date: '2024-05-10',
  answer: 'yes',
  result: 'done',
  terms: true,
  message: 'The key is under the mat.',
};

/**
 * A key that isn't passed becomes null and fails the required check, so calling this without
 * values gives an invalid form. The ?? keeps false, 0 and an empty string as they are.
 */
function buildForm(values: Partial<typeof FILLED> = {}) {
  const controls = Object.keys(FILLED).map((name) => [
    name,
    new FormControl<Value>(values[name as keyof typeof FILLED] ?? null, Validators.required),
  ]);
  // Object.fromEntries loses the names of the keys; the cast brings them back for typed access to
  // the controls.
  return new FormGroup(Object.fromEntries(controls) as Record<keyof typeof FILLED, FormControl<Value>>);
}

function disabled(form: ReturnType<typeof buildForm>) {
  // disable() returns nothing, hence the separate return. Angular leaves disabled controls out of
  // validation.
  form.disable();
  return form;
}
