import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  output,
  signal,
  type TemplateRef,
  viewChild,
} from '@angular/core';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { AddressForm, type AddressPrediction } from '@/core/place/address-form';
import { GoogleGeocode } from '@/core/place/google-geocode';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** What the map service knows of a chosen address; each part can be missing. */
export interface ChosenAddress {
  zipcode: string;
  state: string;
  city: string;
  latitude?: number | '';
  longitude?: number | '';
}

const NOT_VALIDATED =
  'We could not validate your address with Google. Please enter an address that can be found with Google Maps and select an option.';
const SEARCH_FAILED = 'An error occurred when getting address information. Please type another address.';

/** The address field of all forms: offers addresses while the pro types and looks up the chosen one. */
@Component({
  selector: 'dero-auto-complete-address',
  imports: [DeroUiComponentsModule, ReactiveFormsModule],
  templateUrl: './autocomplete-address-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AutocompleteAddressComponent {
  private readonly addressForm = inject(AddressForm);
  private readonly geocode = inject(GoogleGeocode);

  readonly addressFormControl = input.required<FormControl<string | null>>();
  readonly countryCode = input<string>();
  readonly submitted = input(false);
  /** Why the address can't be saved; empty when it can. */
  readonly invalidAddressError = output<string>();
  readonly onError = output<string>();
  readonly onAddressChosen = output<ChosenAddress>();
  /** The question for the right address, for the screen to show where it likes. */
  readonly noAddressPickedUpdate = output<TemplateRef<unknown>>();

  private readonly noAddressPicked = viewChild.required<TemplateRef<unknown>>('noAddressPicked');
  protected readonly predictions = signal<AddressPrediction[]>([]);
  private readonly isValidated = signal(true);
  private chosenText?: string;
  private lastInvalidAddressError?: string;
  /** Searches and choices are numbered, and an answer counts unless one to a later number came before it. */
  private asked = 0;
  private answered = 0;

  protected readonly radioButtonAddress = computed(() =>
    this.predictions().map((prediction) => ({ ...prediction, viewValue: prediction.display })),
  );
  protected readonly asksForAddress = computed(
    () => this.submitted() && !this.isValidated() && this.predictions().length > 0,
  );

  constructor() {
    afterNextRender(() => this.noAddressPickedUpdate.emit(this.noAddressPicked()));
  }

  protected async updateSearch(): Promise<void> {
    const number = ++this.asked;
    const text = this.addressFormControl().value ?? '';
    this.validate();
    const predictions = await this.addressForm.updateSearch(text, this.countryCode()).catch(() => undefined);
    if (!this.isNews(number)) return;

    if (predictions) this.predictions.set(predictions);
    this.onError.emit(predictions ? '' : SEARCH_FAILED);
  }

  protected async chooseItem(prediction: AddressPrediction): Promise<void> {
    const number = ++this.asked;
    this.answered = number;
    const address = await this.lookUp(prediction).catch(() => undefined);
    if (!this.isNews(number)) return;
    if (!address) return this.onError.emit(SEARCH_FAILED);

    this.onAddressChosen.emit(address);
    this.predictions.set([]);
    this.chosenText = prediction.value;
    this.validate();
  }

  protected confirmAddress(prediction: AddressPrediction): void {
    void this.chooseItem(prediction);
    this.addressFormControl().setValue(prediction.value);
  }

  private async lookUp(prediction: AddressPrediction): Promise<ChosenAddress> {
    const zipcode = await this.addressForm.chooseItem(prediction);
    const { state, city } = await this.addressForm.getAdditonalAddressInfo(prediction.placeId);
    const { latitude, longitude } = await this.geocode.getLatLong(prediction.placeId);
    return { zipcode, state, city, latitude, longitude };
  }

  private isNews(number: number): boolean {
    if (number < this.answered) return false;
    this.answered = number;
    return true;
  }

  /** The position that the screen holds fits only the chosen text; an empty field is up to its `required` rule. */
  private validate(): void {
    const address = this.addressFormControl().value?.trim();
    this.isValidated.set(!address || address === this.chosenText);
    const text = this.isValidated() ? '' : NOT_VALIDATED;
    if (text === this.lastInvalidAddressError) return;
    this.lastInvalidAddressError = text;
    this.invalidAddressError.emit(text);
  }
}
