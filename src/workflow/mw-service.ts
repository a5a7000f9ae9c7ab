import { inject, Injectable } from '@angular/core';
import { Cleanings } from '@/api/cleanings';
import type { Id, PhotoNote } from '@/api/job-records';
import { Moments, type MomentRecord } from '@/api/moments';
import { type MomentType, mwMoments } from '@/api/mw-moments';
import { PrivateClient } from '@/api/private-client';
import { AppState } from '@/core/bus/app-state';
import { DeviceInfoProvider } from '@/core/gateway/device-info-provider';
import { ConnectionError, failureText, TimeoutError, unanswered } from '@/core/gateway/failure';
import { HttpClient } from '@/core/gateway/http-client';
import { Logger } from '@/core/gateway/logger';
import { path } from '@/core/gateway/path';
import { Loading } from '@/core/loading/loading';
import { PhotosCache } from '@/core/media/photos-cache';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs, type Question } from '@/core/navigation/dialogs';
import { AddressService } from '@/core/place/address-service';
import { kmDistanceBetween } from '@/core/place/distance';
import { Location, type Position } from '@/core/place/location';
import { Me } from '@/core/session/me';
import { ifThereIsRoom } from '@/core/store/if-there-is-room';
import type { StoredValues } from '@/core/store/stored-values';
import { dayjs, parseDateTime } from '@/utils/date-provider';
import { arrayOfObjToObject } from '@/utils/object-helpers';
import { type LeavingReason, MWStore, type PlanEligibility, type Step } from './mw-store';
import type { Leaving, SyncRecord } from './progress';
import { workflowContext } from './to-do-context';
import { parseTodosData, type ToDoData } from './to-do-data';
import { ToDosProvider, UploadError } from './to-dos-provider';
import { isTooLateForJob, parseJobData, sameJob, type WorkflowJob } from './workflow-job';

const FAR_KILOMETRES = 1;

const OFFLINE =
  'The app works offline for some things, but not everything.  Connect to the internet to take the next steps.';

const TIMEOUT = [
  'There was a &quottimeout error&quot.',
  'Most of the time this means a bad internet connection so please try again.',
  'Contact the DERO Concierge if you think it is a different issue.',
];

/** The rules, requests and notices that the on-site screens of a marketplace job share. */
@Injectable({ providedIn: 'root' })
export class MWService {
  private readonly addressService = inject(AddressService);
  private readonly appState = inject(AppState);
  private readonly cleanings = inject(Cleanings);
  private readonly device = inject(DeviceInfoProvider);
  private readonly dialogs = inject(Dialogs);
  private readonly http = inject(HttpClient);
  private readonly location = inject(Location);
  private readonly logger = inject(Logger);
  private readonly me = inject(Me);
  private readonly moments = inject(Moments);
  private readonly navController = inject(CustomNavController);
  private readonly photosCache = inject(PhotosCache);
  private readonly privateClient = inject(PrivateClient);
  private readonly store = inject(MWStore);
  private readonly toDos = inject(ToDosProvider);

  // What the server knows

  async getJob(jobId: Id): Promise<WorkflowJob> {
    const card = await this.cleanings.fetchCleaning(jobId);
    const notes = card.booking ? await this.privateClient.getBookingNote(card.booking.id) : [];
    return parseJobData(card, notes, await this.me.getBookingFormAnswers(card.job.id));
  }

  async getToDos(jobId: Id): Promise<ToDoData> {
    return parseTodosData(await this.http.get(path`api/v1/ruzurozoro/cleanings/${jobId}/to-dos`));
  }

  /** A job outside any plan has none to upgrade. */
  async getEligibleForPlan(planId: number | null | undefined): Promise<PlanEligibility> {
    if (!planId) return { plan_id: null, show_opportunity: false };
    return this.http.get(path`api/v1/ruzurozoro/plans/${planId}/check-eligibility-for-plan-upgrade`);
  }

