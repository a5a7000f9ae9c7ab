import { inject, Injectable } from '@angular/core';
import type { Id } from '@/api/job-records';
import type { MomentRecord } from '@/api/moments';
import { PhotosCache } from '@/core/media/photos-cache';
import { RodeDuvoruv, type UpdateOptions } from '@/core/store/rode-duvoruv';
import type { StoredValues } from '@/core/store/stored-values';
import { getCleaningDuration } from '@/utils/cleaning-type-durations';
import { dayjs, type Dayjs } from '@/utils/date-provider';
import { randomUUID } from '@/utils/texts';
import type { SyncRecord } from './progress';
import { sameJob, type WorkflowJob } from './workflow-job';

/** The screen at which the job in progress goes on. */
export type Step = 'on-the-way' | 'arrived-at-job' | 'cant-access' | 'to-dos' | 'finish-job';

export type LeavingReason = 'call_out' | 'client_refused_service';

export interface LoggedIssue {
  /** Names the issue's picture. */
  type: string;
  title: string;
  description: string;
}

/** What makes a job the one in progress, now that the client knows that the pro is on the way. */
export const inProgress = (job: WorkflowJob) =>
  ({ job, jobInProgress: job, jobId: job.id, route: 'on-the-way' }) satisfies Partial<StoredValues>;

/** What is kept of the way through one job, and would mislead in the next. */
const OF_ONE_JOB = [
  'timer',
  'cantGetInTimer',
  'noAccessTimeCredit',
  'farFromHomeTimer',
  'calledOrTexted',
  'uploadedLocationPicture',
] as const;

const FAR_FROM_HOME_MINUTES = 6;

/** The marketplace job in progress as the device keeps it: it survives a restart and works offline. */
@Injectable({ providedIn: 'root' })
export class MWStore {
  private readonly photosCache = inject(PhotosCache);
  private readonly store = inject(RodeDuvoruv);

  getRoute = () => this.store.retrieve('route');
  setRoute = (step: Step) => this.store.save('route', step);
  getJobId = () => this.store.retrieve('jobId');
  getToDos = () => this.store.retrieve('toDos');
  getEligibleForPlan = () => this.store.retrieve('eligibleForPlan');
  getCantGetInTimeout = () => this.store.retrieve('cantGetInTimer');
  setCantGetInTimeout = (time: string) => this.store.save('cantGetInTimer', time);
  getCreditTime = () => this.store.retrieve('noAccessTimeCredit');
  getPhoneNumber = () => this.store.retrieve('phoneNumber');
  setPhoneNumber = (phone: string) => this.store.save('phoneNumber', phone);
  getStoredIssues = () => this.store.retrieve('storedIssues');
  addStoredIssue = (issue: LoggedIssue) =>
    this.store.update('storedIssues', (issues = []) => [...issues, issue]);
  getCalledTexted = async () => !!(await this.store.retrieve('calledOrTexted'));
  setCalledTexted = (called: boolean) => this.store.save('calledOrTexted', called);

  getJobInProgress = () => this.store.retrieve('jobInProgress');

  /** The job looked at last, in whichever tab. Screens ask for it only when no job is handed to them. */
  getJob(): Promise<WorkflowJob | undefined> {
    return this.store.retrieve('job');
  }

  /** The step that this job has reached; none for a job that isn't in progress. */
  async getRouteOf(jobId: Id): Promise<Step | undefined> {
    return sameJob(await this.getJobId(), jobId) ? this.getRoute() : undefined;
  }

  async setJob(job: WorkflowJob): Promise<void> {
    const inProgress = sameJob(await this.getJobId(), job.id);
    await this.store.saveAll(inProgress ? { job, jobInProgress: job } : { job });
  }

  /** What is stored as a job starts. What an earlier one has left goes, as do the issues logged in it. */
  async getStartValues(job: WorkflowJob): Promise<Partial<StoredValues>> {
    const isAnother = (await this.store.retrieve('storedIssuesOf')) !== job.id;
    return {
      ...Object.fromEntries(OF_ONE_JOB.map((key) => [key, undefined])),
      ...inProgress(job),
      ...(isAnother && { storedIssues: undefined, storedIssuesOf: job.id }),
    };
  }

