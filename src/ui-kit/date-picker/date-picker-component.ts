import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  input,
  OnChanges,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { MatDatepickerInput, MatDatepickerModule } from '@angular/material/datepicker';
import { MatFormFieldModule } from '@angular/material/form-field';
import { MatInput } from '@angular/material/input';
import { dayjs } from '@/utils/date-provider';
import { ErrorMessageComponent } from '../error-message/error-message-component';
import { FieldBase } from '../field-base';
import { FieldLabelComponent } from '../field-label/field-label-component';
import { CALENDAR_PROVIDERS } from './day-adapter';

/** A field for one day, chosen in a month calendar. */
@Component({
  selector: 'dero-datepicker',
  imports: [MatDatepickerModule, MatFormFieldModule, MatInput, ErrorMessageComponent, FieldLabelComponent],
  providers: CALENDAR_PROVIDERS,
  templateUrl: './date-picker-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DatePickerComponent extends FieldBase<Date | string> implements OnChanges {
  readonly noPastDates = input(false, { transform: booleanAttribute });
  readonly minDate = input<Date>();
  /** Keep a value that lies before the minimum, such as an earlier hour of the same day. */
  readonly minSameDate = input(false, { transform: booleanAttribute });
  readonly optionChange = output<Date | null>();

  private readonly field = viewChild.required<MatDatepickerInput<Date>>(MatDatepickerInput);
  protected readonly earliest = signal<Date | undefined>(undefined);

  constructor() {
    super();
    // Not bound in the template, which would take away a typed text that is no day.
    this.afterWrite(() => (this.field().value = this.value));
  }

  ngOnChanges(): void {
    this.earliest.set(this.noPastDates() ? dayjs().startOf('day').toDate() : this.minDate());
    if (!this.minSameDate() && this.beforeThanMinDate()) this.boundControl()?.setValue(null);
  }

  protected changeDate(day: Date | null): void {
    this.value = day;
    this.optionChange.emit(day);
  }

  private beforeThanMinDate(): boolean {
    const earliest = this.earliest();
    return !!this.value && !!earliest && dayjs(this.value).isBefore(earliest);
  }
}
