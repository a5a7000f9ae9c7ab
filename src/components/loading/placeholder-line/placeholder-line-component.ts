import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Stands where a line of text is about to appear; a style may narrow it. */
@Component({
  selector: 'placeholder-line',
  template: ``,
  styles: `
    :host {
      display: block;
      height: 1.5em;
      margin-bottom: var(--space-xs);
      /* Takes the room of a row of text, but paints the letters' height only. */
      border: solid transparent;
      border-width: 0.25em 0;
      border-radius: 4px / 8px;
      background: linear-gradient(90deg, var(--track) 25%, var(--tint) 50%, var(--track) 75%) 0 / 400%
        padding-box;
      animation: sheen 1.5s linear infinite;
    }
    :host(:last-child) {
      margin-bottom: 0;
    }
    @keyframes sheen {
      from {
        background-position: 100%;
      }
    }
    @media (prefers-reduced-motion: reduce) {
      :host {
        animation: none;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlaceholderLineComponent {}
