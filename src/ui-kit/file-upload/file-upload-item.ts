import type { ExifRecord } from '@/core/media/exif';
import type { PhoneFile } from '@/core/platform/device-files';

/** One photo or video, picked just now or stored earlier. */
export interface FileUploadItem {
  uuid?: string;
  /** Absent until the host has it for a video. */
  url?: string | null;
  mediaType: 'photo' | 'video';
  file?: File | PhoneFile;
  exif?: ExifRecord | null;
  category?: string | null;
  uploadedBy?: string | null;
  uploadedAt?: string | null;
  location?: string | null;
}
