import { afterRenderEffect, Directive, inject, signal, untracked, WritableSignal } from '@angular/core';
import { AbstractControl, ControlValueAccessor, NgControl } from '@angular/forms';

/** Holds the value of a kit field and carries it to and from the form control bound on its element. */
@Directive()
export abstract class ValueAccessorBase<T> implements ControlValueAccessor {
  private readonly ngControl = inject(NgControl, { self: true, optional: true });

  readonly disableElement: WritableSignal<boolean> = signal(false);
  private readonly innerValue = signal<T | null | undefined>(undefined);
  private readonly writes = signal(0);
  private readonly bindings = signal(0);
  private changed?: (value: T | null | undefined) => void;
  private touched?: () => void;

  constructor() {
    if (this.ngControl) this.ngControl.valueAccessor = this;
  }

  get value(): T | null | undefined {
    return this.innerValue();
  }

  set value(value: T | null | undefined) {
    if (value === this.innerValue()) return;
    this.innerValue.set(value);
    this.changed?.(value);
  }

  writeValue(value: T | null | undefined): void {
    this.innerValue.set(value);
    this.writes.update((count) => count + 1);
  }

  registerOnChange(notify: (value: T | null | undefined) => void): void {
    this.changed = notify;
    this.bindings.update((count) => count + 1);
  }

  registerOnTouched(notify: () => void): void {
    this.touched = notify;
  }

  touch(): void {
    this.touched?.();
  }

  setDisabledState(disabled: boolean): void {
    this.disableElement.set(disabled);
  }

  /** The control bound now; it changes when a form is replaced or a row of a list is removed. */
  protected boundControl(): AbstractControl | null | undefined {
    this.bindings();
    return this.ngControl?.control;
  }

  /**
   * Runs `show` once a write from code is rendered. A template binding isn't enough: it sees no change when
   * the screen takes the user's input back within the same turn.
   */
  protected afterWrite(show: () => void): void {
    afterRenderEffect(() => {
      this.writes();
      untracked(show);
    });
  }

  /** Gives the control a written value as the field shows it, without an event and without making it dirty. */
  protected normalize(value: T): void {
    if (value === this.value) return;
    this.innerValue.set(value);
    this.boundControl()?.setValue(value, { emitEvent: false, emitModelToViewChange: false });
  }
}
