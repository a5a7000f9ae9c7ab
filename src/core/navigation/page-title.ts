import { DOCUMENT, inject, Injectable } from '@angular/core';

/** Gives the page the title of the screen on display, and that title the focus. */
@Injectable({ providedIn: 'root' })
export class PageTitle {
  private readonly document = inject(DOCUMENT);

  private readonly appName = this.document.title;
  private screen?: HTMLElement;
  private heading?: HTMLElement;
  private stopWatching?: () => void;

  enter(screen: HTMLElement): void {
    this.stopWatching?.();
    this.screen = screen;
    this.heading = undefined;
    this.document.title = this.appName;
    this.stopWatching = watchHeading(screen, (heading, text) => {
      const isFirst = !this.heading;
      this.heading = heading;
      this.document.title = `${text} - ${this.appName}`;
      if (isFirst) this.focus();
    });
  }

  /** Leaves the focus alone while it is in the screen already, or in something that lies over it. */
  focus(): void {
    const focused = this.document.activeElement;
    if (!this.heading || this.screen?.contains(focused)) return;
    if (focused?.closest('ion-modal, ion-alert, .cdk-overlay-container')) return;
    this.heading.tabIndex = -1;
    this.heading.focus({ preventScroll: true });
  }
}

/**
 * Reports the main heading of a screen or dialog when it appears, which may be after a load, and whenever its
 * text changes. Without a top bar, the first header becomes that heading. Returns the function that stops it.
 */
export function watchHeading(
  screen: HTMLElement,
  report: (heading: HTMLElement, text: string) => void,
): () => void {
  let reported: { heading: HTMLElement; text: string } | undefined;
  const check = () => {
    const scope = screen.querySelector('dero-top-nav') ?? screen;
    const heading = scope.querySelector<HTMLElement>('[role="heading"]');
    const text = heading?.textContent.trim();
    if (!heading || !text || (heading === reported?.heading && text === reported.text)) return;
    if (reported && reported.heading !== heading) reported.heading.setAttribute('aria-level', '2');
    heading.setAttribute('aria-level', '1');
    reported = { heading, text };
    report(heading, text);
  };
  const observer = new MutationObserver(check);
  observer.observe(screen, { childList: true, subtree: true });
  check();
  return () => observer.disconnect();
}
