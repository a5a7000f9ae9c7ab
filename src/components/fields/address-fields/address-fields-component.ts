/*
 * Connects the address search, the unit and the zip code to one AddressGroup, which holds all
 * values and rules. What the search reports flows back into the group: a chosen address fills zip
 * code, city, state and position, while its errors and its question are stored for the
 * confirmation card to show. The country, in turn, sets the zip field's mask and keyboard and
 * limits the search.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { AutocompleteAddressComponent } from '../autocomplete-address/autocomplete-address-component';
import type { AddressGroup } from './address-group';

/** Street with suggestions, unit and zip code, for a card; `<address-confirmation>` belongs below that card. */
@Component({
  selector: 'address-fields',
  imports: [AutocompleteAddressComponent, DeroUiComponentsModule, ReactiveFormsModule],
  template: `
    @let address = group();
    <dero-auto-complete-address
      [addressFormControl]="address.controls.address"
      [countryCode]="address.countryCode() || undefined"
      [submitted]="submitted()"
      (invalidAddressError)="address.setInvalidAddressError($event)"
      (noAddressPickedUpdate)="address.noAddressPickedTemplate.set($event)"
      (onAddressChosen)="address.choseItem($event)"
      (onError)="address.searchError.set($event)"
    />
    @if (unitLabel()) {
      <dero-input
        icon="icons/business-outline.svg"
        errorMessage="Please enter a valid address"
        [formControl]="address.controls.unit"
        [label]="unitLabel()"
        [submitted]="submitted()"
      />
    }
    <dero-input
      icon="icons/location-outline.svg"
      [customMask]="address.zipCodeMask()"
      [errorMessage]="zipError()"
      [formControl]="address.controls.zip"
      [inputMode]="address.zipKeyboard()"
      [label]="zipLabel()"
      [submitted]="submitted()"
    />
  `,
  styleUrl: './field-stack.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddressFieldsComponent {
  readonly group = input.required<AddressGroup>();
  /**
   * Passed to every field, so that their errors appear together.
   */
  readonly submitted = input(false);
  /** Empty leaves the field out. */
  readonly unitLabel = input('Unit / Suite');
  /**
   * Changes only the caption; mask and rule follow the group's country.
   */
  readonly zipLabel = input('Zipcode');
  /**
   * The one text for a missing code and for one that breaks the country's pattern, so it has to
   * fit both.
   */
  readonly zipError = input('Please enter a valid zip code');
}
