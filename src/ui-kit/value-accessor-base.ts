import { Directive, inject, signal, WritableSignal } from '@angular/core';
import { ControlValueAccessor, NgControl } from '@angular/forms';

/** Holds the value of a kit field and carries it to and from the form control bound on its element. */
@Directive()
export abstract class ValueAccessorBase<T> implements ControlValueAccessor {
  protected readonly ngControl = inject(NgControl, { self: true, optional: true });

  readonly disableElement: WritableSignal<boolean> = signal(false);
  private readonly innerValue = signal<T | null | undefined>(undefined);
  private readonly changed: ((value: T | null | undefined) => void)[] = [];
  private readonly touched: (() => void)[] = [];

  constructor() {
    if (this.ngControl) this.ngControl.valueAccessor = this;
  }

  get value(): T | null | undefined {
    return this.innerValue();
  }

  set value(value: T | null | undefined) {
    if (value === this.innerValue()) return;
    this.innerValue.set(value);
    for (const notify of this.changed) notify(value);
  }

  writeValue(value: T | null | undefined): void {
    this.innerValue.set(value);
  }

  registerOnChange(notify: (value: T | null | undefined) => void): void {
    this.changed.push(notify);
  }

  registerOnTouched(notify: () => void): void {
    this.touched.push(notify);
  }

  touch(): void {
    for (const notify of this.touched) notify();
  }

  setDisabledState(disabled: boolean): void {
    this.disableElement.set(disabled);
  }
}
