import { afterNextRender, Directive, ElementRef, inject, Injector, signal } from '@angular/core';
import type { AbstractControl } from '@angular/forms';
import { randomUUID } from '@/utils/texts';
import { actionFailureText } from '../gateway/failure';
import { Dialogs } from '../navigation/dialogs';
import type { Result } from '../navigation/result';
import { RouterOutletInjector } from '../navigation/router-outlet-injector';

/** Angular marks each invalid control and the groups around it; the innermost are the fields. */
const INVALID_FIELD = '.ng-invalid:not(:has(.ng-invalid))';
const FOCUSABLE = 'input:not([type=hidden]), textarea, [tabindex="0"]';

/** Base of the screens and cards that send something: one way to submit, one error row, one result. */
@Directive()
export abstract class FormBase {
  private readonly hostElement = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly outlet = inject(RouterOutletInjector);
  private readonly results = inject(Dialogs);

  /** Tells this form from others, also from an earlier one of the same screen, for what must go out once. */
  protected mark = randomUUID();
  /** Fields show their errors from the first submission on. */
  protected readonly submitted = signal(false);
  protected readonly errorMessage = signal('');

  /** The screen is on display, not covered by another. */
  get isActive(): boolean {
    return this.outlet.holds(this.hostElement);
  }

  /** Does the work when the form is valid, and else leads to its first invalid field. */
  protected async submit(form: AbstractControl, work: () => unknown): Promise<void> {
    this.submitted.set(true);
    if (!form.invalid) return this.attempt(work);
    this.errorMessage.set(this.whyInvalid());
    this.focusInvalidField();
  }

  /** What the error row says of an invalid form, besides the errors at its fields. */
  protected whyInvalid(): string {
    return '';
  }

  /** Clears the error row, does the work, and shows its failure there. */
  protected async attempt(work: () => unknown): Promise<void> {
    this.errorMessage.set('');
    try {
      await work();
    } catch (failure) {
      this.errorMessage.set(actionFailureText(failure));
      // The row may be far from the tap.
      afterNextRender(() => this.showErrorRow(), { injector: this.injector });
    }
  }

  /**
   * Shows what came of the work in place of this screen, so that going back can't send again, or over the
   * screen that the pro has gone to.
   */
  protected showResult(result: Result): Promise<void> {
    return this.results.showResult(result, this.hostElement);
  }

  private showErrorRow(): void {
    const rows = [...this.hostElement.querySelectorAll('dero-error-message')];
    rows.find((row) => row.textContent)?.scrollIntoView({ block: 'nearest' });
  }

  private focusInvalidField(): void {
    const fields = [...this.hostElement.querySelectorAll<HTMLElement>(INVALID_FIELD)];
    const field = fields.find((element) => element.getClientRects().length);
    if (!field) return;
    field.scrollIntoView({ block: 'center' });
    (field.querySelector<HTMLElement>(FOCUSABLE) ?? field).focus({ preventScroll: true });
  }
}
