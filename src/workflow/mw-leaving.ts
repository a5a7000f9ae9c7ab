import { inject, Injectable } from '@angular/core';
import type { Id } from '@/api/job-records';
import { mwMoments } from '@/api/mw-moments';
import { AppState } from '@/core/bus/app-state';
import { DeviceInfoProvider } from '@/core/gateway/device-info-provider';
import { ConnectionError, unanswered } from '@/core/gateway/failure';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import { MWRequests } from './mw-requests';
import { MWService } from './mw-service';
import { type LeavingReason, MWStore } from './mw-store';
import type { Leaving } from './progress';
import { workflowContext } from './to-do-context';
import { ToDosProvider } from './to-dos-provider';
import { sameJob, type WorkflowJob } from './workflow-job';

/** Leaves a marketplace job undone: a call-out, or the client's refusal. */
@Injectable({ providedIn: 'root' })
export class MWLeaving {
  private readonly appState = inject(AppState);
  private readonly device = inject(DeviceInfoProvider);
  private readonly http = inject(HttpClient);
  private readonly mwRequests = inject(MWRequests);
  private readonly mwService = inject(MWService);
  private readonly mwStore = inject(MWStore);
  private readonly toDos = inject(ToDosProvider);

  /** Leaves a job, in progress or not yet; what was recorded in it goes along. */
  async cancelJob(
    reason: LeavingReason,
    { id }: Pick<WorkflowJob, 'id'>,
    cancellationReasonId?: Id,
  ): Promise<void> {
    const type = reason === 'call_out' ? mwMoments.callOut : mwMoments.clientRefusedService;
    const moment = await this.mwService.buildMoment(
      type,
      (await this.mwStore.getRouteOf(id)) ?? 'ready-to-leave',
    );
    const moment_uuid = await this.mwStore.getLeavingUuid(id, reason);
    await this.sendLeaving(id, { reason, cancellationReasonId, moment: { ...moment, moment_uuid } });
  }

  /** Until the server has answered, the record keeps the request: the job must not be closed as completed. */
  async sendLeaving(jobId: number, leaving: Leaving): Promise<void> {
    const { reason, cancellationReasonId, moment } = leaving;
    const record = await this.mwStore.getSyncDataOf(jobId);
    const keep = (leaving?: Leaving) =>
      this.mwStore.changeSyncData(jobId, (record) => ({ ...record, leaving }));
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
      if (!record || unanswered(failure)) throw failure;
      // After a refusal the job may still be finished, unless the server has taken an earlier try.
      await keep(record.leaving);
      const isOver = !!record.leaving && (await this.mwRequests.isOver(jobId).catch(() => false));
      if (!isOver) throw failure;
    }
    if (sameJob(await this.mwStore.getJobId(), jobId)) await this.mwStore.clearStore();
    await this.mwStore.clearLeavingUuid(jobId, reason);
  }

  cancelFutureJob(jobId: Id, cancellationReasonId: Id): Promise<unknown> {
    return this.leave(jobId, {
      reason: 'call_out',
      set_unavailable: true,
      cancellation_reason_id: cancellationReasonId,
      moments: [],
    });
  }

  /** The request to leave a job repeats its record, but has no place for photos and videos. */
  private async sendWork() {
    if (!(await this.appState.isOnline())) throw new ConnectionError();
    const context = workflowContext((await this.mwStore.getJobInProgress())!);
    await this.toDos.sendBeforeLeaving(context);
    const work = await this.toDos.getWorkflowPayload(context);
    const { sync_job_tasks, job_rating, did_to_dos, left_early, moments } = work;
    // Without what a sync adds to the to-dos as they are stored.
    const to_dos = sync_job_tasks.map(({ type: _type, id: _id, task_options: _options, ...toDo }) => toDo);
    return { to_dos, job_rating, did_to_dos: did_to_dos || null, left_early, moments };
  }

  private async leave(jobId: Id, body: object): Promise<unknown> {
    const device_id = await this.device.uuid();
    return this.http.post(path`api/v1/ruzurozoro/cleanings/${jobId}/leave-cleaning`, { device_id, ...body });
  }
}
