import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Stands where a line of text is about to appear; a style may narrow it. */
@Component({
  selector: 'placeholder-line',
  template: ``,
  styles: `
    :host {
      display: block;
      height: 1em;
      margin: 0.25em 0;
      border-radius: 4px;
      background: linear-gradient(90deg, var(--track) 25%, var(--tint) 50%, var(--track) 75%) 0 / 400%;
      animation: sheen 1.5s linear infinite;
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
