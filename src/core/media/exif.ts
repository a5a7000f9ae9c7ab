import { dayjs } from '@/utils/date-provider';

/** What cameras note in a picture, as far as uploads pass it on. */
export interface ExifRecord {
  latitude?: number;
  longitude?: number;
  /** Degrees, minutes and seconds as fractions: "37/1, 46/1, 3000/100". */
  GPSLatitude?: string;
  GPSLongitude?: string;
  GPS?: {
    Latitude?: string | number;
    Longitude?: string | number;
    LatitudeRef?: string;
    LongitudeRef?: string;
  };
  CreateDate?: Date | string;
  /** "2024:03:07 09:30:00", in local time. */
  DateTimeOriginal?: string;
  modifiedAt?: number;
}

/** Decimal degrees as text from degrees, minutes and seconds, each a number or a fraction. */
export function parseCoordinate(text: string | undefined): string | undefined {
  if (!text) return undefined;
  const [degrees, minutes = 0, seconds = 0] = String(text)
    .replace('-', '')
    .split(',')
    .map((piece) => {
      const [numerator, denominator] = piece.split('/').map(Number);
      return numerator / (denominator || 1);
    });
  const value = degrees + minutes / 60 + seconds / 3600;
  return String(String(text).startsWith('-') ? -value : value);
}

export function getCoordinates({ GPS, ...exif }: ExifRecord): { latitude?: string; longitude?: string } {
  if (GPS?.Latitude && GPS.Longitude) {
    return {
      latitude: (GPS.LatitudeRef === 'S' ? '-' : '') + parseCoordinate(String(GPS.Latitude)),
      longitude: (GPS.LongitudeRef === 'W' ? '-' : '') + parseCoordinate(String(GPS.Longitude)),
    };
  }
  return {
    latitude: exif.latitude ? String(exif.latitude) : parseCoordinate(exif.GPSLatitude),
    longitude: exif.longitude ? String(exif.longitude) : parseCoordinate(exif.GPSLongitude),
  };
}

/** When the picture was taken, in ISO 8601; nothing when the record doesn't tell. */
export function getDate(exif: ExifRecord, modifiedAt = exif.modifiedAt): string | undefined {
  const created = dayjs(exif.CreateDate ?? null);
  if (created.isValid()) return created.toISOString();
  const taken = exif.DateTimeOriginal
    ? dayjs(exif.DateTimeOriginal, 'YYYY:MM:DD HH:mm:ss')
    : dayjs(modifiedAt ?? null);
  return taken.isValid() ? taken.format('YYYY-MM-DDTHH:mm:ss.SSSZ') : undefined;
}
