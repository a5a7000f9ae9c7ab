import { inject, Injectable } from '@angular/core';
import { kmDistanceBetween } from '@/core/place/distance';
import { Location, type Position } from '@/core/place/location';
import { dayjs, parseDateTime } from '@/utils/date-provider';
import { MWStore } from './mw-store';
import { isTooLateForJob, type WorkflowJob } from './workflow-job';

const FAR_KILOMETRES = 1;

/** Whether the pro is at the right time and place for a step of a marketplace job. */
@Injectable({ providedIn: 'root' })
export class MWRules {
  private readonly location = inject(Location);
  private readonly mwStore = inject(MWStore);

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
    return dayjs().isBefore((await this.mwStore.getTimer()).subtract(1, 'minute'));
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
}
