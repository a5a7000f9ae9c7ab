/*
 * Records a video in a dialog and hands it to the opener. The state lives in HtmlVideoRecorder:
 * its isRecording and videoBlob signals decide the button's text, which button stands out and
 * whether Save is enabled. Once there is a blob, an effect makes a URL of it for the video
 * element, and Save closes the dialog with the blob.
 */
import { ChangeDetectionStrategy, Component, computed, effect, inject, signal } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { HtmlVideoRecorder } from '@/core/media/html-video-recorder';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Shows the live camera while recording, and the recording afterwards. */
@Component({
  imports: [DeroUiComponentsModule],
  template: `
    <dero-wrapper>
      <dero-row>
        <video #video autoplay controls playsinline width="100%" [attr.src]="videoUrl()"></video>
      </dero-row>
      <dero-row>
        <dero-button
          [class]="recorded() ? 'secondary' : 'primary'"
          [text]="recordText()"
          [action]="toggleRecording(video)"
        />
      </dero-row>
      <dero-row>
        <dero-button
          text="Save"
          [class]="recorded() ? 'primary' : 'secondary'"
          [disabled]="!recorded()"
          [action]="save"
        />
      </dero-row>
    </dero-wrapper>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VideoRecorderModalComponent {
  private readonly dialog = inject(IonModalToken);
  private readonly recorder = inject(HtmlVideoRecorder);

  protected readonly recorded = this.recorder.videoBlob;
  protected readonly videoUrl = signal<string | undefined>(undefined);
  protected readonly recordText = computed(() => {
    // Checked first, so that a retry reads 'Stop Recording' even if the earlier blob is still
    // held.
    if (this.recorder.isRecording()) return 'Stop Recording';
    return this.recorded() ? 'Retry' : 'Start Recording';
  });

  constructor() {
    effect((onCleanup) => {
      const video = this.recorded();
      if (!video) return;
      const url = URL.createObjectURL(video);
      this.videoUrl.set(url);
      // An object URL keeps its blob in memory until it is revoked. The cleanup runs before the
      // effect runs again and when the dialog is destroyed.
      onCleanup(() => URL.revokeObjectURL(url));
    });
  }

  protected toggleRecording(video: HTMLVideoElement): () => unknown {
    // Read on the click, not while drawing, so the button acts on the state at that moment.
    return () =>
      this.recorder.isRecording() ? this.recorder.stopVideoRecording() : this.recorder.recordVideo(video);
  }

  protected readonly save = () => this.dialog.dismiss(this.recorded());
}
