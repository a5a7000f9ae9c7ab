import type { TimelineWeek } from '@/api/cleanings';
import type { CacheRecord } from './request-cache';
import type { MeRecord } from '../session/me';

/**
 * Every key of the persistent store with the type of its value.
 * Types may come from any layer here, since they leave no code behind.
 */
export interface StoredValues {
  offline_cache: CacheRecord;

  dero_token: string;
  dero_token_type: string;
  me: MeRecord;
  hk_id: number;
  hk_name: string;
  hk_email: string;
  hk_phone_number: string;
  phoneNumber: string;
  isLimitedAccount: boolean;
  not_available_repeat: boolean;
  /** "YYYY-MM-DD HH:mm", local time. */
  lastUpdateCheckDisplayed: string;

  weeksDropdown: TimelineWeek[];

  /** The last fix; 0, 0 after a failed one. */
  location: { latitude: number; longitude: number };
  /** When `location` was written, in ISO 8601. */
  locationTimeStamp: string;
  /** The job-completion dialog has been opened: uploads get more time. */
  isCompletingJob: boolean;
  photo_notes_cache: Record<string, string>;
}

export type StoredKey = keyof StoredValues;