  /** Gets the number through which the pro reaches the client, once for each job. */
  async startCommunication(job: WorkflowJob): Promise<void> {
    if (job.gateway_phone) return;
    try {
      const [answer] = await this.http.post<{ gateway_phone: string }[]>(
        'api/v1/ruzurozoro/communication/start',
        { ruzurozoro_job_ids: [Number(job.ruzurozoro_job_id)] },
      );
      job.gateway_phone = answer.gateway_phone;
      await this.store.setJob(job);
    } catch (failure) {
      this.logger.error(failure, 'Error starting communication.');
      throw failure;
    }
  }

  /** Keeps the photo notes of the rooms and their tasks for the time without a connection. */
  async fetchTodosPhotoNotes({ rooms }: ToDoData): Promise<void> {
    await this.keepPhotoNotes(
      rooms.flatMap((room) => [room.photo_notes, ...room.tasks.map((task) => task.photo_notes)]),
    );
  }

  async fetchAddressPhotoNotes(job: WorkflowJob): Promise<void> {
    await this.keepPhotoNotes([job.addressPhotosAccess, job.addressPhotosClosing, job.addressPhotosParking]);
  }

  // Time and place

  isTooEarlyForJob(startTime: string): boolean {
    return dayjs().isBefore(parseDateTime(startTime).subtract(85, 'minute'));
  }

  isTooEarlyForJobStandby(startTime: string): boolean {
    return dayjs().isBefore(parseDateTime(startTime).subtract(5, 'minute'));
  }

  isTooLateForJob(endTime: string): boolean {
    return isTooLateForJob(endTime);
  }

  async isTooEarlyToFinish(): Promise<boolean> {
    return dayjs().isBefore((await this.store.getTimer()).subtract(1, 'minute'));
  }

  /** Without a position the pro counts as far from the client, but only once the device was asked again. */
  async isFarFromHome({ latitude, longitude }: WorkflowJob): Promise<boolean> {
    const home = { latitude: latitude ?? 0, longitude: longitude ?? 0 };
    const isFar = (position: Position) =>
      !!position.error || kmDistanceBetween(position, home) > FAR_KILOMETRES;
    return isFar(await this.location.get()) && isFar(await this.location.get(true));
  }

  /** The driving time, such as "12 minutes"; nothing when it can't be told. */
  async getDistanceFromJob(job: WorkflowJob): Promise<string | undefined> {
    return (await this.location.distanceTo(`${job.routeAddress}, USA`)).duration.withMargin;
  }

  @Loading()
  async getDirections(job: WorkflowJob, source: string): Promise<void> {
    void this.sendMomentToBackend(mwMoments.getDirections, source, job.id);
    await this.addressService.directions(this.device.isNativeMobile() ? job.address : job.routeAddress);
  }

  // Moments

  buildMoment(type: MomentType, source: string | null): Promise<MomentRecord> {
    return this.moments.build(type, source);
  }

  /** For what happens before the work starts. Settles once the moment is safe on the device. */
  async sendMomentToBackend(type: MomentType, source: string | null, jobId: Id): Promise<void> {
    await this.moments.send(type, source, jobId);
  }

  /**
   * Takes a step before the work starts: its moment and `also` are one write, so that they never part.
   * Does nothing and gives false once the job has moved on, as it has for a second tab or a slow first try.
   */
  advance(
    from: Step | 'ready-to-leave',
    type: MomentType,
    jobId: number,
    also?: Partial<StoredValues>,
  ): Promise<boolean> {
    const expected = from === 'ready-to-leave' ? { jobId: undefined } : { jobId, route: from };
    return this.moments.send(type, from, jobId, { expected, also });
  }

  /**
   * For what happens during the work: the moment travels with the job's record, to which `change` makes
   * further changes. All is one write, with `also`.
   */
  async addMomentToSyncData(
    type: MomentType,
    source: string | null,
    jobId: Id,
    also?: Partial<StoredValues>,
    change = (record: SyncRecord) => record,
  ): Promise<void> {
    const moment = await this.buildMoment(type, source);
    const add = (record: SyncRecord) => {
      const { data, ...rest } = change(record);
      return { ...rest, data: { ...data, moments: [...data.moments, moment] } };
    };
    await this.store.changeSyncData(jobId, add, also);
  }

  /** Records a moment on whichever of the two ways the job is at. */
  async recordMoment(type: MomentType, source: string, jobId: Id): Promise<void> {
    const working = await this.store.getSyncDataOf(jobId);
    await (working
      ? this.addMomentToSyncData(type, source, jobId)
      : this.sendMomentToBackend(type, source, jobId));
  }

