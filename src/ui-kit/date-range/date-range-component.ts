/*
 * Lets the user pick a ready-made range or mark days in a calendar, and writes the result into a
 * form group handed in by the screen. A ready-made choice fills the group at once from
 * getTimeRange. "Custom" first empties the days and remembers the former state, then opens the
 * calendar; closing it with a day still lacking puts that state back. The option signal and the
 * group's customStringSelect are kept in step by writing both in one place.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  input,
  linkedSignal,
  output,
  viewChild,
} from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { MatDatepickerModule, MatDateRangePicker } from '@angular/material/datepicker';
import { MatFormFieldModule } from '@angular/material/form-field';
import { MatSelectModule } from '@angular/material/select';
import { dayjs } from '@/utils/date-provider';
import { CALENDAR_PROVIDERS } from '../date-picker/day-adapter';
import { ErrorMessageComponent } from '../error-message/error-message-component';
import { FieldBase } from '../field-base';
import { FieldLabelComponent } from '../field-label/field-label-component';
import { getTimeRange, RANGE_OPTIONS } from './time-range';

type DateValue = Date | string | null;

type DateRangeForm = FormGroup<{
  start: FormControl<DateValue>;
  end: FormControl<DateValue>;
  customStringSelect: FormControl<string | null>;
}>;

/** A field for a range of days: a ready-made one, or one marked in a calendar. */
@Component({
  selector: 'dero-daterange',
  imports: [
    MatDatepickerModule,
    MatFormFieldModule,
    MatSelectModule,
    ReactiveFormsModule,
    ErrorMessageComponent,
    FieldLabelComponent,
  ],
  providers: CALENDAR_PROVIDERS,
  templateUrl: './date-range-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DateRangeComponent extends FieldBase<never> {
  readonly dateRangeForm = input<DateRangeForm>();
  override readonly label = input<string | undefined>('Date Range');
  readonly selectOptions = input(RANGE_OPTIONS);
  readonly rangeOption = input<string | null>();
  readonly appearance = input<'fill' | 'outline'>('outline');
  /** The key of a chosen ready-made range. */
  readonly stringDateOption = output<string>();
  readonly customDateOption = output<DateRangeForm['value']>();

  private readonly calendar = viewChild<MatDateRangePicker<Date>>('calendar');
  /**
   * Can be set here, but starts over from rangeOption whenever that input changes.
   */
  protected readonly option = linkedSignal(() => this.rangeOption() ?? null);
  /**
   * The state to return to if the calendar closes without a full range.
   */
  private beforeCustom?: DateRangeForm['value'];

  protected readonly chosenDays = computed(() => {
    // A form group's value is no signal; reading this counter makes the text follow the group's
    // events.
    this.controlEvents();
    const { start, end } = this.dateRangeForm()?.value ?? {};
    return this.option() === 'custom' && start && end
      ? `${dayjs(start).format('M/D/YYYY')} – ${dayjs(end).format('M/D/YYYY')}`
      : undefined;
  });

  /**
   * Needs a bound form group. For a ready-made range the key is emitted before the group is
   * written, so a listener reading the group at that moment still finds the former days.
   */
  protected selectOption(option: string): void {
    if (option === 'custom') {
      const { start, end } = this.dateRangeForm()!.value;
      this.beforeCustom = { customStringSelect: this.option(), start, end };
      this.write({ customStringSelect: option, start: null, end: null });
      // Once the list of options has closed and given back the focus.
      setTimeout(() => this.calendar()?.open());
    } else {
      this.stringDateOption.emit(option);
      this.write({ customStringSelect: option, ...getTimeRange(option) });
    }
  }

  protected emitOptionChange(): void {
    const range = this.dateRangeForm()!.value;
    if (range.start && range.end) this.customDateOption.emit(range);
  }

  /**
   * With "Today" chosen before, picking "Custom", marking only a first day and closing brings back
   * "Today" with its start and end.
   */
  protected calendarClosed(): void {
    const { start, end } = this.dateRangeForm()!.value;
    if (this.beforeCustom && !(start && end)) this.write(this.beforeCustom);
  }

  /**
   * FieldBase takes validity from this group and counts its events, which chosenDays relies on.
   */
  protected override judged(): DateRangeForm | undefined {
    return this.dateRangeForm();
  }

  private write(range: DateRangeForm['value']): void {
    this.option.set(range.customStringSelect ?? null);
    this.dateRangeForm()!.patchValue(range);
  }
}
