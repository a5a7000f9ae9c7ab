/*
 * Shows a looping video that starts muted, since browsers commonly refuse to autoplay with sound.
 * The muted state drives both the player and the button: unmuting through `play()` also takes the
 * button away.
 */
import { ChangeDetectionStrategy, Component, ElementRef, input, model, viewChild } from '@angular/core';
import { ImageComponent } from '../image/image-component';
import { TextComponent } from '../text/text-component';

/** Plays a video over and over, silently until the pro asks for its sound. */
@Component({
  selector: 'dero-video',
  imports: [ImageComponent, TextComponent],
  template: `
    <video
      #player
      autoplay
      loop
      playsinline
      preload="auto"
      [muted]="muted()"
      [controls]="controls()"
      [src]="src()"
    ></video>
    @if (muted()) {
      <button type="button" (click)="play()">
        <dero-image src="icons/volume-high-outline-white.svg" class="header-size" />
        <dero-text body="Play with Sound" />
      </button>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VideoComponent {
  readonly src = input.required<string>();
  /**
   * A model, so that a parent can bind it both ways and learn when the sound was turned on.
   */
  readonly muted = model(true);
  readonly controls = input(true);

  private readonly player = viewChild.required<ElementRef<HTMLVideoElement>>('player');

  play(): Promise<void> {
    this.muted.set(false);
    // The promise rejects when the browser refuses playback, so callers from code should expect
    // that.
    return this.player().nativeElement.play();
  }

  pause(): void {
    this.player().nativeElement.pause();
  }
}
