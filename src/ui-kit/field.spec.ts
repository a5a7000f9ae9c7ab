/*
 * Puts a text field and a drop-down list into one reactive form and checks them from outside: what
 * the form holds, what the page shows and where the focus lies. Each test gets a fresh screen,
 * changes its signals or form controls, waits for the page to settle and then reads the document.
 * Rendering runs without zone.js, so a field has to tell Angular itself when its state changes.
 */
import { ChangeDetectionStrategy, Component, provideZonelessChangeDetection, signal } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { InputComponent } from './input/input-component';
import { SelectComponent } from './select/select-component';

@Component({
  imports: [ReactiveFormsModule, InputComponent, SelectComponent],
  template: `
    <form [formGroup]="form">
      <dero-input formControlName="text" [mask]="mask()" [submitted]="submitted()" errorMessage="Say more." />
      <dero-select formControlName="hours" [items]="hours()" />
    </form>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Screen {
  readonly mask = signal('');
  readonly submitted = signal(false);
  readonly hours = signal(choices(5));
  readonly form = new FormGroup({
    text: new FormControl<string | number | null>('', Validators.required),
    hours: new FormControl(2),
  });
}

/**
 * The class above may use this constant although it is declared later, because its field
 * initializers run only when a test creates the screen. Values count from 0, so 5 choices hold 0
 * to 4 and the form's initial 2 is among them.
 */
const choices = (count: number) =>
  Array.from({ length: count }, (_, hour) => ({ value: hour, viewValue: `${hour} hours` }));

describe('a field', () => {
  let fixture: ComponentFixture<Screen>;
  let screen: Screen;
  // Looks the message up anew at each call. No message element and an empty one both give ''.
  const shown = (): string => fixture.nativeElement.querySelector('dero-error-message')?.textContent ?? '';

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideZonelessChangeDetection()] });
    fixture = TestBed.createComponent(Screen);
    screen = fixture.componentInstance;
  });

  it('shows its error only after submission and follows errors that the screen sets', async () => {
    const text = screen.form.controls.text;
    // The empty text already breaks the required rule here, so only the missing submission keeps
    // the message away.
    await fixture.whenStable();
    expect(shown()).toBe('');

    screen.submitted.set(true);
    await fixture.whenStable();
    expect(shown()).toBe('Say more.');

    text.setValue('enough');
    await fixture.whenStable();
    expect(shown()).toBe('');

    // Sets an error without touching the value, so a field that watched value changes alone would
    // miss it. The message is the same whatever the error's key.
    text.setErrors({ taken: true });
    await fixture.whenStable();
    expect(shown()).toBe('Say more.');

    // Angular clears the errors of a control when it is disabled, so the message has to go
    // although the screen still counts as submitted.
    text.disable();
    await fixture.whenStable();
    expect(shown()).toBe('');
  });

  // Columns are the mask, the value the screen writes and the text the form must hold afterwards.
  // A number comes back as text (3.5 as '3.5'), a sixth zipcode digit is cut off, and an unknown
  // mask changes nothing.
  it.each([
    ['currencyMask', 1234.5, '$1,234.50'],
    ['currencyMask', '$7', '$7.00'],
    ['phone', '5551234567', '(555) 123-4567'],
    ['zipcode', '902101', '90210'],
    ['number', 3.5, '3.5'],
    ['no such mask', 'as it is', 'as it is'],
  ])('hands the form what mask %s makes of %s', async (mask, written, held) => {
    screen.mask.set(mask);
    screen.form.controls.text.setValue(written);
    fixture.autoDetectChanges();
    // Polls, because the masked text need not be back in the form as soon as the screen has
    // written its value.
    await vi.waitFor(() => expect(screen.form.controls.text.value).toBe(held));
    expect(fixture.nativeElement.querySelector('dero-input input').value).toBe(held);
  });

  // The count at first render decides and the list then grows to 8 in both cases: 5 stays without
  // a search field, 6 keeps the one it had.
  it.each([
    [5, false],
    [6, true],
  ])('with %i choices at first has a search field: %s', async (count, searchable) => {
    screen.hours.set(choices(count));
    await fixture.whenStable();
    screen.hours.set(choices(8));
    fixture.nativeElement.querySelector('mat-select').click();
    await fixture.whenStable();
    // The open list is rendered in an overlay outside the fixture's element, so the whole document
    // is searched.
    expect(document.querySelector('ngx-mat-select-search') !== null).toBe(searchable);
    // The search field sits in an option of its own, which must not count as a choice.
    expect(document.querySelectorAll('mat-option:not(.contains-mat-select-search)')).toHaveLength(8);
  });

  it('takes the focus back from the search in its list on Escape', async () => {
    screen.hours.set(choices(8));
    await fixture.whenStable();
    const list: HTMLElement = fixture.nativeElement.querySelector('mat-select');
    list.click();
    await vi.waitFor(() => expect(document.activeElement).toHaveProperty('ariaLabel', 'Search'));
    // Without bubbling, a listener on an element around the search field would not hear the key.
    document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
    expect(document.activeElement).toBe(list);
  });
});
