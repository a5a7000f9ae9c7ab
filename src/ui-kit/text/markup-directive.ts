import { Directive, ElementRef, inject, Input, SecurityContext } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';

/** Shows a text that may hold markup. Cleaning markup takes longer than all the rest of a text, so plain ones do without. */
@Directive({ selector: '[deroMarkup]' })
export class MarkupDirective {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly sanitizer = inject(DomSanitizer);

  @Input({ required: true }) set deroMarkup(text: string) {
    if (/[<&]/.test(text)) {
      this.element.innerHTML = this.sanitizer.sanitize(SecurityContext.HTML, text) ?? '';
    } else {
      this.element.textContent = text;
    }
  }
}
