/*
 * Joins a country select to the shared address fields, both working on the one HomeAddressGroup
 * that the parent passes in. The typed values live in that group, not here, so the parent reads
 * and saves them from there. Choosing a country runs through changeCountrySelected, which tells
 * the group.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { AddressFieldsComponent } from '@/components/fields/address-fields/address-fields-component';
import { MultipleCountryService } from '@/core/place/multiple-country-service';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { HomeAddressGroup } from './home-address-group';

/** The fields of the pro's own address, for a card; `<home-address-check>` belongs below that card. */
@Component({
  selector: 'home-address',
  imports: [AddressFieldsComponent, DeroUiComponentsModule, ReactiveFormsModule],
  template: `
    <dero-select
      label="Country"
      icon="icons/home-outline.svg"
      [items]="countryList"
      [formControl]="group().countryControl"
      (optionChange)="changeCountrySelected()"
    />
    <address-fields
      zipLabel="Zip Code"
      zipError="Please enter a valid zipcode"
      [unitLabel]="withUnit() ? 'Unit / Apartment' : ''"
      [group]="group()"
      [submitted]="submitted()"
    />
  `,
  styles: `
    :host {
      display: block;
    }
    dero-select {
      margin-bottom: var(--space-m);
    }
    :host(:not(:last-child)) {
      margin-bottom: var(--space-m);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HomeAddressComponent {
  protected readonly countryList = inject(MultipleCountryService).countryRadioButtonList;

  readonly group = input.required<HomeAddressGroup>();
  readonly submitted = input.required<boolean>();
  /**
   * When false, the address fields get an empty unit label. The group keeps its unit control all
   * the same, and toHomeAddress still sends that control's value.
   */
  readonly withUnit = input(true);

  /**
   * The select writes only to countryControl, which is separate from the group's country, so the
   * new value has to be handed over here.
   */
  protected changeCountrySelected(): void {
    this.group().changeCountry(this.group().countryControl.value);
  }
}
