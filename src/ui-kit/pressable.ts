import { Directive, ElementRef, inject, input, output } from '@angular/core';

/** Makes a plain element a button for screen readers and the keyboard too, as long as the input is true. */
@Directive({
  selector: '[deroPressable]',
  host: {
    '[attr.role]': "deroPressable() ? 'button' : null",
    '[attr.tabindex]': 'deroPressable() ? 0 : null',
    '(click)': 'press.emit()',
    '(keydown.enter)': 'clickByKey($event)',
    '(keydown.space)': 'clickByKey($event)',
  },
})
export class Pressable {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly deroPressable = input.required<boolean>();
  readonly press = output();

  protected clickByKey(event: Event): void {
    if (this.deroPressable() && event.target === this.element) {
      event.preventDefault();
      this.element.click();
    }
  }
}
