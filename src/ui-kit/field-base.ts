import { _IdGenerator } from '@angular/cdk/a11y';
import {
  booleanAttribute,
  computed,
  Directive,
  effect,
  inject,
  input,
  signal,
  Signal,
  viewChild,
} from '@angular/core';
import { AbstractControl } from '@angular/forms';
import { MatFormFieldControl } from '@angular/material/form-field';
import type { MatInput } from '@angular/material/input';
import type { MatSelect } from '@angular/material/select';
import { ValueAccessorBase } from './value-accessor-base';

/** A kit field with a label and an error line, which shows only once the screen has set `submitted`. */
@Directive()
export abstract class FieldBase<T> extends ValueAccessorBase<T> {
  readonly label = input<string>();
  readonly icon = input<string>();
  /** Screens name it; the icon takes its colour from the state of the field instead. */
  readonly activeIcon = input<string>();
  /** The control or group whose validity counts; the bound control unless given. */
  readonly form = input<AbstractControl>();
  readonly submitted = input(false, { transform: booleanAttribute });
  readonly errorMessage = input<string>();

  private readonly inner = viewChild(MatFormFieldControl);
  protected readonly errorId = inject(_IdGenerator).getId('dero-error-');
  private readonly bindings = signal(0);
  protected readonly controlEvents = signal(0);

  protected readonly invalid = computed(() => {
    this.controlEvents();
    return this.judged()?.invalid ?? false;
  });
  protected readonly hasError = computed(() => this.submitted() && !this.disableElement() && this.invalid());

  /** Whether the field itself is drawn red, besides the error line under it. */
  protected readonly showsInvalid: Signal<boolean> = this.hasError;

  constructor() {
    super();
    effect((onCleanup) => {
      const events = this.judged()?.events.subscribe(() => this.controlEvents.update((count) => count + 1));
      onCleanup(() => events?.unsubscribe());
    });
    // Material would ask the control bound on its own element, and there is none.
    effect(() => {
      const invalid = this.showsInvalid();
      const inner = this.inner() as MatInput | MatSelect | undefined;
      if (!inner) return;
      inner.errorStateMatcher = { isErrorState: () => invalid };
      inner.updateErrorState();
    });
  }

  override registerOnChange(notify: (value: T | null | undefined) => void): void {
    super.registerOnChange(notify);
    this.bindings.update((count) => count + 1);
  }

  /** What must be valid for the field to show no error. */
  protected judged(): AbstractControl | null | undefined {
    // A form that replaces another binds the field to a new control.
    this.bindings();
    return this.form() ?? this.ngControl?.control;
  }
}
