/*
 * Opens the recorder dialog, records the camera's stream and publishes the progress through two
 * signals. `recordVideo` gets a stream and starts a recorder on it. Whether the pro, the time
 * limit or the closing dialog ends the recording, the recorder's `onstop` releases the camera and
 * publishes the blob.
 */
import { inject, Injectable, signal } from '@angular/core';
import { Overlays } from '../navigation/overlays';

const LONGEST_RECORDING = 240000;

/** Records a video with the browser's camera. */
@Injectable({ providedIn: 'root' })
export class HtmlVideoRecorder {
  private readonly overlays = inject(Overlays);

  readonly isRecording = signal(false);
  /** The last recording; it stays until a new one replaces it. */
  readonly videoBlob = signal<Blob | undefined>(undefined);
  private recorder?: MediaRecorder;

  /** Gives the recording that the pro saves, or nothing. */
  async openVideoRecorderModal(): Promise<Blob | undefined> {
    const { VideoRecorderModalComponent } =
      await import('@/components/on-site/video-recorder/video-recorder-modal-component');
    const modal = await this.overlays.modal({
      component: VideoRecorderModalComponent,
      htmlAttributes: { 'aria-label': 'Record a video' },
    });
    const { data } = await modal.onDidDismiss<Blob>();
    // The dialog can close while a recording runs, and the camera would then stay on until the
    // time limit. After a finished recording the state check makes this do nothing.
    this.stopVideoRecording();
    return data;
  }

  async recordVideo(video: HTMLVideoElement): Promise<void> {
    try {
      const stream = await this.openCamera();
      // The pro may have closed the recorder while the browser asked for permission.
      if (video.isConnected) this.record(stream, video);
      else turnOff(stream);
    } catch (failure) {
      console.error('error on trying to record video:', failure);
    }
  }

  stopVideoRecording(): void {
    if (this.recorder?.state === 'recording') this.recorder.stop();
  }

  private record(stream: MediaStream, video: HTMLVideoElement): void {
    const type = MediaRecorder.isTypeSupported('video/webm') ? 'video/webm' : 'video/mp4';
    const recorder = new MediaRecorder(stream, { mimeType: type });
    const chunks: Blob[] = [];
    const timer = setTimeout(() => recorder.stop(), LONGEST_RECORDING);
    recorder.ondataavailable = ({ data }) => chunks.push(data);
    // The browser delivers the last data before it fires `stop`, so `chunks` is complete here.
    // Timer, stream and chunks belong to this one recording and can't touch a later one.
    recorder.onstop = () => {
      clearTimeout(timer);
      turnOff(stream);
      video.srcObject = null;
      this.isRecording.set(false);
      this.videoBlob.set(new Blob(chunks, { type }));
    };
    recorder.start();
    video.srcObject = stream;
    this.recorder = recorder;
    this.isRecording.set(true);
  }

  private async openCamera(): Promise<MediaStream> {
    const { mediaDevices } = navigator;
    try {
      // `await` keeps a rejection inside this `try`, so that a failed request for the rear camera
      // leads to a second one without that wish. If that fails too, `recordVideo` logs it.
      return await mediaDevices.getUserMedia({ video: { width: 480, facingMode: 'environment' } });
    } catch {
      return mediaDevices.getUserMedia({ video: { width: 480 } });
    }
  }
}

function turnOff(stream: MediaStream): void {
  for (const track of stream.getTracks()) track.stop();
}
