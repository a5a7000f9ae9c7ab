import { inject, Injectable } from '@angular/core';
import { type ActivatedRouteSnapshot, type CanActivate, type GuardResult, Router } from '@angular/router';
import { MWService } from './mw-service';
import { MWStore } from './mw-store';
import { sameJob } from './workflow-job';

/** Keeps the pro at the step that the job in progress has reached. */
@Injectable({ providedIn: 'root' })
export class MWCanEnterGuard implements CanActivate {
  private readonly mwService = inject(MWService);
  private readonly router = inject(Router);
  private readonly store = inject(MWStore);

  async canActivate({ routeConfig }: ActivatedRouteSnapshot): Promise<GuardResult> {
    const isStart = routeConfig?.path === 'ready-to-leave';
    const job = await (isStart ? this.store.getJob() : this.store.getJobInProgress());
    if (!job) return this.router.parseUrl('/jobs');

    if (this.mwService.isTooLateForJob(job.endTime)) {
      void this.mwService.showTooLateAlert();
      return false;
    }
    const step = await this.store.getRoute();
    const open = isStart ? !sameJob(await this.store.getJobId(), job.id) : routeConfig?.path === step;
    return open || this.router.parseUrl(`/${step ?? 'jobs'}`);
  }
}
