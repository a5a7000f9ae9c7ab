import { inject, Injectable } from '@angular/core';
import { Cleanings } from '@/api/cleanings';
import type { Id, PhotoNote } from '@/api/job-records';
import { PrivateClient } from '@/api/private-client';
import { type PlanUpgrade, Ruzurozoros } from '@/api/ruzurozoros';
import { isNotFound } from '@/core/gateway/failure';
import { HttpClient } from '@/core/gateway/http-client';
import { Logger } from '@/core/gateway/logger';
import { path } from '@/core/gateway/path';
import { PhotosCache } from '@/core/media/photos-cache';
import { Me } from '@/core/session/me';
import { arrayOfObjToObject } from '@/utils/object-helpers';
import { MWStore } from './mw-store';
import { parseTodosData, type ToDoData } from './to-do-data';
import { parseJobData, sameJob, type WorkflowJob } from './workflow-job';

/** What the on-site screens of a marketplace job read from the server. */
@Injectable({ providedIn: 'root' })
export class MWRequests {
  private readonly cleanings = inject(Cleanings);
  private readonly http = inject(HttpClient);
  private readonly logger = inject(Logger);
  private readonly me = inject(Me);
  private readonly mwStore = inject(MWStore);
  private readonly photosCache = inject(PhotosCache);
  private readonly privateClient = inject(PrivateClient);
  private readonly ruzurozoros = inject(Ruzurozoros);

  async getJob(jobId: Id): Promise<WorkflowJob> {
    const card = await this.cleanings.fetchCleaning(jobId);
    const notes = card.booking ? await this.privateClient.getBookingNote(card.booking.id) : [];
    const answers = await this.me.getBookingFormAnswers(card.job.id);
    const job = parseJobData(card, listOrNone(notes), listOrNone(answers));
    // The number was assigned for good.
    const known = await this.mwStore.getJob();
    return sameJob(known?.id, job.id) ? { ...job, gateway_phone: known?.gateway_phone } : job;
  }

  /** Whether the server has closed a job, as after a call-out whose response was lost. */
  async isOver(jobId: Id): Promise<boolean> {
    try {
      const card = await this.cleanings.fetchCleaning(jobId);
      const { isPast, cancelled, isStandbyCancelled, inactive } = parseJobData(card, [], []);
      return isPast || cancelled || isStandbyCancelled || inactive;
    } catch (failure) {
      return isNotFound(failure);
    }
  }

  async getToDos(jobId: Id): Promise<ToDoData> {
    return parseTodosData(await this.http.get(toDosUrl(jobId)));
  }

  /** With what others have answered by now, of which an offline copy says nothing. */
  async getToDosNoCache(jobId: Id, timeout: number): Promise<ToDoData> {
    return parseTodosData(await this.http.getNoCache(toDosUrl(jobId), { timeout }));
  }

  /** A job outside any plan has none to upgrade. */
  async getEligibleForPlan(planId: number | null | undefined): Promise<PlanUpgrade> {
    if (!planId) return { plan_id: null, show_opportunity: false };
    return this.ruzurozoros.checkEligibleforPlanUpgrade(planId);
  }

  /** Gets the number through which the pro reaches the client, once for each job. */
  async startCommunication(job: WorkflowJob): Promise<void> {
    if (job.gateway_phone) return;
    try {
      const numbers = await this.http.post<{ gateway_phone?: string | null }[] | undefined>(
        'api/v1/ruzurozoro/communication/start',
        { ruzurozoro_job_ids: [Number(job.ruzurozoro_job_id)] },
      );
      job.gateway_phone = numbers?.at(0)?.gateway_phone;
      await this.mwStore.setJob(job);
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

  private async keepPhotoNotes(lists: (PhotoNote[] | null | undefined)[]): Promise<void> {
    const photos = lists.map((notes) => this.photosCache.loadPhotoNotes(notes ?? []));
    await this.photosCache.save(arrayOfObjToObject(await Promise.all(photos)));
  }
}

/** In any other form they would keep the to-dos from being drawn to their end. */
const listOrNone = <T>(answer: T[] | null) => (Array.isArray(answer) ? answer : null);

const toDosUrl = (jobId: Id) => path`api/v1/ruzurozoro/cleanings/${jobId}/to-dos`;
