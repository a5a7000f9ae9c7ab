import { Pipe, PipeTransform, signal } from '@angular/core';

/** Weighs more than the rest of the kit's start-up code together, so it comes with the first text that needs it. */
const linkifyHtml = signal<typeof import('linkify-html') | undefined>(undefined);

/** Turns line breaks, URLs and e-mail addresses of a text into markup. */
// Not pure: a text shown before the link detection has arrived gets its links then.
@Pipe({ name: 'parseText', pure: false })
export class ParseTextPipe implements PipeTransform {
  transform(text: string, checkLineBreaks = false, linkify = false): string {
    const markup = checkLineBreaks ? text.replace(/[\n↵]/g, '<br/>') : text;
    return linkify ? this.addLinks(markup) : markup;
  }

  private addLinks(markup: string): string {
    const detect = linkifyHtml();
    if (!detect) {
      void import('linkify-html').then((module) => linkifyHtml.set(module.default));
    }
    return detect?.(markup, { target: '_blank' }) ?? markup;
  }
}
