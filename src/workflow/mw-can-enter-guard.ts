import { inject, Injectable, Injector } from '@angular/core';
import { type ActivatedRouteSnapshot, type CanActivate, type GuardResult, Router } from '@angular/router';
import { Location } from '@/core/place/location';
import { MWStore } from './mw-store';
import { UnsentWork } from './unsent-work';
import { isTooLateForJob, sameJob, type WorkflowJob } from './workflow-job';

/** Keeps the pro at the step that the job in progress has reached. */
@Injectable({ providedIn: 'root' })
export class MWCanEnterGuard implements CanActivate {
  private readonly injector = inject(Injector);
  private readonly location = inject(Location);
  private readonly mwStore = inject(MWStore);
  private readonly router = inject(Router);
  private readonly unsentWork = inject(UnsentWork);

  async canActivate({ routeConfig }: ActivatedRouteSnapshot): Promise<GuardResult> {
    const isOwn = await this.unsentWork.settle().catch((failure) => {
      // A tap on a job shows the failure, but a start needs a screen.
      if (this.router.navigated) throw failure;
    });
    if (!isOwn) return this.router.parseUrl('/jobs');
    const isStart = routeConfig?.path === 'ready-to-leave';
    // Another tab may have looked at another job since this one was opened.
    const handed = this.router.currentNavigation()?.extras.state?.['job'] as WorkflowJob | undefined;
    const job = isStart ? (handed ?? (await this.mwStore.getJob())) : await this.mwStore.getJobInProgress();
    if (!job) return this.router.parseUrl('/jobs');

    if (isTooLateForJob(job.endTime)) {
      void this.showTooLateAlert(job);
      return false;
    }
    const step = await this.mwStore.getRoute();
    const open = isStart ? !sameJob(await this.mwStore.getJobId(), job.id) : routeConfig?.path === step;
    // The list of jobs has asked, but Safari forgets the answer when the page is loaded anew.
    if (open && !this.location.asked) void this.location.ask();
    return open || this.router.parseUrl(`/${step ?? 'jobs'}`);
  }

  /** The guards are there from the start of the application; what they seldom need comes when it is needed. */
  private async showTooLateAlert(job: WorkflowJob): Promise<void> {
    const { MWNotices } = await import('./mw-notices');
    await this.injector.get(MWNotices).showTooLateAlert(job);
  }
}
