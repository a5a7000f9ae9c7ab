import { Directive, effect, ElementRef, inject, input } from '@angular/core';

/** The ripple shown on a press. Material's own would bring its lists and check boxes into the start-up bundle. */
@Directive({ selector: '[ripple]', host: { class: 'ripple', '[class.unbounded]': 'rippleRadius()' } })
export class Ripple {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** The element whose presses count, if not the host. */
  readonly rippleTrigger = input<HTMLElement>();
  /** Given, the circle spreads that far from the middle, over the host's edge. */
  readonly rippleRadius = input<number>();
  readonly rippleColor = input<string>();
  readonly rippleDisabled = input(false);

  constructor() {
    effect((onCleanup) => {
      const trigger = this.rippleTrigger() ?? this.element;
      const answer = (event: PointerEvent) => this.spread(event);
      trigger.addEventListener('pointerdown', answer);
      onCleanup(() => trigger.removeEventListener('pointerdown', answer));
    });
  }

  private spread({ clientX, clientY }: PointerEvent): void {
    if (this.rippleDisabled()) return;
    const { left, top, width, height } = this.element.getBoundingClientRect();
    const fixed = this.rippleRadius();
    const x = fixed ? width / 2 : clientX - left;
    const y = fixed ? height / 2 : clientY - top;
    const radius = fixed ?? Math.hypot(Math.max(x, width - x), Math.max(y, height - y));

    const circle = document.createElement('span');
    circle.className = 'ripple-circle';
    circle.style.inset = `${y - radius}px auto auto ${x - radius}px`;
    circle.style.width = `${2 * radius}px`;
    circle.style.backgroundColor = this.rippleColor() ?? '';
    circle.addEventListener('animationend', () => circle.remove());
    this.element.append(circle);
  }
}