  // Notices

  /** Shows the notice of a job that can't be worked any more; false when it can. */
  async showNoticeIfOver(job: WorkflowJob, inProgress: boolean): Promise<boolean> {
    if (this.isTooLateForJob(job.endTime)) await this.showTooLateAlert();
    else if (job.cancelled) await this.showJobCancelledAlert(inProgress);
    else if (job.isStandbyCancelled) await this.showStandbyCancelledAlert(inProgress);
    else if (job.inactive) await this.showInactiveJobAlert(inProgress);
    else return false;
    return true;
  }

  /** Work already recorded is kept for the completion. */
  async showTooLateAlert(): Promise<void> {
    const { id } = (await this.store.getJob())!;
    const source = (await this.store.getRoute()) ?? null;
    if (await this.store.getSyncDataOf(id)) {
      await this.addMomentToSyncData(mwMoments.tooLateForAction, source, id, {}, readyToSend);
    } else {
      await this.sendMomentToBackend(mwMoments.tooLateForAction, source, id);
      const jobId = await this.store.getJobId();
      if (!jobId || sameJob(jobId, id)) await this.store.clearStore();
    }
    await this.dialogs.pushResult({
      header: 'Too Late for Action',
      body: 'It is too late to perform this action.  You can report any issues by clicking on the past job in the "Jobs" page.',
      buttonText: 'Ok',
      buttonRoute: 'jobs',
    });
  }

  async showJobCancelledAlert(clear: boolean): Promise<void> {
    if (clear) await this.store.clearStore();
    await this.showJobOver(
      'Client Cancelled',
      'This was cancelled by the client.  You will receive a last minute cancellation fee.',
    );
  }

  async showStandbyCancelledAlert(clear: boolean): Promise<void> {
    if (clear) await this.store.clearStore();
    await this.showJobOver(
      'Standby Cancelled',
      'You are no longer needed as a Standby.  You will receive a last minute cancellation fee.',
    );
  }

  /** Work already recorded is kept for the completion: the server may have closed the job by itself. */
  async showInactiveJobAlert(clear: boolean): Promise<void> {
    const record = clear && (await this.store.getSyncData());
    if (record) await this.store.changeSyncData(record.job.jobId, readyToSend);
    else if (clear) await this.store.clearStore();
    await this.showJobOver(
      'Job No Longer Available',
      'This job is no longer available. Tap on the past job in the "Jobs" page for more detail.',
    );
  }

  /** Asks before the client is told; a failure closes the dialog too and has a screen of its own. */
  async ask(question: Question, tell: () => Promise<unknown>, goOn: () => unknown): Promise<void> {
    const next = () =>
      tell().then(
        () => goOn,
        (failure) => () => this.showErrorPage(failure),
      );
    await this.dialogs.ask(question, next, (open) => open());
  }

  /** The text of a failure for an error row. */
  async buildErrorAlert(failure: unknown): Promise<string> {
    if (failure instanceof UploadError) return failure.message;
    if (await this.isOffline(failure)) return `You are offline.  ${OFFLINE}`;
    if (failure instanceof TimeoutError) return TIMEOUT.join(' ');
    return `There was a server error: ${failureText(failure)}`;
  }

  async showErrorPage(failure: unknown): Promise<void> {
    const [header, body] = await this.describeFailure(failure);
    await this.dialogs.pushResult({ header, body, buttonText: 'Ok' });
  }

  // Leaving

  /** Leaves a job, in progress or not yet; what was recorded in it goes along. */
  async cancelJob(
    reason: LeavingReason,
    { id }: Pick<WorkflowJob, 'id'>,
    cancellationReasonId?: Id,
  ): Promise<void> {
    const type = reason === 'call_out' ? mwMoments.callOut : mwMoments.clientRefusedService;
    const moment = await this.buildMoment(type, (await this.store.getRoute()) ?? 'ready-to-leave');
    const moment_uuid = await this.store.getLeavingUuid(id, reason);
    await this.sendLeaving(id, { reason, cancellationReasonId, moment: { ...moment, moment_uuid } });
  }

