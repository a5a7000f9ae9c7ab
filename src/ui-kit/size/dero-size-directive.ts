import { computed, Directive, input, signal } from '@angular/core';

/** Gives an element so many tenths of its row's width, on windows from `breakOffset` px on. */
@Directive({
  selector: '[deroSize]',
  host: {
    '[style.width]': "share() ?? 'inherit'",
    '[style.max-width]': "share() ?? 'inherit'",
    '[style.flex]': 'share()',
    '(window:resize)': 'measure()',
  },
})
export class DeroSizeDirective {
  readonly deroSize = input('');
  readonly breakOffset = input(1050);

  private readonly windowWidth = signal(window.innerWidth);

  protected readonly share = computed(() =>
    this.windowWidth() < this.breakOffset() ? undefined : `calc(${this.deroSize()} / 10 * 100%)`,
  );

  protected measure(): void {
    this.windowWidth.set(window.innerWidth);
  }
}
