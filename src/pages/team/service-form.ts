/*
 * Holds the reactive form for a service and translates between the API's record and the form's
 * values. A service comes in through populateForm, is edited as control values with the price as
 * text, and leaves through buildPayload as a request body. The billing type steers the rest: its
 * changes are copied into a signal, and that signal decides whether the cost control is enabled
 * and whether a rate is read.
 */
import { computed, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, Validators } from '@angular/forms';
import type { BillingType } from '@/api/job-records';
import {
  DEFAULT_SERVICE_TYPE,
  type FrequencyOption,
  type TeamService,
  type TeamServiceBody,
} from '@/api/team';
import { priceRequired, priceText, readPrice } from '@/utils/money';
import { setEnabled } from '@/utils/set-enabled';

/** The state of the forms that add and edit a service. Create it in an injection context. */
export class ServiceForm {
  private readonly builder = inject(NonNullableFormBuilder);

  readonly group = this.builder.group({
    category: this.builder.control<number | null>(null, Validators.required),
    serviceName: ['', Validators.required],
    description: ['', Validators.required],
    allowOnWebsite: true,
    billingType: this.builder.control<BillingType | null>('flat_rate', Validators.required),
    serviceCost: ['', priceRequired],
    timeToBlock: this.builder.control<number | null>(null, Validators.required),
    frequency: this.builder.control<FrequencyOption>('one_time_or_recurring', Validators.required),
  });
  readonly showAdvancedSettings = signal(false);
  /**
   * Copies the control's value, because a computed can track a signal but not a form control. It
   * starts at 'flat_rate' like the control, so hasRate is true from the start.
   */
  readonly billingType = signal(this.group.controls.billingType.value);

  readonly hasRate = computed(() => this.billingType() === 'flat_rate' || this.billingType() === 'hourly');

  constructor() {
    // Must be subscribed before populateForm runs, since patching the group is what brings a
    // loaded billing type into the signal.
    this.group.controls.billingType.valueChanges.subscribe((type) => this.changeBillingType(type));
  }

  populateForm(service: TeamService): void {
    this.group.patchValue({
      category: service.service_type?.id ?? DEFAULT_SERVICE_TYPE,
      serviceName: service.name,
      description: service.description,
      allowOnWebsite: service.bookable_online,
      // "undetermined" can't be saved, so the pro has to choose another type.
      billingType: service.billing_type === 'undetermined' ? null : service.billing_type,
      timeToBlock: service.duration_to_block_off,
      frequency: service.frequency_options,
    });
    // Comes after the patch, which has already run changeBillingType, so hasRate speaks for the
    // new service. An hourly service gets its rate as text; one without a rate gets an empty cost.
    this.group.controls.serviceCost.setValue(this.hasRate() ? priceText(service.user_new_rate) : '');
  }

  /** The request body of a valid form; it has no rates for a service that is priced later. */
  buildPayload(): TeamServiceBody {
    // The raw value includes disabled controls, which the group's plain value would leave out.
    const values = this.group.getRawValue();
    // The assertions here and below rely on the validators, so call this on a valid form.
    const rate = this.hasRate() ? readPrice(values.serviceCost)! : 0;
    return {
      name: values.serviceName,
      description: values.description,
      service_type_id: values.category!,
      frequency_options: values.frequency,
      duration_to_block_off: values.timeToBlock!,
      billing_type: values.billingType!,
      bookable_online: values.allowOnWebsite,
      ...(values.billingType !== 'price_later' && { user_new_rate: rate, user_repeat_rate: rate }),
    };
  }

  private changeBillingType(type: BillingType | null): void {
    // Set first, because hasRate on the next line is computed from it.
    this.billingType.set(type);
    setEnabled(this.group.controls.serviceCost, this.hasRate());
  }
}
