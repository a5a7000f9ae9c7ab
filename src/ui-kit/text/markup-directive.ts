import { Directive, ElementRef, inject, Input, SecurityContext } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { AppConfig } from '@/core/app-config';

/** A link into the application could sign the pro out, or act for them. */
const OWN_HOSTS = [location.host, new URL(AppConfig.WEB_APP_URL).host];

/** Shows markup, without pictures. Cleaning it takes longer than all the rest of a text, so plain ones do without. */
@Directive({ selector: '[deroMarkup]' })
export class MarkupDirective {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly sanitizer = inject(DomSanitizer);

  @Input({ required: true }) set deroMarkup(markup: string) {
    if (/[<&]/.test(markup)) {
      this.element.replaceChildren(this.clean(markup));
    } else {
      this.element.textContent = markup;
    }
  }

  private clean(markup: string): DocumentFragment {
    // Nothing loads inside a template.
    const template = document.createElement('template');
    template.innerHTML = this.sanitizer.sanitize(SecurityContext.HTML, markup) ?? '';
    template.content.querySelectorAll('img, audio, video').forEach((medium) => medium.remove());
    template.content.querySelectorAll('a').forEach((link) => {
      if (leadsOutside(link)) link.target = '_blank';
      else link.replaceWith(...link.childNodes);
    });
    return template.content;
  }
}

const leadsOutside = ({ protocol, host }: HTMLAnchorElement): boolean =>
  protocol === 'mailto:' || (/^https?:$/.test(protocol) && !OWN_HOSTS.includes(host));
