/*
 * Plays the film of one topic and swaps its own play button for the browser's controls while the
 * film runs. The video's play and pause events set `isPlaying`, so it also follows the native
 * controls.
 */
import { ChangeDetectionStrategy, Component, inject, input, signal } from '@angular/core';
import { AppConfig } from '@/core/app-config';
import { CommonUtils } from '@/core/loading/common-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/**
 * Used as the key into both the addresses and the captions, so a new topic needs an entry in each.
 */
export type VideoTopic = 'existingClients' | 'newClients';

/** One of the two films that introduce the kinds of clients, above its caption. */
@Component({
  selector: 'tutorial-video',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-card>
      <!-- Phones show a still picture only of a moment that the address names. -->
      <video
        #film
        preload="metadata"
        tabindex="-1"
        [controls]="isPlaying()"
        [src]="urls[topic()] + '#t=0.1'"
        (play)="isPlaying.set(true)"
        (pause)="isPlaying.set(false)"
      ></video>
      @if (!isPlaying()) {
        <button type="button" [attr.aria-label]="'Play ' + captions[topic()]" (click)="play(film)">
          <img src="icons/caret-forward-white.svg" alt="" />
        </button>
      }
      <dero-row align="center"><dero-text [body]="captions[topic()]" /></dero-row>
    </dero-card>
  `,
  styleUrl: './tutorial-video-component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TutorialVideoComponent {
  private readonly notices = inject(CommonUtils);

  readonly topic = input.required<VideoTopic>();

  protected readonly isPlaying = signal(false);
  protected readonly urls = AppConfig.INTRODUCTION_VIDEOS;
  protected readonly captions = { existingClients: 'Existing Clients', newClients: 'New Clients' };

  protected play(film: HTMLVideoElement): void {
    // The button goes, and its focus with it.
    film.focus();
    // A media element that failed to load keeps its error; loading it anew lets a second tap try
    // again.
    if (film.error) film.load();
    film.play().catch(() => {
      // The play event may have set this to true before loading failed, and no pause event need
      // follow. Resetting it brings the button back.
      this.isPlaying.set(false);
      // Who pauses at once gets here too.
      if (film.error) void this.notices.showError('Something went wrong.');
    });
  }
}
