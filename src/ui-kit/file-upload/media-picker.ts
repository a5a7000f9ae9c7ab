/*
 * Turns files from a browser field or from the phone's pickers into upload items. Browser files
 * are checked by type first; then photos are read as data URLs with their EXIF data, and videos
 * are measured by loading their metadata into a video element. Phone videos bring their length
 * along and get only their coordinates read. A wrong type, a video that is too long or a failed
 * read rejects the whole pick, while missing or unreadable EXIF data or coordinates do not.
 */
import { inject, Injectable } from '@angular/core';
import { Logger } from '@/core/gateway/logger';
import type { ExifRecord } from '@/core/media/exif';
import { blobToBase64 } from '@/core/media/image-encoder';
import { readCoordinates } from '@/core/platform/exif-plugin';
import { randomUUID } from '@/utils/texts';
import type { FileUploadItem } from './file-upload-item';

/** In seconds. */
const LONGEST_VIDEO = 180;
/**
 * States LONGEST_VIDEO in minutes (180 / 60 = 3), so the two have to change together.
 */
const TOO_LONG = 'Please upload a file shorter than 3 minutes.';
/** A video that the browser can't play may never tell its length. */
const LENGTH_TIMEOUT = 10_000;

/** Turns picked files into media to show and upload. One refused file refuses them all. */
@Injectable({ providedIn: 'root' })
export class MediaPicker {
  private readonly logger = inject(Logger);

  async readFiles(files: File[], kind: 'photo' | 'video'): Promise<FileUploadItem[]> {
    if (kind === 'photo') {
      this.check(files, 'image', 'Please upload an image file');
      return Promise.all(files.map((file) => this.readPhoto(file)));
    }
    this.check(files, 'video', 'Please upload a video file');
    const lengths = await Promise.all(files.map(videoLength));
    // Exactly 180 seconds still passes.
    if (lengths.some((length) => length > LONGEST_VIDEO)) {
      throw new Error(TOO_LONG);
    }
    return files.map((file) => ({ file, mediaType: 'video' }));
  }

  async pickPhonePhotos(multiple: boolean): Promise<FileUploadItem[]> {
    const { Camera } = await import('@capacitor/camera');
    // A limit of 0 lets the user pick as many as they like.
    const { photos } = await Camera.pickImages({ limit: multiple ? 0 : 1 });
    return Promise.all(
      photos.map(async (file) => {
        // The picker gives an address, not the content, so the photo is fetched from there to
        // build its data URL.
        const image = await (await fetch(file.webPath)).blob();
        return { uuid: randomUUID(), url: await blobToBase64(image), file, mediaType: 'photo' };
      }),
    );
  }

  async pickPhoneVideos(multiple: boolean): Promise<FileUploadItem[]> {
    const { FilePicker } = await import('@capawesome/capacitor-file-picker');
    // Leaves the content out of the result, since a whole video in memory could be too much for a
    // phone.
    const { files } = await FilePicker.pickVideos({ limit: multiple ? 0 : 1, readData: false });
    // A video for which the picker reports no duration counts as 0 seconds and passes.
    if (files.some(({ duration = 0 }) => duration > LONGEST_VIDEO)) {
      throw new Error(TOO_LONG);
    }
    return Promise.all(
      files.map(async (file) => {
        // Caught for each file, so a video whose coordinates can't be read is still returned, with
        // an empty record.
        const exif = await readCoordinates(file.path ?? '').catch((failure: unknown) => {
          this.logger.error(failure, 'Error getting coordinates');
          return {};
        });
        return { uuid: randomUUID(), url: null, file, mediaType: 'video', exif };
      }),
    );
  }

  private check(files: File[], type: string, refusal: string): void {
    // A file with an empty type fails, while an empty list passes and leads to an empty result.
    if (!files.every((file) => file.type.includes(type))) {
      throw new Error(refusal);
    }
  }

  private async readPhoto(file: File): Promise<FileUploadItem> {
    const [url, exif] = await Promise.all([blobToBase64(file), this.readExif(file)]);
    return { uuid: randomUUID(), url, file, mediaType: 'photo', exif };
  }

  private async readExif(file: File): Promise<ExifRecord | null> {
    try {
      const { default: exifr } = await import('exifr');
      // The parser gives undefined for a photo without EXIF data, which becomes null here, as
      // after a failure.
      return (await exifr.parse(file)) ?? null;
    } catch (failure) {
      this.logger.error(failure, 'Failed to parse EXIF data:');
      return null;
    }
  }
}

/** In seconds. */
function videoLength(file: File): Promise<number> {
  const video = document.createElement('video');
  const address = URL.createObjectURL(file);
  // The first outcome settles the promise and later ones have no effect, so the timer may run on
  // after a success. The handlers are in place before the address is set, which starts the
  // loading.
  const length = new Promise<number>((resolve, reject) => {
    const refuse = () => reject(new Error('Please upload a video file'));
    video.onloadedmetadata = () => resolve(video.duration);
    video.onerror = refuse;
    setTimeout(refuse, LENGTH_TIMEOUT);
  });
  video.preload = 'metadata';
  video.src = address;
  // Runs on success and failure alike. Until it is revoked, the address keeps the file alive in
  // the browser.
  return length.finally(() => URL.revokeObjectURL(address));
}
