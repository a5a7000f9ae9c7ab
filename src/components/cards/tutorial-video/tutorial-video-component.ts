import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { AppConfig } from '@/core/app-config';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

export type VideoTopic = 'existingClients' | 'newClients';

/** One of the two films that introduce the kinds of clients, above its caption. */
@Component({
  selector: 'tutorial-video',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-card>
      <video controls preload="metadata" [src]="urls[topic()]"></video>
      <dero-row align="center"><dero-text [body]="captions[topic()]" /></dero-row>
    </dero-card>
  `,
  styles: `
    :host {
      display: grid;
    }
    :host(.alone) {
      max-width: 10.625rem;
      margin-inline: auto;
    }
    video {
      display: block;
      width: calc(100% + 2 * var(--space-m));
      margin: calc(-1 * var(--space-m)) calc(-1 * var(--space-m)) var(--space-m);
      border-radius: var(--radius) var(--radius) 0 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TutorialVideoComponent {
  readonly topic = input.required<VideoTopic>();

  protected readonly urls = AppConfig.INTRODUCTION_VIDEOS;
  protected readonly captions = { existingClients: 'Existing Clients', newClients: 'New Clients' };
}
