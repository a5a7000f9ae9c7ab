/*
 * Collects the service types, name, address and gender a pro's profile needs and completes the
 * "profile" certification step. Loading fetches the stored record and, if the team has no service
 * types, the list to choose from. Parts already on record are disabled in the form, and saving
 * then takes the address from the record. Saving adds the service types first, finishes the step,
 * refreshes the record and moves on.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { type ServiceType, Team } from '@/api/team';
import { HomeAddressCheckComponent } from '@/components/fields/home-address/home-address-check-component';
import { HomeAddressComponent } from '@/components/fields/home-address/home-address-component';
import { HomeAddressGroup } from '@/components/fields/home-address/home-address-group';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Certification } from '@/core/session/certification';
import { Me, type MeRecord } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { FORM_HAS_ERRORS } from '../form-errors';
import { ServiceTypesComponent } from './service-types-component';

/** The server requires these answers, which the form doesn't ask for. */
const ELIGIBILITY = {
  smartphone: true,
  car: true,
  bank_account: true,
  felony: false,
  legally_eligible: true,
  terms_agree: true,
  referred_by: 'existing_client',
};

/** The first certification step: what the pro offers, and what their profile still lacks. */
@Component({
  selector: 'account-info',
  imports: [
    DeroUiComponentsModule,
    HomeAddressCheckComponent,
    HomeAddressComponent,
    LoadPlaceholderComponent,
    ReactiveFormsModule,
    ServiceTypesComponent,
    TopNavComponent,
  ],
  templateUrl: './onboarding-account-info-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OnboardingAccountInfoPage extends Timeout {
  private readonly builder = inject(NonNullableFormBuilder);
  private readonly certification = inject(Certification);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);
  private readonly team = inject(Team);

  /**
   * Where saving leads to; set on entry, with new-clients as the default.
   */
  private finishPage = '';
  private readonly pro = signal<MeRecord | undefined>(undefined);
  /** Only for a pro who offers none yet. */
  protected readonly offeredTypes = signal<ServiceType[] | undefined>(undefined);
  /**
   * Stays undefined when no types were asked for, and saving then skips adding any.
   */
  protected readonly chosenTypes = signal<number[] | undefined>(undefined);
  protected readonly name = this.builder.group({
    first_name: ['', Validators.required],
    last_name: ['', Validators.required],
  });
  protected readonly address = new HomeAddressGroup();
  /**
   * Holds the name and address groups, so disabling one of them takes it out of the validation of
   * the whole form. The pattern must match the entire value, so the answer "yes" keeps the form
   * invalid and a returning pro can't save here.
   */
  protected readonly form = this.builder.group({
    name: this.name,
    address: this.address,
    gender: ['', Validators.required],
    previouslyCertified: ['', [Validators.required, Validators.pattern('no')]],
  });
  protected readonly genders = [
    { viewValue: 'Male', value: 'male' },
    { viewValue: 'Female', value: 'female' },
    { viewValue: 'Other', value: 'other' },
  ];
  protected readonly certifiedAnswers = [
    { viewValue: 'Yes - I am back', value: 'yes' },
    { viewValue: 'No - I am new', value: 'no' },
  ];

  protected readonly hasName = computed(() => !!this.pro()?.profile.name?.trim());
  protected readonly hasAddress = computed(() => !!this.pro()?.profile.address?.address);
  /**
   * Has no value until the answer first changes, so isBack starts out false.
   */
  private readonly previouslyCertified = toSignal(this.form.controls.previouslyCertified.valueChanges);
  protected readonly isBack = computed(() => this.previouslyCertified() === 'yes');

  constructor() {
    super();
    // The requirement is added on this page's own address group.
    this.address.controls.state.addValidators(Validators.required);
  }

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    this.finishPage = this.navController.getParam('account-info', 'finishPage') ?? 'new-clients';
    // Both requests run together, and the screen is filled only when both have succeeded.
    return this.loadScreen(
      () => Promise.all([this.loadOfferedTypes(), this.me.fetchWithoutCache()]),
      ([types, pro]) => {
        // The record must be set before the two checks below, because hasName and hasAddress are
        // computed from it. Disabled groups no longer block saving with their required fields.
        this.offeredTypes.set(types);
        this.pro.set(pro);
        if (this.hasName()) this.name.disable();
        if (this.hasAddress()) this.address.disable();
      },
    );
  }

  protected readonly save = () =>
    this.submit(this.form, async () => {
      const service_type_ids = this.chosenTypes();
      // Done before the step is finished, so if adding the types fails the step stays unfinished
      // and the pro can try again.
      if (service_type_ids) await this.team.addTeamServiceTypes({ service_type_ids });
      // The address comes from the record if there is one, otherwise from the form. The name is
      // sent only when the record has none; spreading false adds nothing.
      await this.certification.finishStep('profile', {
        gender: this.form.controls.gender.value,
        ...ELIGIBILITY,
        ...(this.hasAddress() ? storedAddress(this.pro()!) : this.enteredAddress()),
        ...(!this.hasName() && this.name.getRawValue()),
      });
      // The next steps read country and home from the stored record; the step is done even if this fails.
      await this.me.fetchWithoutCache().catch(() => undefined);
      // Skipped if the pro has left the screen while the requests were running.
      if (this.isActive) await this.navController.navigateForward(this.finishPage);
    });

  protected override whyInvalid(): string {
    // A P.O. box or an unconfirmed address is explained by the address fields themselves, so the
    // general message is left out.
    const addressSaysWhy = this.address.isPoBox() || this.address.controls.address.hasError('unconfirmed');
    return addressSaysWhy ? '' : FORM_HAS_ERRORS;
  }

  /**
   * A team with two types yields undefined, which means there is nothing to ask; a team with none
   * yields the full list of types.
   */
  private async loadOfferedTypes(): Promise<ServiceType[] | undefined> {
    return (await this.team.getTeamServiceTypes()).length ? undefined : this.team.getServiceTypes();
  }

  /**
   * Picks the fields the step takes from the group's address. The city is left out when it is
   * empty, rather than sent as an empty text.
   */
  private enteredAddress() {
    const { zipcode, address, address2, latitude, longitude, add_state, country_code, city } =
      this.address.toHomeAddress();
    return {
      zipcode,
      address,
      address2,
      latitude,
      longitude,
      add_state,
      country_code,
      ...(city && { city }),
    };
  }
}

/**
 * The coordinates come from the user part of the record, the other fields from the profile. Call
 * it only when the profile has an address, as hasAddress checks.
 */
function storedAddress({ profile, user: { latitude, longitude } }: MeRecord) {
  const { zipcode, address, address2, city, add_state, country_code } = profile.address!;
  return { zipcode, address, address2, latitude, longitude, city, add_state, country_code };
}
