import { inject, Injectable } from '@angular/core';
import type { Id } from '@/api/job-records';
import { Moments, type MomentRecord } from '@/api/moments';
import { type MomentType, mwMoments } from '@/api/mw-moments';
import { DeviceInfoProvider } from '@/core/gateway/device-info-provider';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { AddressService } from '@/core/place/address-service';
import type { StoredValues } from '@/core/store/stored-values';
import { MWRules } from './mw-rules';
import { MWStore, type Step } from './mw-store';
import type { SyncRecord } from './progress';
import { type WorkflowJob } from './workflow-job';

/** Takes the steps of a marketplace job and records their moments. */
@Injectable({ providedIn: 'root' })
export class MWService {
  private readonly addressService = inject(AddressService);
  private readonly device = inject(DeviceInfoProvider);
  private readonly moments = inject(Moments);
  private readonly mwRules = inject(MWRules);
  private readonly mwStore = inject(MWStore);
  private readonly navController = inject(CustomNavController);

  getDirections(job: WorkflowJob, source: string): void {
    void this.sendMomentToBackend(mwMoments.getDirections, source, job.id);
    this.addressService.directions(this.device.isNativeMobile() ? job.address : job.routeAddress);
  }

  buildMoment(type: MomentType, source: string | null): Promise<MomentRecord> {
    return this.moments.build(type, source);
  }

  /** For what happens before the work starts. Settles once the moment is safe on the device. */
  async sendMomentToBackend(type: MomentType, source: string | null, jobId: Id): Promise<void> {
    await this.moments.send(type, source, jobId);
  }

  /**
   * Takes a step before the work starts: its moment and `also` are written in one transaction.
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
    await this.mwStore.changeSyncData(jobId, add, { also });
  }

  /** Records a moment in the job's record once the work has started, and posts it by itself before that. */
  async recordMoment(type: MomentType, source: string, jobId: Id): Promise<void> {
    const working = await this.mwStore.getSyncDataOf(jobId);
    await (working
      ? this.addMomentToSyncData(type, source, jobId)
      : this.sendMomentToBackend(type, source, jobId));
  }

  /** Where the pro goes on after the to-dos. */
  async goToMWFinishJobPage(job: WorkflowJob): Promise<void> {
    if (job.showTimer && (await this.mwRules.isTooEarlyToFinish())) {
      await this.addMomentToSyncData(mwMoments.finishedToDosEarly, 'to-dos', job.id);
      await this.navController.navigateForward('finish-early');
    } else if (await this.mwRules.isFarFromHome(job)) {
      await this.addMomentToSyncData(mwMoments.finishedToDosFarFromHome, 'to-dos', job.id);
      await this.navController.navigateForward('finish-far-from-client');
    } else {
      await this.finishAtHome(mwMoments.finishedToDos, 'to-dos', job.id);
      await this.navController.navigateForward('finish-job');
    }
  }

  /** For a pro known to be at the home: who wanted to leave early may have worked to the end after all. */
  async finishAtHome(
    type: MomentType,
    source: string,
    jobId: Id,
    proof?: Pick<SyncRecord['data'], 'locationPicture'>,
  ): Promise<void> {
    const isEarly = await this.mwRules.isTooEarlyToFinish();
    const finish = ({ data, ...rest }: SyncRecord): SyncRecord => ({
      ...rest,
      data: { ...data, ...proof, leftEarly: data.leftEarly && isEarly },
    });
    await this.addMomentToSyncData(type, source, jobId, { route: 'finish-job' }, finish);
  }
}
