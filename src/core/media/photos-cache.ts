import { inject, Injectable } from '@angular/core';
import type { PhotoNote } from '@/api/job-records';
import { inTime } from '@/utils/async-helpers';
import { arrayOfObjToObject } from '@/utils/object-helpers';
import { Logger } from '../gateway/logger';
import { RodeDuvoruv } from '../store/rode-duvoruv';
import { loadImg } from './image-encoder';

/** Data URLs by note. */
export type CachedPhotos = Record<string, string>;

/** The pro waits at the client's door meanwhile, and on a dead connection images neither come nor fail. */
const LONGEST_WAIT = 60000;

/** Keeps the photo notes of a job, so that they show without a connection. */
@Injectable({ providedIn: 'root' })
export class PhotosCache {
  private readonly logger = inject(Logger);
  private readonly store = inject(RodeDuvoruv);

  /** Read once for all tasks of a list. */
  private saved?: Promise<CachedPhotos | undefined>;

  async save(photos: CachedPhotos): Promise<void> {
    await this.store.update('photo_notes_cache', (saved) => ({ ...saved, ...photos }));
    this.saved = undefined;
  }

  retrieveAll(): Promise<CachedPhotos | undefined> {
    const reading = (this.saved ??= this.store.retrieve('photo_notes_cache'));
    reading.catch(() => (this.saved = undefined));
    return reading;
  }

  async clear(): Promise<void> {
    await this.store.save('photo_notes_cache', {});
    this.saved = undefined;
  }

  /** All notes or, when one can't be loaded, none. */
  async loadPhotoNotes(notes: PhotoNote[]): Promise<CachedPhotos> {
    try {
      const photos = notes.map(async (note) => ({ [photoNoteKey(note)]: await loadImg(note.photo_url) }));
      const loaded = await inTime(Promise.all(photos), LONGEST_WAIT, 'The photos took too long.');
      return arrayOfObjToObject<CachedPhotos>(loaded);
    } catch (failure) {
      this.logger.error({ failure, notes }, 'address-photos-fetch');
      return {};
    }
  }
}

/** The key of a note among the cached photos. */
export const photoNoteKey = ({ addressable_id, id }: PhotoNote): string => `${addressable_id || ''}${id}`;
