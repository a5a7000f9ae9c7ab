import { inject, Injectable } from '@angular/core';
import { Aws } from '@/core/media/aws';
import { FilePicker } from '@/core/media/file-picker';
import { generateUuid } from '@/utils/generate-uuid';

export interface UploadedPhoto {
  filename: string;
  key: string;
  /** Public URL of the photo. */
  location: string;
}

/** Photos that the pro picks to go with a message, a note, a ticket or a report. */
@Injectable({ providedIn: 'root' })
export class Attachments {
  private readonly aws = inject(Aws);
  private readonly filePicker = inject(FilePicker);

  async uploadPickedPhoto(prefix: string): Promise<UploadedPhoto> {
    const { filename, format, dataUrl } = await this.filePicker.pickFile();
    if (!/jpeg|png/.test(format)) {
      throw new Error('Unable to attach photo. Please upload a PNG or JPEG file.');
    }

    const key = `${prefix}/${generateUuid()}/${filename}`;
    const { Location: location } = await this.aws.uploadFileToS3(dataUrl, key, format);
    return { filename, key, location };
  }
}
