import { inject, Injectable } from '@angular/core';
import type { AwsClient } from 'aws4fetch';
import { randomUUID } from '@/utils/texts';
import { AppConfig } from '../app-config';
import { DeviceInfoProvider } from '../gateway/device-info-provider';
import { exchange } from '../gateway/exchange';
import { Logger } from '../gateway/logger';
import { path } from '../gateway/path';
import { Location } from '../place/location';
import { RodeDuvoruv } from '../store/rode-duvoruv';
import { Camera } from './camera';
import { type ExifRecord, getCoordinates, getDate } from './exif';
import { base64ToBlob } from './image-encoder';

/** An uploaded object; the caller sends its key or its URL to the server. */
export interface UploadResult {
  Bucket: string;
  Key: string;
  Location: string;
}

export type MediaFormat = 'photo' | 'video';

/** Data URL, bare base64 text or bytes. */
export type MediaData = string | Blob;

/** What a picked file tells about itself. */
export interface MediaFile {
  lastModified?: number;
  modifiedAt?: number;
  exif?: ExifRecord;
}

export interface UploadTask {
  url: string;
  params: { media_format: MediaFormat; mediaData: MediaData };
  /** The number of this attempt. */
  retries?: number;
}

interface Metadata {
  date: string;
  timezone: string;
  latitude?: string;
  longitude?: string;
}

const RETRY_DELAY = 30000;
export const UPLOAD_TIMEOUT = 30000;
/** The pro waits for these, and they may be many. */
const COMPLETION_TIMEOUT = 300000;

/** Where everybody can see an object. */
export const publicUrl = (key: string): string =>
  // These would end the path or be taken for an encoded character.
  AppConfig.AWS_S3_BUCKET_URL + key.replace(/[#?%]/g, encodeURIComponent);

/** Puts photos, videos and files into the object store. */
@Injectable({ providedIn: 'root' })
export class Aws {
  private readonly camera = inject(Camera);
  private readonly device = inject(DeviceInfoProvider);
  private readonly location = inject(Location);
  private readonly logger = inject(Logger);
  private readonly store = inject(RodeDuvoruv);

  async uploadFileToS3(
    data: MediaData,
    key: string,
    contentType: string,
    file?: MediaFile,
    exif?: ExifRecord,
  ): Promise<UploadResult> {
    const [bucket, prefix] = AppConfig.AWS_S3_BUCKET.split('/');
    const body = this.fileDataToBlob(data, contentType);
    const metadata = Object.entries(await this.getFileMetadata(file, exif)).filter(([, value]) => value);
    const headers = {
      'Content-Type': contentType,
      ...Object.fromEntries(metadata.map(([name, value]) => [`x-amz-meta-${name}`, value])),
    };
    const segments = [bucket, prefix, ...key.split('/')].map((segment) => path`${segment}`);
    await this.send(segments.join('/'), { method: 'PUT', body, headers });
    return {
      Bucket: bucket,
      Key: `${prefix}/${key}`,
      Location: publicUrl(key),
    };
  }

  async uploadImageToS3(
    data: MediaData,
    key: string,
    file?: MediaFile,
    exif?: ExifRecord,
  ): Promise<UploadResult> {
    const type = (data instanceof Blob && data.type) || 'image/jpeg';
    return this.uploadFileToS3(await this.camera.resizeImage(data), key, type, file, exif);
  }

  uploadVideoToS3(data: MediaData, key: string, file?: MediaFile, exif?: ExifRecord): Promise<UploadResult> {
    return this.uploadFileToS3(data, key, 'video/mp4', file, exif);
  }

  /** Stores under a generated name; nothing happens without data. */
  async saveTodoMediaToAws(
    data: MediaData | null | undefined,
    format: MediaFormat,
    path: string,
    file?: MediaFile,
    exif?: ExifRecord,
  ): Promise<UploadResult | undefined> {
    if (!data) return undefined;
    const key = this.uniqueKey(path);
    return format === 'video'
      ? this.uploadVideoToS3(data, key, file, exif)
      : // Was shrunk when it was taken. As bytes it isn't shrunk again, which would hold up the page.
        this.uploadImageToS3(this.fileDataToBlob(data, 'image/jpeg'), key, file, exif);
  }

  /** Tries three times in all; only the first attempt reports to the caller. */
  async request({ url, params, retries = 1 }: UploadTask): Promise<UploadResult | undefined> {
    const { media_format, mediaData } = params;
    try {
      return await (media_format === 'video'
        ? this.uploadVideoToS3(mediaData, url)
        : this.uploadImageToS3(mediaData, url));
    } catch (failure) {
      if (retries < 3) {
        setTimeout(() => this.request({ url, params, retries: retries + 1 }), RETRY_DELAY);
      } else {
        this.logger.error(failure, `Error trying to upload ${media_format}.`);
      }
      return undefined;
    }
  }

  async getImagesFromS3Bucket(bucket: string): Promise<{ url: string }[]> {
    const listing = await this.send(`${bucket}?list-type=2`, {});
    const keys = new DOMParser()
      .parseFromString(listing, 'application/xml')
      .querySelectorAll('Contents > Key');
    return Array.from(keys, (key) => ({ url: `${AppConfig.WALKTHROUGH_URL}/${key.textContent}` }));
  }

  /** When and where the file was made: as the camera noted it, else the file's time and the device's position. */
  async getFileMetadata(file?: MediaFile, exif?: ExifRecord): Promise<Metadata> {
    const record = file?.exif ?? exif;
    const noted = record && { ...getCoordinates(record), date: getDate(record, file?.modifiedAt) };
    const date = noted?.date ?? new Date(file?.lastModified ?? Date.now()).toISOString();
    const metadata = { ...noted, date, timezone: Intl.DateTimeFormat().resolvedOptions().timeZone };
    if (noted?.date || noted?.latitude || noted?.longitude) return metadata;
    try {
      if (this.device.isNativeMobile()) await this.location.ask();
      const { latitude, longitude } = await this.location.get();
      return { ...metadata, latitude: String(latitude), longitude: String(longitude) };
    } catch {
      return metadata;
    }
  }

  /** Text that isn't base64 is stored as it is. */
  fileDataToBlob(data: MediaData, type: string): MediaData {
    if (data instanceof Blob) return data;
    try {
      return base64ToBlob(data, type);
    } catch {
      return data;
    }
  }

  uniqueKey(path: string): string {
    return path.replace(/[^/]*$/, (name) => randomUUID() + (/\.[^.]*$/.exec(name) ?? ''));
  }

  async getS3(): Promise<AwsClient> {
    const { AwsClient } = await import('aws4fetch');
    return new AwsClient({
      accessKeyId: AppConfig.AWS_ACCESS_KEY_ID,
      secretAccessKey: AppConfig.AWS_SECRET_ACCESS_KEY,
      region: AppConfig.AWS_S3_REGION_BUCKET,
      service: 's3',
      retries: 2,
    });
  }

  private async send(path: string, request: RequestInit): Promise<string> {
    const client = await this.getS3();
    const completing = await this.store.retrieve('isCompletingJob');
    const { ok, text } = await exchange(
      (signal) => client.fetch(AppConfig.AWS_S3_ENDPOINT + path, { ...request, signal }),
      completing ? COMPLETION_TIMEOUT : UPLOAD_TIMEOUT,
    );
    if (!ok) throw new Error('Something went wrong.');
    return text;
  }
}
