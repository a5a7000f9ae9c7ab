/*
 * Wraps a video player in a titled card and hides itself when there is no source, so a parent can
 * place it without a check of its own.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';

/** The client's own tour of the home, if there is one. */
@Component({
  selector: 'video-card',
  imports: [TitledCardComponent],
  template: `
    <titled-card icon="videocam" heading="Intro Video">
      <video controls playsinline preload="metadata" width="100%" [src]="src()"></video>
    </titled-card>
  `,
  host: { '[hidden]': '!src()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VideoCardComponent {
  /**
   * Null, undefined and an empty string all hide the host element.
   */
  readonly src = input.required<string | null | undefined>();
}
