import { inject, Injectable, signal } from '@angular/core';
import { PrivateClient } from '@/api/private-client';
import { SharedLinksProvider } from '@/api/shared-links-provider';
import type { SyncPayload } from '@/api/to-do-list';
import { DeviceInfoProvider } from '@/core/gateway/device-info-provider';
import { Extras, PATIENCE } from '@/core/gateway/extras';
import { TimeoutError, unanswered } from '@/core/gateway/failure';
import { HttpClient } from '@/core/gateway/http-client';
import { Logger } from '@/core/gateway/logger';
import { path } from '@/core/gateway/path';
import { Aws, UPLOAD_TIMEOUT } from '@/core/media/aws';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { inTime, mapAFewAtATime, sleep } from '@/utils/async-helpers';
import { Queue } from '@/utils/queue';
import { randomUUID } from '@/utils/texts';
import { MWRequests } from './mw-requests';
import { MWStore } from './mw-store';
import { buildPayload, mediaOf, type Medium, type Photos, photosIn, sentAddress } from './payloads';
import { leftEarly, type ToDoProgressRecord } from './progress';
import { mediumKey, type ToDoContext } from './to-do-context';
import { privateJobRooms, sharedRooms, type ToDoRoom } from './to-do-data';
import { ToDoProgress } from './to-do-progress';

/** The result of an upload pass. */
export interface UploadResult {
  /** Something new is in the object store. */
  uploaded: boolean;
  /** A medium that the server needs couldn't be uploaded. */
  failed: boolean;
  /** The uuids of those media. */
  missing: string[];
}

export class UploadError extends Error {
  constructor() {
    super('Some photos or videos could not be uploaded.');
  }
}

/** A lost request fails at once, and a second one may well get through while the step is still waiting. */
export const readTwice = <T>(read: () => Promise<T>): Promise<T> =>
  read().catch((failure) => {
    if (failure instanceof TimeoutError) throw failure;
    return read();
  });

const SYNC_INTERVAL = 30000;
/** More at a time would share a weak connection until none gets through in time. */
const UPLOADS_AT_A_TIME = 4;

/** Carries the work recorded on the device to the object store and the server. */
@Injectable({ providedIn: 'root' })
export class ToDosProvider {
  private readonly aws = inject(Aws);
  private readonly device = inject(DeviceInfoProvider);
  private readonly extras = inject(Extras);
  private readonly http = inject(HttpClient);
  private readonly logger = inject(Logger);
  private readonly mwRequests = inject(MWRequests);
  private readonly mwStore = inject(MWStore);
  private readonly privateClient = inject(PrivateClient);
  private readonly progress = inject(ToDoProgress);
  private readonly sharedLinks = inject(SharedLinksProvider);
  private readonly store = inject(RodeDuvoruv);

  /** How far the last upload pass is. */
  readonly uploads = signal({ total: 0, uploaded: 0 });
  private readonly passes = new Queue();
  /** A state that arrived after a newer one would undo it. */
  private readonly syncs = new Queue();
  /** The media of which the pro has been told that they aren't uploaded. */
  private readonly reported = new Set<string>();
  /** The lists that are looked at again once the interval is over. */
  private readonly waiting = new Set<string>();
  /** When the last read of others' answers was given up. */
  private gaveUpAt = -Infinity;

  /** After a change of the list: sends everything, unless another change is just behind. */
  async syncAfterChange(context: ToDoContext, force = false): Promise<void> {
    const last = (await this.store.retrieve('lastStoreToDosAndSyncJobTime')) ?? 0;
    const now = Date.now();
    await this.store.save('lastStoreToDosAndSyncJobTime', now);
    if (context.page === 'SharedJobPage') await this.keepDue(context);
    if (!force && now - last < SYNC_INTERVAL) return;
    const { failed } = await this.uploadAllMediaAndStoreResponse(context);
    if (!failed) await this.syncJob(context);
  }

  /** Sends what the server hasn't taken of a link's job: the client is waiting to be told of a step. */
  async syncIfDue(context: ToDoContext): Promise<void> {
    if (await this.store.retrieve(dueKeyOf(context))) await this.syncJob(context);
  }

  /** Uploads what was left on the device, and tells the server when there was anything. */
  async syncNewMedia(context: ToDoContext): Promise<void> {
    const { uploaded, failed } = await this.uploadAllMediaAndStoreResponse(context);
    if (failed && context.page === 'SharedJobPage') await this.keepDue(context);
    if (uploaded && !failed) await this.syncJob(context);
  }

  /** One pass runs at a time. Calls for the same list that come while one is waiting share it. */
  uploadAllMediaAndStoreResponse(context: ToDoContext): Promise<UploadResult> {
    return this.passes.share(nameOf(context), () => this.runPass(context));
  }