  /** Until the server has answered, the record keeps the request: the job must not be closed as completed. */
  async sendLeaving(jobId: number, leaving: Leaving): Promise<void> {
    const { reason, cancellationReasonId, moment } = leaving;
    const record = await this.store.getSyncDataOf(jobId);
    const keep = (leaving?: Leaving) =>
      ifThereIsRoom(this.store.changeSyncData(jobId, (record) => ({ ...record, leaving })));
    const { moments, ...work } = record ? await this.sendWork() : { moments: [] };
    if (record) await keep(leaving);
    try {
      await this.leave(jobId, {
        reason,
        set_unavailable: reason === 'call_out',
        ...(reason === 'call_out' && { cancellation_reason_id: cancellationReasonId }),
        ...work,
        moments: [...moments, moment],
      });
    } catch (failure) {
      // After a refusal the job may still be finished, unless the server has taken an earlier try.
      if (record && !unanswered(failure)) await keep(record.leaving);
      throw failure;
    }
    if (sameJob(await this.store.getJobId(), jobId)) await this.store.clearStore();
    await this.store.clearLeavingUuid(jobId, reason);
  }

  cancelFutureJob(jobId: Id, cancellationReasonId: Id): Promise<unknown> {
    return this.leave(jobId, {
      reason: 'call_out',
      set_unavailable: true,
      cancellation_reason_id: cancellationReasonId,
      moments: [],
    });
  }

  /** Where the pro goes on after the to-dos. */
  async goToMWFinishJobPage(job: WorkflowJob): Promise<void> {
    if (job.showTimer && (await this.isTooEarlyToFinish())) {
      await this.addMomentToSyncData(mwMoments.finishedToDosEarly, 'to-dos', job.id);
      await this.navController.navigateForward('finish-early');
    } else if (await this.isFarFromHome(job)) {
      await this.addMomentToSyncData(mwMoments.finishedToDosFarFromHome, 'to-dos', job.id);
      await this.navController.navigateForward('finish-far-from-client');
    } else {
      await this.addMomentToSyncData(mwMoments.finishedToDos, 'to-dos', job.id, { route: 'finish-job' });
      await this.navController.navigateForward('finish-job');
    }
  }

  private async keepPhotoNotes(lists: (PhotoNote[] | null | undefined)[]): Promise<void> {
    const photos = lists.map((notes) => this.photosCache.loadPhotoNotes(notes ?? []));
    await this.photosCache.save(arrayOfObjToObject(await Promise.all(photos)));
  }

  /** The request to leave a job repeats its record, but has no place for photos and videos. */
  private async sendWork() {
    if (!(await this.appState.isOnline())) throw new ConnectionError();
    const context = workflowContext((await this.store.getJobInProgress())!);
    await this.toDos.sendBeforeLeaving(context);
    const work = await this.toDos.getWorkflowPayload(context);
    const { sync_job_tasks: to_dos, job_rating, did_to_dos, left_early, moments } = work;
    return { to_dos, job_rating, did_to_dos: did_to_dos || null, left_early, moments };
  }

  private async leave(jobId: Id, body: object): Promise<unknown> {
    const device_id = await this.device.uuid();
    return this.http.post(path`api/v1/ruzurozoro/cleanings/${jobId}/leave-cleaning`, { device_id, ...body });
  }

  private showJobOver(header: string, body: string): Promise<boolean> {
    return this.dialogs.pushResult({
      header,
      body,
      buttonText: 'Go To Jobs',
      buttonRoute: 'jobs',
    });
  }

  private async describeFailure(failure: unknown): Promise<[header: string, body: string]> {
    if (failure instanceof UploadError) return ['Upload Error', failure.message];
    if (await this.isOffline(failure)) return ['You are offline', OFFLINE];
    if (failure instanceof TimeoutError) return ['Timeout Error', TIMEOUT.join('\n        ')];
    return ['Server Error', `There was an error: ${failureText(failure)}`];
  }

  private async isOffline(failure: unknown): Promise<boolean> {
    return failure instanceof ConnectionError || !(await this.appState.isOnline());
  }
}

const readyToSend = (record: SyncRecord): SyncRecord => ({ ...record, shouldSync: true });
