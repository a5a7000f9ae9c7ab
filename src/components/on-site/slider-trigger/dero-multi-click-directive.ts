import { Directive, input, numberAttribute, type OnDestroy, output } from '@angular/core';

/** Tells when its element has been clicked a number of times within a while of the first click. */
@Directive({ selector: '[deroMultiClick]', host: { '(click)': 'onClick()' } })
export class DeroMultiClickDirective implements OnDestroy {
  /** The clicks needed. */
  readonly deroMultiClick = input(1, { transform: (clicks: unknown) => numberAttribute(clicks, 1) });
  readonly delay = input(1000, { transform: numberAttribute });
  readonly onMultiClick = output();

  private clicks = 0;
  private timer?: ReturnType<typeof setTimeout>;

  ngOnDestroy(): void {
    this.reset();
  }

  protected onClick(): void {
    this.clicks++;
    if (this.clicks >= this.deroMultiClick()) {
      this.onMultiClick.emit();
      this.reset();
    }
    this.timer ??= setTimeout(() => this.reset(), this.delay());
  }

  private reset(): void {
    this.clicks = 0;
    clearTimeout(this.timer);
    this.timer = undefined;
  }
}