  /** Sends the whole state of a list; a shared to-do list waits for its completion. */
  syncJob(context: ToDoContext): Promise<unknown> {
    return this.syncs.share(nameOf(context), async () => {
      const { page, jobId = '' } = context;
      if (page === 'MWToDosPage') {
        const body = await this.getWorkflowPayload(context);
        return this.http.post(path`api/v2/ruzurozoro/cleanings/${jobId}/sync-cleaning`, body);
      }
      if (page === 'PrivateJobPage') {
        const body = await this.getPayload(context);
        return this.http.post(path`api/v1/ruzurozoro/private/jobs/${jobId}/sync`, body);
      }
      return page === 'SharedJobPage' ? this.syncSharedJob(context) : undefined;
    });
  }

  /**
   * Sends the photos and videos of a job that the pro is leaving: the request to leave has no place for them.
   * Those that don't get through stop only the first try.
   */
  async sendBeforeLeaving(context: ToDoContext): Promise<void> {
    const missing = async () => {
      const progress = await this.progress.read(context);
      const pending = mediaOf(context, progress).filter(
        ({ uuid, removed }) => !progress.uploads[uuid] && !removed,
      );
      return pending.map(({ uuid }) => uuid);
    };
    const isReported = (await missing()).every((uuid) => this.reported.has(uuid));
    // One that hangs would hold up the pass before this one, too.
    const pass = this.uploadAllMediaAndStoreResponse(context);
    await inTime(pass, isReported ? PATIENCE : UPLOAD_TIMEOUT, 'The pro is leaving.').catch((failure) =>
      this.logger.error(failure),
    );
    this.reportOnce(await missing());
    const { beforePhotos, afterPhotos } = await this.progress.read(context);
    const media = [...beforePhotos, ...afterPhotos].map(({ uuid }) => uuid);
    if (!media.length) return;
    const sync = this.syncJob(context).catch((failure) => {
      if (unanswered(failure)) throw failure;
      this.logger.error(failure);
    });
    // It waits for others' answers itself.
    await inTime(sync, 2 * PATIENCE, 'The server took too long.').catch((failure) => {
      this.logger.error(failure);
      this.reportOnce(media);
    });
  }

  /** Settles once no sync is under way, whose older state could arrive after the next request. */
  syncsEnded(): Promise<void> {
    return this.syncs.idle();
  }

  /** The members common to all requests that sync or complete work, with others' answers in the same to-dos. */
  async getPayload(context: ToDoContext, rooms?: ToDoRoom[]): Promise<SyncPayload> {
    const device_id = await this.device.uuid();
    if (isShared(await this.progress.read(context))) await this.takeOverOthers(context, rooms);
    const progress = await this.progress.read(context);
    // The tasks of marketplace jobs are sent as they are stored, with the photos themselves.
    const photos = context.page === 'MWToDosPage' ? await this.readPhotos(context, progress) : {};
    return { device_id, ...buildPayload(context, progress, photos) };
  }

  /** The same with all else that is recorded in a marketplace job. */
  async getWorkflowPayload(context: ToDoContext) {
    const location_verification_photo_key = await this.uploadLocationPicture(context);
    const payload = await this.getPayload(context);
    const record = (await this.mwStore.getSyncDataOf(context.jobId))!;
    return {
      ...payload,
      moments: record.data.moments,
      job_rating: record.data.jobRating,
      did_to_dos: record.data.didToDos,
      left_early: leftEarly(record),
      location_verification_photo_key,
    };
  }

  /** The object key of the photo that stands in for a position, uploaded once; null without one. */
  async uploadLocationPicture({ jobId }: ToDoContext): Promise<string | null> {
    const key = `location-verification-photo/${jobId}`;
    // An upload that outlasted its job may have left that job's key.
    if ((await this.store.retrieve('uploadedLocationPicture')) === key) return key;
    const picture = (await this.mwStore.getSyncDataOf(jobId))?.data.locationPicture;
    if (!picture?.base64String) return null;
    try {
      await this.aws.uploadImageToS3(picture.base64String, key);
      await this.store.save('uploadedLocationPicture', key);
      return key;
    } catch (failure) {
      this.logger.error(failure, 'Error uploading confirm address photo.');
      return null;
    }
  }

  /** Adds what others have answered in the to-dos recorded here. On a weak line the own work goes out without it. */
  private async takeOverOthers(context: ToDoContext, known?: ToDoRoom[]): Promise<void> {
    const start = Date.now();
    // A completion comes right after the last sync, and would wait in vain once more.
    if (!known && start - this.gaveUpAt < PATIENCE) return;
    await this.extras.read(async () => {
      const rooms = known ?? (await readTwice(() => this.readRooms(context)));
      await this.progress.takeOver(context, rooms);
    });
    if (Date.now() - start >= PATIENCE) this.gaveUpAt = Date.now();
  }

