/*
 * Mounts one kit field at a time on a form control and checks that both agree after typing,
 * writing from code, resetting, and swapping the mask or the control. The helpers imitate a user
 * key by key, since masks rework the text after each one. The tests first choose a kind of field,
 * then wait for it to settle, then type and compare. One test types early on purpose, to cover the
 * time before a telephone field is ready.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { DeroUiComponentsModule } from './dero-ui-components-module';
import { MaskOptions, namedMask } from './input/masks';

@Component({
  imports: [ReactiveFormsModule, DeroUiComponentsModule],
  template: `
    @switch (kind()) {
      @case ('input') {
        <dero-input [formControl]="control()" [customMask]="mask()" submitted errorMessage="Say more." />
      }
      @case ('phone') {
        <dero-input-international-phone [formControl]="control()" defaultCountryCode="US" />
      }
      @case ('checkbox') {
        <dero-checkbox [formControl]="control()" [items]="[{ viewValue: 'Yes' }]" />
      }
      @case ('select') {
        <dero-select [formControl]="control()" [items]="items" />
      }
      @case ('radio') {
        <dero-radio-button [formControl]="control()" [items]="items" />
      }
      @case ('textarea') {
        <dero-textarea [formControl]="control()" />
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Screen {
  readonly kind = signal('');
  readonly mask = signal<MaskOptions | undefined>(undefined);
  /**
   * A signal, so that a test can put another control behind the same field.
   */
  readonly control = signal(new FormControl<unknown>(''));
  readonly items = ['a', 'b'].map((value) => ({ value, viewValue: value }));
}

const US = { mask: '00000' };
const CANADA = { mask: '*** ***' };
/**
 * With lazy off the percent sign stands in the input even without a number, so an empty field does
 * not have an empty text.
 */
const PERCENT = { mask: 'num%', lazy: false, blocks: { num: { mask: Number } } };

