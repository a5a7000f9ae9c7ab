import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Directory, Filesystem } from '@capacitor/filesystem';
import { Logger } from '../gateway/logger';
import { blobToBase64 } from '../media/image-encoder';

/** What the phone's own picker tells of a file. */
export interface PhoneFile {
  path?: string;
}

/** A video in memory whole would be too much for a phone's bridge. */
const CHUNK = 3 * 1024 * 1024;

/** Copies of captured media outside the application, so that the pro has them whatever becomes of an upload. */
@Injectable({ providedIn: 'root' })
export class DeviceFiles {
  private readonly logger = inject(Logger);

  /** Keeps a copy in the folder of the phone application; a failure is no concern of the caller's. */
  async save(name: string, medium: Blob): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    const directory = Capacitor.getPlatform() === 'ios' ? Directory.Documents : Directory.External;
    try {
      for (let start = 0; start < medium.size; start += CHUNK) {
        const data = await blobToBase64(medium.slice(start, start + CHUNK));
        await Filesystem.appendFile({ path: name, data, directory });
      }
    } catch (failure) {
      this.logger.error(failure, `Error trying to save ${name}`);
    }
  }

  /** Offers a copy as the browser's download. */
  download(name: string, medium: Blob): void {
    const link = document.createElement('a');
    link.href = URL.createObjectURL(medium);
    link.download = name;
    link.click();
    setTimeout(() => URL.revokeObjectURL(link.href), 60000);
  }

  /** The bytes of a picked file, of which the phone's picker gives only the path. */
  async read(file: Blob | PhoneFile): Promise<Blob> {
    if (file instanceof Blob) return file;
    const response = await fetch(Capacitor.convertFileSrc(file.path ?? ''));
    return response.blob();
  }
}
