/*
 * Keeps one reactive form for a job's editable values and turns it into most of a job draft. The
 * inputs fill it once on init, over the defaults set where the group is built. Picking a service
 * then overwrites price and description from the matching team entry, and two signals decide which
 * of those fields show. The parent reads the result through getValueFromFormGroup, which leaves
 * out the service name, so the caller has to add it.
 */
import { TitleCasePipe } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  type OnInit,
  signal,
  untracked,
} from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import type { PlanFrequency } from '@/api/job-records';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { SelectItem } from '@/ui-kit/select/select-item';
import { removeHourAndTimezoneFromDate } from '@/utils/dates';
import { priceRequired, priceText } from '@/utils/money';
import { setEnabled } from '@/utils/set-enabled';
import type { JobDraft } from './job-draft';
import { PrivateJobFieldsService, type ServiceEntry } from './private-job-fields-service';

/** Date, time, frequency, service, price and description of a private job that is added or moved. */
@Component({
  selector: 'private-reschedule-form',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TitleCasePipe, TitledCardComponent],
  templateUrl: './private-reschedule-form-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PrivateRescheduleFormComponent implements OnInit {
  private readonly fields = inject(PrivateJobFieldsService);

  readonly rescheduleType = input.required<string>();
  readonly teamServiceTypes = input.required<ServiceEntry[]>();
  readonly teamServiceItems = input.required<SelectItem<string>[]>();
  readonly disableFrequencyDropdown = input(false);
  readonly submitted = input(false);
  /** Put into the form once; price and description stay hidden until a service is picked. */
  readonly formData = input<Pick<JobDraft, 'price' | 'description' | 'service' | 'frequency'>>();

  readonly form = inject(NonNullableFormBuilder).group({
    price: ['', priceRequired],
    date: [this.fields.setTomorrowDate() as Date | null, Validators.required],
    frequency: ['once' as PlanFrequency, Validators.required],
    service: ['', Validators.required],
    startTime: ['8:00', Validators.required],
    description: ['', Validators.required],
  });
  protected readonly times = this.fields.mountTimes();
  private readonly servicePicked = signal(false);
  /** Empty while the price isn't the pro's to set here. */
  protected readonly priceLabel = signal('');

  protected readonly frequencies = computed(() => this.fields.mountFrequencies(this.formData()?.frequency));
  /**
   * A prefilled description that is empty makes the form invalid. After a submit the field
   * therefore shows even if no service was picked, so the pro can see what is missing.
   */
  protected readonly showsDescription = computed(
    () => this.servicePicked() || (this.submitted() && this.formData()?.description === ''),
  );

  constructor() {
    // Only the input is tracked. Signals read while the control is switched stay out of the
    // effect's dependencies.
    effect(() => {
      const locked = this.disableFrequencyDropdown();
      untracked(() => setEnabled(this.form.controls.frequency, !locked));
    });
  }

  /**
   * Signal inputs have no values yet in the constructor, so the patch waits for this hook. Without
   * formData the empty patch leaves the defaults in place.
   */
  ngOnInit(): void {
    this.form.patchValue(this.formData() ?? {});
  }

  /** Only for a valid form. */
  getValueFromFormGroup(): Omit<JobDraft, 'serviceName'> {
    // The raw value includes disabled controls, so a locked frequency still reaches the draft;
    // form.value would drop it. The date may be null by type, and only the required validator
    // backs the assertion below.
    const value = this.form.getRawValue();
    return {
      ...value,
      date: removeHourAndTimezoneFromDate(value.date!),
      startTimeLabel: this.fields.getSelectedStartTime(value.startTime),
    };
  }

  protected populatePriceInput(service: string): void {
    this.servicePicked.set(true);
    // If a key occurs twice, the last entry wins. An unknown key leaves price, label and
    // description as they were.
    const entry = this.teamServiceTypes().findLast(({ key }) => key === service);
    if (!entry) return;
    const { price, billingType, description } = entry;
    // Prices come in hundredths. An hourly 4500 gets the label "Hourly Rate" and the text of
    // priceText(4500); with price_later the label is empty and the control gets "45". A price of 0
    // gives "0", so the control is filled even while it has no label.
    const showsPrice = price !== 0 && billingType !== 'price_later';
    this.priceLabel.set(!showsPrice ? '' : billingType === 'hourly' ? 'Hourly Rate' : 'Price');
    this.form.patchValue({ price: showsPrice ? priceText(price) : String(price / 100), description });
  }
}
