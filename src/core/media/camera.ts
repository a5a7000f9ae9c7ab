import { inject, Injectable } from '@angular/core';
import {
  Camera as CameraPlugin,
  CameraResultType,
  CameraSource,
  type ImageOptions,
  type Photo,
} from '@capacitor/camera';
import { actionFailureText } from '../gateway/failure';
import { CommonUtils } from '../loading/common-utils';
import { base64ToBlob, encodeImage } from './image-encoder';

const common = {
  width: 1080,
  height: 1080,
  resultType: CameraResultType.Base64,
  correctOrientation: true,
  saveToGallery: true,
  // Browsers take photos through a file field, which opens the camera on phones.
  webUseInput: true,
};

export const beforeAfterOptions: ImageOptions = { ...common, quality: 85, source: CameraSource.Camera };
export const equipmentOptions: ImageOptions = { ...common, quality: 50, source: CameraSource.Camera };
export const locationConfirmOptions: ImageOptions = equipmentOptions;
export const disputesOptions: ImageOptions = { ...equipmentOptions, allowEditing: false };
/** The pro chooses between camera and gallery. */
export const reimbursementOptions: ImageOptions = { ...disputesOptions, source: CameraSource.Prompt };

export interface TakenPhoto extends Photo {
  dataUrl: string;
  /** The data URL without its "data:" prefix. */
  base64String: string;
}

const LONGEST_SIDE = 1080;

/** Takes photos and shrinks images. */
@Injectable({ providedIn: 'root' })
export class Camera {
  private readonly common = inject(CommonUtils);

  /** Nothing when no photo was taken; the pro has been told then. */
  async getPhoto(options: ImageOptions): Promise<TakenPhoto | undefined> {
    try {
      const photo = await CameraPlugin.getPhoto(options);
      const format = photo.format.includes('heic') ? 'jpeg' : photo.format;
      const dataUrl = await this.resizeImage(`data:image/${format};base64,${photo.base64String}`, format);
      return { ...photo, format, dataUrl, base64String: dataUrl.slice(dataUrl.indexOf(',') + 1) };
    } catch (failure) {
      void this.common.showError(`Error on get photo: ${actionFailureText(failure)}`);
      return undefined;
    }
  }

  /**
   * Brings the longer side of a data URL's image down to 1080 pixels and encodes it again.
   * Everything else, and an image that can't be read, comes back as it is.
   */
  async resizeImage<T>(image: T, format?: string, quality = 0.5): Promise<T> {
    if (typeof image !== 'string' || !image.startsWith('data:')) return image;
    const type = `image/${format ?? this.extractFormat(image)}`.replace('heic', 'jpeg');
    try {
      // The type says nothing here: phones call a photo HEIC that they have turned into JPEG.
      const bitmap = await createImageBitmap(base64ToBlob(image, type));
      const { width, height } = bitmap;
      const longest = Math.max(width, height);
      const target = Math.min(longest, LONGEST_SIDE);
      return (await encodeImage(
        bitmap,
        (width * target) / longest,
        (height * target) / longest,
        type,
        quality,
      )) as T;
    } catch {
      return image;
    }
  }

  extractFormat(dataUrl: string): string {
    return dataUrl.slice('data:image/'.length, dataUrl.indexOf(';base64'));
  }
}
