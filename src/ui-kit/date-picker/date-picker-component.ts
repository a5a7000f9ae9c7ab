import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  input,
  OnChanges,
  output,
  signal,
} from '@angular/core';
import { provideNativeDateAdapter } from '@angular/material/core';
import { MatDatepickerModule } from '@angular/material/datepicker';
import { MatFormFieldModule } from '@angular/material/form-field';
import { MatInput } from '@angular/material/input';
import { dayjs } from '@/utils/date-provider';
import { ErrorMessageComponent } from '../error-message/error-message-component';
import { FieldBase } from '../field-base';
import { FieldLabelComponent } from '../field-label/field-label-component';

/** A field for one day, chosen in a month calendar. */
@Component({
  selector: 'dero-datepicker',
  imports: [MatDatepickerModule, MatFormFieldModule, MatInput, ErrorMessageComponent, FieldLabelComponent],
  providers: [provideNativeDateAdapter()],
  templateUrl: './date-picker-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DatePickerComponent extends FieldBase<Date | string> implements OnChanges {
  readonly noPastDates = input(false, { transform: booleanAttribute });
  readonly minDate = input<Date>();
  /** Keep a value that lies before the minimum, such as an earlier hour of the same day. */
  readonly minSameDate = input(false, { transform: booleanAttribute });
  readonly optionChange = output<Date | null>();

  protected readonly earliest = signal<Date | undefined>(undefined);
  // A date-only string means a local day, but the calendar would parse it as UTC.
  protected readonly day = computed(() => (this.value ? dayjs(this.value).toDate() : null));

  ngOnChanges(): void {
    this.earliest.set(this.noPastDates() ? dayjs().startOf('day').toDate() : this.minDate());
    if (!this.minSameDate() && this.beforeThanMinDate()) this.value = null;
  }

  protected changeDate(day: Date | null): void {
    this.value = day;
    this.optionChange.emit(day);
  }

  private beforeThanMinDate(): boolean {
    const day = this.day();
    const earliest = this.earliest();
    return !!day && !!earliest && day < earliest;
  }
}
