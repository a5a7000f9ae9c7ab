/*
 * Runs the address field inside a small host that records what it emits and draws the question it
 * hands out. The map services are replaced by stubs with fixed answers, so a test steers only the
 * search, through `updateSearch`. Typing goes through the real input element, and each step waits
 * for the fixture to settle before it checks anything.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, signal, type TemplateRef } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { FormControl } from '@angular/forms';
import { AddressForm } from '@/core/place/address-form';
import { GoogleGeocode } from '@/core/place/google-geocode';
import { AutocompleteAddressComponent, type ChosenAddress } from './autocomplete-address-component';

/**
 * Stands in for a screen: it owns the control and the submitted flag, and renders the question
 * outside the field.
 */
@Component({
  imports: [AutocompleteAddressComponent, NgTemplateOutlet],
  template: `
    <dero-auto-complete-address
      [addressFormControl]="control"
      [submitted]="submitted()"
      (invalidAddressError)="errors.push($event)"
      (onAddressChosen)="chosen.push($event)"
      (noAddressPickedUpdate)="question.set($event)"
    />
    <ng-container [ngTemplateOutlet]="question()" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Host {
  readonly control = new FormControl('');
  readonly submitted = signal(false);
  readonly question = signal<TemplateRef<unknown> | null>(null);
  readonly errors: string[] = [];
  readonly chosen: ChosenAddress[] = [];
}

/**
 * One string serves as id, value and display text, so a chosen option can be recognised by its
 * text.
 */
const prediction = (value: string) => ({ placeId: value, value, display: value });

describe('AutocompleteAddressComponent', () => {
  const updateSearch = vi.fn();
  let fixture: ComponentFixture<Host>;
  let host: Host;

  const text = () => fixture.nativeElement.textContent;
  // Finds the first option of the question, and null while no question is shown.
  const option = () => fixture.nativeElement.querySelector('mat-radio-button input') as HTMLInputElement;

  async function type(typed: string) {
    const field = fixture.nativeElement.querySelector('dero-auto-complete input');
    field.value = typed;
    // Setting `value` from code fires no event, so the field would not notice the text without
    // this one.
    field.dispatchEvent(new Event('input', { bubbles: true }));
    await fixture.whenStable();
  }

  beforeEach(async () => {
    // Set anew before each test; typing "12" offers "12 Main St".
    updateSearch.mockImplementation(async (typed: string) => [prediction(`${typed} Main St`)]);
    const addressForm = {
      updateSearch,
      chooseItem: async () => '07102',
      getAdditonalAddressInfo: async () => ({ state: 'New Jersey', city: 'Newark' }),
    };
    const geocode = { getLatLong: async () => ({ latitude: 40.7, longitude: -74 }) };
    TestBed.configureTestingModule({
      providers: [
        { provide: AddressForm, useValue: addressForm },
        { provide: GoogleGeocode, useValue: geocode },
      ],
    });
    fixture = TestBed.createComponent(Host);
    host = fixture.componentInstance;
    // The question's template is emitted after the first render, so the host has it only from here
    // on.
    await fixture.whenStable();
  });

  it('asks for the right address once the pro tried to save without choosing one', async () => {
    await type('12');
    expect(host.errors).toHaveLength(1);
    // There are predictions and the text isn't validated, but the question also waits for
    // `submitted`.
    expect(text()).not.toContain('Please confirm');

    host.submitted.set(true);
    await fixture.whenStable();
    expect(text()).toContain('Please confirm your address:');
    option().click();
    await fixture.whenStable();
    expect(host.control.value).toBe('12 Main St');
    expect(host.chosen).toEqual([
      { zipcode: '07102', state: 'New Jersey', city: 'Newark', latitude: 40.7, longitude: -74 },
    ]);
    // The field's text now equals the chosen one, so the error is withdrawn with an empty string.
    expect(host.errors.at(-1)).toBe('');
    expect(text()).not.toContain('Please confirm');

    await type('99 Pasted Rd');
    expect(host.errors.at(-1)).toContain('We could not validate your address');
    // The last choice is remembered, so typing its exact text again is valid without choosing once
    // more.
    await type('12 Main St');
    expect(host.errors.at(-1)).toBe('');
    // The text is judged before the search is awaited, so a failed search can't keep the error
    // from being emitted.
    updateSearch.mockRejectedValueOnce(new Error('offline'));
    await type('12 Main');
    expect(host.errors.at(-1)).toContain('We could not validate your address');
    // An empty field raises no error here; whether it may stay empty is up to the control's own
    // rules.
    await type('');
    expect(host.errors.at(-1)).toBe('');
  });

  it('keeps a choice when an earlier search answers late', async () => {
    let answer = (_predictions: unknown) => {};
    await type('12');
    // Applies to the next search only and leaves it open until `answer` is called.
    updateSearch.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    await type('12 M');
    host.submitted.set(true);
    await fixture.whenStable();
    // The open search has brought nothing yet, so this option is still "12 Main St" from the first
    // one.
    option().click();
    await fixture.whenStable();
    // If the searches are numbers 1 and 2, the choice is number 3. The answer to 2 then comes
    // after 3 has counted, so it is dropped and "12 Mulberry St" is not offered.
    answer([prediction('12 Mulberry St')]);
    await fixture.whenStable();
    expect(host.errors.at(-1)).toBe('');
    expect(text()).not.toContain('Please confirm');
  });
});