  getSyncData(): Promise<SyncRecord | undefined> {
    return this.store.retrieve('syncData');
  }

  async getSyncDataOf(jobId: Id | undefined): Promise<SyncRecord | undefined> {
    const record = await this.getSyncData();
    return sameJob(record?.job.jobId, jobId) ? record : undefined;
  }

  /** Begins the record of the work on this job and leads from the door to its to-dos, in one write. */
  async createSyncData(job: WorkflowJob, ...moments: MomentRecord[]): Promise<void> {
    const plan = await this.getEligibleForPlan();
    const syncData: SyncRecord = {
      shouldSync: false,
      data: {
        moments,
        todos: [],
        beforePhotos: [],
        afterPhotos: [],
        uploads: {},
        leftEarly: false,
        locationPicture: null,
        jobRating: null,
        didToDos: null,
        upgradePlan: null,
      },
      job: {
        jobId: job.id,
        planId: plan?.plan_id ?? null,
        showUpgradePlanCard: !!plan?.show_opportunity,
        jobEndTime: job.endTime,
        isRepeatClient: job.isRepeatClient,
      },
    };
    // While the start waited for a position, the pro may have left the job, or begun it in another tab.
    await this.store.update(
      'syncData',
      (record) => (sameJob(record?.job.jobId, job.id) ? record : syncData),
      {
        expected: { jobId: job.id, route: 'arrived-at-job' },
        also: { route: 'to-dos' },
        orFail: true,
      },
    );
  }

  /**
   * Changes the record of the work on this job. Fails when there is none, so that a late moment or upload
   * can neither revive a record that was sent nor reach the next job's.
   */
  async changeSyncData(
    jobId: Id,
    change: (record: SyncRecord) => SyncRecord,
    options?: UpdateOptions,
  ): Promise<void> {
    const changeOwn = (record: SyncRecord | undefined) => {
      if (!record || !sameJob(record.job.jobId, jobId)) throw new Error('This job is not in progress.');
      return change(record);
    };
    await this.store.update('syncData', changeOwn, options);
  }

  /** When the paid time ends. It runs from the first call, less the time credited for waiting at the door. */
  async getTimer(): Promise<Dayjs> {
    const stored = await this.store.retrieve('timer');
    if (stored) return dayjs(stored);

    const credit = (await this.getCreditTime()) ?? 0;
    const end = dayjs()
      .add(await this.paidHours(), 'hour')
      .subtract(credit, 'second');
    const jobId = await this.getJobId();
    // Without its job a timer would count for the next one.
    if (!jobId) return end;
    const start = (timer?: string) => timer ?? end.toISOString();
    return dayjs(await this.store.update('timer', start, { expected: { jobId } }));
  }

  async getStartTime(): Promise<Dayjs> {
    return (await this.getTimer()).subtract(await this.paidHours(), 'hour');
  }

  /** Until when a pro who finishes far from the client can still prove the contrary. */
  async getFarFromHomeTimer(): Promise<Dayjs> {
    const deadline = dayjs().add(FAR_FROM_HOME_MINUTES, 'minute').toISOString();
    return dayjs(await this.store.update('farFromHomeTimer', (timer) => timer ?? deadline));
  }

  /** The same for each try to leave a job: the server may have taken one whose response was lost. */
  async getLeavingUuid(jobId: number, reason: LeavingReason): Promise<string> {
    const fresh = randomUUID();
    return (await this.store.update(`leavingUuid/${jobId}/${reason}`, (uuid) => uuid ?? fresh))!;
  }

  clearLeavingUuid(jobId: number, reason: LeavingReason): Promise<void> {
    return this.store.delete(`leavingUuid/${jobId}/${reason}`);
  }

  /** Ends the job in progress on this device. The issues logged in it and the pro's number stay. */
  async clearStore(): Promise<void> {
    await this.store.delete(
      'syncData',
      'media/syncData/',
      'jobId',
      'toDos',
      'job',
      'jobInProgress',
      'route',
      'eligibleForPlan',
      ...OF_ONE_JOB,
    );
    await this.photosCache.clear();
  }

  private async paidHours(): Promise<number> {
    const job = await this.getJobInProgress();
    return (job && getCleaningDuration(job.type)) ?? 0;
  }
}
