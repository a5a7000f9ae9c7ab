/*
 * Lays out the given steps as rows of picture and text, under a looping, silent video if there is
 * one. Everything comes from the two inputs, and nothing is reported back.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Introduces a feature on its empty screen: an optional video, then short texts, each beside its picture. */
@Component({
  selector: 'illustrated-steps',
  imports: [DeroUiComponentsModule],
  template: `
    @if (video(); as src) {
      <!-- A bare "muted" attribute leaves the sound on, and browsers don't autoplay with sound. -->
      <video autoplay controls loop playsinline [muted]="true" [src]="src"></video>
    }
    @for (step of steps(); track $index) {
      <div>
        <dero-image class="round-btn-size force-width" src="icons/{{ step.icon }}.svg" />
        <dero-text [body]="step.text" />
      </div>
    }
  `,
  styles: `
    video {
      display: block;
      width: 100%;
      margin-top: var(--space-m);
      border-radius: var(--radius);
    }
    div {
      display: flex;
      align-items: center;
      gap: 6px;
      padding-block: var(--space-m);
      line-height: 1.5;
    }
    div + div {
      border-top: 1px solid var(--hairline);
    }
    div:last-child {
      padding-bottom: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IllustratedStepsComponent {
  /**
   * The icon is a bare file name: 'home' loads 'icons/home.svg'. Rows are tracked by position, so
   * equal steps may occur twice.
   */
  readonly steps = input.required<{ icon: string; text: string }[]>();
  /**
   * Without a URL, or with an empty one, no video element is created.
   */
  readonly video = input<string>();
}