  /** The to-dos of a job as everybody who works there has left them. */
  private async readRooms({ page, jobId, uuid }: ToDoContext): Promise<ToDoRoom[]> {
    switch (page) {
      case 'MWToDosPage':
        return (await this.mwRequests.getToDosNoCache(jobId!, PATIENCE)).rooms;
      case 'PrivateJobPage':
        return privateJobRooms(await this.privateClient.getJobDetailsNoCache(jobId!, PATIENCE));
      case 'SharedJobPage':
        return sharedRooms(await this.sharedLinks.getSharedLinkNoCache(`${uuid}`, PATIENCE));
      case 'SharedToDoListPage':
        return [];
    }
  }

  /**
   * Has the work at a link's job sent until the server has it all: whoever else has the link may finish the job,
   * and a weak connection loses requests without going offline.
   */
  private async keepDue(context: ToDoContext): Promise<string> {
    const mark = randomUUID();
    await this.store.save(dueKeyOf(context), mark);
    void this.syncLater(context).catch((failure) => this.logger.error(failure));
    return mark;
  }

  private async syncLater(context: ToDoContext): Promise<void> {
    const name = nameOf(context);
    if (this.waiting.has(name)) return;
    this.waiting.add(name);
    await sleep(SYNC_INTERVAL);
    this.waiting.delete(name);
    // A slow one may still get through.
    await this.syncsEnded();
    if (!(await this.store.retrieve(dueKeyOf(context)))) return;
    await this.syncJob(context);
    await this.syncNewMedia(context);
  }

  private async syncSharedJob(context: ToDoContext): Promise<void> {
    const uuid = `${context.uuid}`;
    const dueKey = dueKeyOf(context);
    const mark = await this.keepDue(context);
    const payload = await this.getPayload(context);
    const moments = (await this.store.retrieve(`sharedJob/${uuid}/moments`)) ?? [];
    await this.sharedLinks.updateSharedLink(uuid, {
      action: 'sync_job',
      action_params: { ...payload, moments },
    });
    // Another tab may have begun a later one.
    if ((await this.store.retrieve(dueKey)) === mark) await this.store.delete(dueKey);
  }

  private reportOnce(media: string[]): void {
    const unreported = media.filter((uuid) => !this.reported.has(uuid));
    unreported.forEach((uuid) => this.reported.add(uuid));
    if (unreported.length) throw new UploadError();
  }

  private async runPass(context: ToDoContext): Promise<UploadResult> {
    const progress = await this.progress.read(context);
    const media = mediaOf(context, progress);
    const pending = media.filter(({ uuid }) => !progress.uploads[uuid]);
    this.uploads.set({ total: media.length, uploaded: media.length - pending.length });

    const results = await mapAFewAtATime(pending, UPLOADS_AT_A_TIME, (medium) =>
      this.upload(context, medium),
    );
    // A removed medium that can't be uploaded any more is no loss.
    const missing = pending
      .filter(({ removed }, index) => results[index] && !removed)
      .map(({ uuid }) => uuid);
    const result = { uploaded: results.some((failure) => !failure), failed: missing.length > 0, missing };
    await this.store.saveAll({ didUploadNewMedia: result.uploaded, mediaFailedToUpload: result.failed });
    return result;
  }

  /** Gives the failure, if there is one. */
  private async upload(context: ToDoContext, medium: Medium): Promise<unknown> {
    const { uuid, format, path, file, exif, field } = medium;
    try {
      const data = await this.store.retrieve(mediumKey(context, uuid));
      const { Location } = (await this.aws.saveTodoMediaToAws(data, format, path, file, exif))!;
      // Kept at once, so that it isn't sent again when the application ends during the pass.
      await this.progress.change(context, (progress) => ({
        ...progress,
        uploads: { ...progress.uploads, [uuid]: { address: Location, field } },
      }));
      // Photos stay, for display, and all media whose address had no room on the device.
      if (format === 'video' && this.store.isStored(context.storageKey)) {
        await this.store.delete(mediumKey(context, uuid));
      }
      this.uploads.update(({ total, uploaded }) => ({ total, uploaded: uploaded + 1 }));
      return undefined;
    } catch (failure) {
      this.logger.error(failure);
      return failure;
    }
  }

  /** The photos of custom fields by their uuid; of those taken on other devices only the address is known. */
  private async readPhotos(context: ToDoContext, { todos, uploads }: ToDoProgressRecord): Promise<Photos> {
    const photos = todos.flatMap(({ options }) => options.flatMap(({ value }) => photosIn(value)));
    const read = photos.map(async ({ uuid }) => [
      uuid,
      (await this.store.retrieve(mediumKey(context, uuid))) ??
        (uploads[uuid] && sentAddress(uuid, uploads[uuid].address)),
    ]);
    return Object.fromEntries(await Promise.all(read));
  }
}

/** A to-do is sent whole, and others may have answered the rest of it. */
const isShared = ({ todos }: ToDoProgressRecord) =>
  todos.some(({ options, untouched }) => options.length && !untouched);

const dueKeyOf = ({ uuid }: ToDoContext) => `sharedJob/${uuid}/sync-due` as const;

/** All marketplace jobs use the same storage key, one after another. */
const nameOf = ({ storageKey, uuid }: ToDoContext) => `${storageKey}/${uuid}`;
