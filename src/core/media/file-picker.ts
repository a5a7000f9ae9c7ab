import { inject, Injectable } from '@angular/core';
import { CancelledError } from '../gateway/failure';
import { Camera } from './camera';
import { blobToBase64 } from './image-encoder';

export interface PickedFile {
  dataUrl: string;
  /** The MIME type. */
  format: string;
  filename: string;
}

/** Lets the pro choose a file of the device. */
@Injectable({ providedIn: 'root' })
export class FilePicker {
  private readonly camera = inject(Camera);

  /** Images come shrunk. Fails without a message when the pro closes the chooser. */
  async pickFile(accept = '*'): Promise<PickedFile> {
    const file = await this.choose(accept);
    const dataUrl = await blobToBase64(file);
    const [kind, imageFormat] = file.type.split('/');
    return {
      dataUrl: kind === 'image' ? await this.camera.resizeImage(dataUrl, imageFormat) : dataUrl,
      format: file.type,
      filename: file.name,
    };
  }

  async getImg(): Promise<PickedFile & { base64String: string }> {
    const file = await this.pickFile('image/*');
    return { ...file, base64String: file.dataUrl.slice(file.dataUrl.indexOf(',') + 1) };
  }

  /** Opens the phone's camera. */
  recordVideo(): Promise<File> {
    return this.choose('video/*', 'environment');
  }

  private choose(accept: string, capture?: string): Promise<File> {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = accept;
    // Even an empty value makes Android open the camera in place of the chooser.
    if (capture) input.capture = capture;
    input.hidden = true;
    // Some browsers forget a field that isn't in the page.
    document.body.append(input);
    const chosen = new Promise<File>((resolve, reject) => {
      input.onchange = () => resolve(input.files![0]);
      input.oncancel = () => reject(new CancelledError());
    });
    input.click();
    return chosen.finally(() => input.remove());
  }
}