describe('a field and its control', () => {
  let fixture: ComponentFixture<Screen>;
  let screen: Screen;
  // The control bound at first; it stays the old one when a test swaps the screen's control.
  let control: FormControl<unknown>;

  // Looks the element up at each call, so a field drawn anew is found; before show there is none.
  const find = <T = HTMLInputElement>(selector: string): T => fixture.nativeElement.querySelector(selector);
  const field = () => find('[matInput]');

  // The second wait for stability draws what the dynamic imports have brought.
  async function settle() {
    await fixture.whenStable();
    await vi.dynamicImportSettled();
    await fixture.whenStable();
  }

  async function show(kind: string, mask?: MaskOptions) {
    screen.kind.set(kind);
    screen.mask.set(mask);
    await settle();
  }

  // Imitates one keystroke in front of a closing percent sign. The keydown goes out while the old
  // text and caret are in place, so a listener can note them; the new text and caret must be set
  // before the input event. Typing 0 into "5%" gives "50%" with the caret behind the 0.
  function edit(change: (text: string) => string, inputType: string) {
    const input = field();
    input.focus();
    // Matches the empty end as well, so the result is never null.
    const [suffix] = /%?$/.exec(input.value)!;
    const beforeCaret = input.value.replace(/%$/, '');
    input.setSelectionRange(beforeCaret.length, beforeCaret.length);
    input.dispatchEvent(new KeyboardEvent('keydown'));
    const changed = change(beforeCaret);
    input.value = changed + suffix;
    input.setSelectionRange(changed.length, changed.length);
    input.dispatchEvent(new InputEvent('input', { inputType, bubbles: true }));
  }

  const type = (keys: string) => [...keys].forEach((key) => edit((text) => text + key, 'insertText'));

  // Takes away the last digit even if other signs follow it: "(305) " becomes "(30) ". The mask
  // may regroup the text before the next round.
  function erase(digits: number) {
    for (let count = 0; count < digits; count++)
      edit((text) => text.replace(/\d(?=\D*$)/, ''), 'deleteContentBackward');
  }

  beforeEach(() => {
    fixture = TestBed.createComponent(Screen);
    screen = fixture.componentInstance;
    control = screen.control();
  });

  it.each([
    ['an amount', namedMask('currencyMask'), '$5'],
    ['a percentage', PERCENT, '5%'],
  ])('hands over nothing once %s is erased', async (_name, mask, typed) => {
    await show('input', mask);
    type('5');
    expect(control.value).toBe(typed);
    // What remains is a bare "$" or "%", which must not reach the control as a value.
    edit((text) => text.replace('5', ''), 'deleteContentBackward');
    expect(control.value).toBe('');
  });

  // Two digits behind the comma make it a decimal sign, three make it a grouping one. "0,505" and
  // "1234,505" cannot be grouped numbers, so there the comma starts the cents and the third digit
  // is dropped. After a point the cents are full at two digits, and later keys change nothing.
  it.each([
    ['85,50', '$85.50'],
    ['1,234', '$1,234'],
    ['1,234,56', '$1,234.56'],
    ['0,505', '$0.50'],
    ['1.234', '$1.23'],
    ['1.234,50', '$1.23'],
    ['1234,505', '$1,234.50'],
  ])('takes the comma in %s for what it is', async (typed, held) => {
    await show('input', namedMask('currencyMask'));
    type(typed);
    expect([control.value, field().value]).toEqual([held, held]);
  });

  it('groups what is left of an amount anew', async () => {
    await show('input', namedMask('currencyMask'));
    type('1,234');
    // Erasing the 4 leaves "$1,23", which must become $123 and not be read as one dollar and 23
    // cents.
    erase(1);
    expect(control.value).toBe('$123');
    control.setValue('$85.00');
    await settle();
    type(',50');
    expect(control.value).toBe('$85.00');
  });

  it('takes "85,500" for a key too many where cents stand behind a comma', async () => {
    // Stands in for a region that writes decimals with a comma. The spy is removed before the
    // comparison, so a failed expectation cannot leave it behind for other tests.
    const region = vi.spyOn(Number.prototype, 'toLocaleString').mockReturnValue('0,5');
    await show('input', namedMask('currencyMask'));
    type('85,500');
    const taken = control.value;
    control.setValue('');
    await settle();
    type('1,234');
    region.mockRestore();
    expect([taken, control.value]).toEqual(['$85.50', '$1,234']);
  });

  it.each([
    [CANADA, 'K1A 0B1'],
    [undefined, 'K1A0B1'],
  ])('keeps a written value when the mask changes to %o', async (mask, held) => {
    await show('input', US);
    // Not settled before the mask changes, so the field meets the new value and the new mask
    // together.
    control.setValue('K1A0B1');
    await show('input', mask);
    expect([control.value, field().value]).toEqual([held, held]);
  });

  it('writes only to the control that it is bound to now', async () => {
    await show('input');
    screen.control.set(new FormControl<unknown>(''));
    await settle();
    type('x');
    expect([control.value, screen.control().value]).toEqual(['', 'x']);
  });

  it('drops its error line after a silent write', async () => {
    control.addValidators(Validators.required);
    await show('input');
    expect(fixture.nativeElement.textContent).toContain('Say more.');
    // The subscription in FieldBase hears nothing of this write; the line goes away through its
    // ngAfterContentChecked.
    control.setValue('enough', { emitEvent: false });
    await settle();
    expect(fixture.nativeElement.textContent).not.toContain('Say more.');
  });

  it.each([
    ['input', 7, '$7.00'],
    ['phone', '3055550199', '+13055550199'],
  ])('%s stays silent and pristine on a prefill and a reset', async (kind, written, held) => {
    const emitted: unknown[] = [];
    // Subscribed before the field exists, so an emission while it is being set up would be noticed
    // too.
    control.valueChanges.subscribe((value) => emitted.push(value));
    await show(kind, namedMask('currencyMask'));
    control.setValue(written, { emitEvent: false });
    await settle();
    // The control takes on the field's own form of the value, 7 as "$7.00", without valueChanges
    // firing.
    expect([control.value, control.valid]).toEqual([held, true]);
    control.reset(null, { emitEvent: false });
    await settle();
    expect([field().value, control.value, control.pristine, emitted]).toEqual(['', null, true, []]);
  });

  describe('when the screen takes a change back in its handler', () => {
    async function refuseAllBut(value: unknown, kind: string) {
      control.setValue(value);
      // Writes back silently, or the handler would call itself without end. The control ends with
      // the value it had before the click, so a field that only looks for a changed value would
      // keep showing the refused one.
      control.valueChanges.subscribe(() => control.setValue(value, { emitEvent: false }));
      await show(kind);
    }

    it('the box is cleared', async () => {
      await refuseAllBut(false, 'checkbox');
      find('input').click();
      await settle();
      expect(find('input').checked).toBe(false);
    });

    it('the select shows the former choice', async () => {
      await refuseAllBut('a', 'select');
      find('mat-select').click();
      await settle();
      // Material draws the options in an overlay outside the fixture, so the whole document is
      // searched; index 1 is "b".
      document.querySelectorAll<HTMLElement>('mat-option')[1].click();
      await settle();
      expect(find('.mat-mdc-select-value').textContent.trim()).toBe('a');
    });

    it('the former radio button is on', async () => {
      await refuseAllBut('a', 'radio');
      find('input[value=b]').click();
      await settle();
      expect(find('input:checked').value).toBe('a');
    });

    it('the text area shows the former text', async () => {
      await refuseAllBut('a', 'textarea');
      type('b');
      await settle();
      expect(field().value).toBe('a');
    });
  });

  it('judges no typed telephone number before its rule is there, and leaves the caret where it is', async () => {
    screen.kind.set('phone');
    // Draws the field without waiting for dynamic imports, so the digits arrive before it is ready
    // and reach the control without a country code.
    fixture.detectChanges();
    type('305550199');
    expect([control.value, control.valid]).toEqual(['305550199', false]);
    field().setSelectionRange(5, 5);
    await settle();
    // The caret stood behind five digits, "30555", and must stand behind the same five once
    // brackets and a space are added: position 8.
    expect([field().value, field().selectionStart]).toEqual(['(305) 550-199', '(305) 55'.length]);
    expect(document.activeElement).toBe(field());
  });

  describe('for a telephone number', () => {
    beforeEach(() => show('phone'));

    // Without a plus the number counts as American, and a leading 1 is taken as the country code,
    // not doubled. A plus lets another country be typed. "+1305555" is too short and stays
    // invalid, but is still handed over as typed so far.
    it.each([
      ['3055550199', '+13055550199', true],
      ['13055550199', '+13055550199', true],
      ['3051550199', '+13051550199', false],
      ['305555', '+1305555', false],
      ['+1 305 555 0199', '+13055550199', true],
      ['+44 7400 123456', '+447400123456', true],
      ['+4', '+4', false],
      ['+', '+', false],
    ])('takes %s as %s, valid: %s', (keys, held, valid) => {
      type(keys);
      // Compared without settling: value and validity must be right as soon as the last key is in.
      expect([control.value, control.valid]).toEqual([held, valid]);
    });

    it('has no error once it is erased', () => {
      type('305');
      erase(3);
      // An empty field passes the number rule; demanding an entry is left to other validators.
      expect([control.value, control.valid]).toEqual(['', true]);
    });

    it('moves its rule to the next control', async () => {
      screen.control.set(new FormControl<unknown>(''));
      await settle();
      // Three digits are no full number, so the new control turns invalid only if the rule has
      // reached it.
      type('305');
      expect([control.valid, screen.control().valid]).toEqual([true, false]);
    });
  });
});
