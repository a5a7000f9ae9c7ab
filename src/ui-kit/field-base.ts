import {
  AfterContentChecked,
  booleanAttribute,
  computed,
  Directive,
  effect,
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

let fieldCount = 0;

/** A kit field with a label and an error line, which shows only once the screen has set `submitted`. */
@Directive()
export abstract class FieldBase<T> extends ValueAccessorBase<T> implements AfterContentChecked {
  readonly label = input<string>();
  readonly icon = input<string>();
  /** Screens name it; the icon takes its colour from the state of the field instead. */
  readonly activeIcon = input<string>();
  /** The control or group whose validity counts; the bound control unless given. */
  readonly form = input<AbstractControl>();
  readonly submitted = input(false, { transform: booleanAttribute });
  readonly errorMessage = input<string>();

  private readonly inner = viewChild(MatFormFieldControl);
  protected readonly errorId = `dero-error-${++fieldCount}`;
  protected readonly controlEvents = signal(0);
  protected readonly invalid = signal(false);

  protected readonly hasError = computed(() => this.submitted() && !this.disableElement() && this.invalid());

  /** Whether the field itself is drawn red, besides the error line under it. */
  protected readonly showsInvalid: Signal<boolean> = this.hasError;

  constructor() {
    super();
    effect((onCleanup) => {
      const events = this.judged()?.events.subscribe(() => {
        this.controlEvents.update((count) => count + 1);
        this.checkValidity();
      });
      this.checkValidity();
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

  /** A change made with `emitEvent: false` raises no event, but has the screen checked. */
  ngAfterContentChecked(): void {
    this.checkValidity();
  }

  /** What must be valid for the field to show no error. */
  protected judged(): AbstractControl | null | undefined {
    return this.form() ?? this.boundControl();
  }

  private checkValidity(): void {
    this.invalid.set(this.judged()?.invalid ?? false);
  }
}
