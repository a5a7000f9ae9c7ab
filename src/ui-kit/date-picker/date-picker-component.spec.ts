/*
 * Binds a date field to a form control, types into its input by DOM events, and compares the day
 * the control holds with the text on show. A fixed clock and time zone make the expected days the
 * same on every machine.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { dayjs } from '@/utils/date-provider';
import { DatePickerComponent } from './date-picker-component';

@Component({
  imports: [ReactiveFormsModule, DatePickerComponent],
  template: '<dero-datepicker [formControl]="control" />',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Screen {
  readonly control = new FormControl<Date | string | null>('2026-05-20');
}

describe('a date field', () => {
  let fixture: ComponentFixture<Screen>;
  let input: HTMLInputElement;

  beforeEach(async () => {
    // West of Greenwich, a date-only text read as UTC midnight falls on the evening before, so a
    // wrong reading shows up here.
    vi.stubEnv('TZ', 'America/Los_Angeles');
    // Only Date is faked, so real timers still run for whenStable. With today at May 13, "1/15"
    // has passed and means 2027, while "5/13" stays in 2026 although it is already nine o'clock.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 4, 13, 9) });
    fixture = TestBed.createComponent(Screen);
    await fixture.whenStable();
    input = fixture.nativeElement.querySelector('input');
  });
  afterEach(() => vi.useRealTimers());

  it('shows a written date-only text as that day', () => expect(input.value).toBe('5/20/2026'));

  it.each([
    ['2027-01-15', '2027-01-15', '1/15/2027'],
    ['1/15', '2027-01-15', '1/15/2027'],
    ['5/13', '2026-05-13', '5/13/2026'],
    ['1/15/27', '2027-01-15', '1/15/2027'],
    ['15/1/2027', '2027-01-15', '1/15/2027'],
    ['2/31/2027', null, '2/31/2027'],
    ['soon', null, 'soon'],
    ['', null, ''],
  ])('takes %o as %s', async (typed, day, shown) => {
    input.focus();
    input.value = typed;
    input.dispatchEvent(new InputEvent('input'));
    input.dispatchEvent(new Event('change'));
    input.blur();
    await fixture.whenStable();
    const { value } = fixture.componentInstance.control;
    // The hour proves local midnight; a null on either side passes through && unformatted.
    expect([value && dayjs(value).format('YYYY-MM-DD HH'), input.value]).toEqual([day && `${day} 00`, shown]);
  });
});
