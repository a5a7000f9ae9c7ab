import { afterNextRender, Directive, ElementRef, inject } from '@angular/core';

/** Makes an element as tall as what is written in the text area that it holds. */
@Directive({ selector: '[customTextarea]', host: { '(keyup)': 'calcSize()' } })
export class CustomTextarea {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    afterNextRender(() => this.calcSize());
  }

  protected calcSize(): void {
    const textarea = this.element.querySelector('textarea');
    // Without a height of its own first, the text area could never shrink.
    this.element.style.height = '0';
    this.element.style.height = `${textarea?.scrollHeight ?? 0}px`;
  }
}
