/*
 * Ties the workflow's paths to pages that are loaded on first use, and adds the parameters of some
 * of them to the app-wide list of screen parameters. Pages that belong to a step of the job sit
 * behind one shared guard, while side pages such as warnings and cancellations open without it.
 */
import type { TimelineCard } from '@/api/cleanings';
import { lazyGuard } from '@/core/navigation/lazy-guard';
import type { RouteEntry } from '@/core/navigation/route-entry';
import type { WorkflowJob } from '@/workflow/workflow-job';

/**
 * Merges these entries into the interface declared in that module, which lets navigation calls
 * check names and parameters. The entries exist for the type checker only and leave nothing at run
 * time.
 */
declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    /** Without a job these are about the one in progress. */
    'cancel-job': { job?: TimelineCard | WorkflowJob };
    'learn-about-teams': { job?: TimelineCard | WorkflowJob };
    'ready-to-leave': { job?: WorkflowJob };
    'reschedule-cancel': {
      /**
       * Borrowed from the target screen's own entry: the page passes the value straight on, so a
       * change there shows up here as a type error.
       */
      rescheduleJobParams: ScreenParams['private-reschedule-ask-subject'];
      /**
       * The id is required in addition, because the page builds the target path from it.
       */
      cancelJobParams: ScreenParams['private-cancellation/job'] & { jobId: string };
    };
  }
}

/**
 * The guard's module is imported only when a guarded route is first entered, which keeps it out of
 * the initial load.
 */
const mwCanEnter = lazyGuard(async () => (await import('@/workflow/mw-can-enter-guard')).MWCanEnterGuard);

/**
 * Each import resolves to a module whose default export is the page, which Angular unwraps by
 * itself. A page with only a named export would need a `then` here. Paths are also used as plain
 * strings in navigation calls, so renaming one means changing those too.
 */
export const workflowRoutes: RouteEntry[] = [
  {
    path: 'location-warning',
    loadComponent: () => import('./location-warning/invalid-location-permission-page'),
  },
  { path: 'reschedule-cancel', loadComponent: () => import('./reschedule-cancel/reschedule-cancel-page') },
  { path: 'to-dos', canActivate: [mwCanEnter], loadComponent: () => import('./to-dos/to-dos-page') },
  { path: 'learn-about-teams', loadComponent: () => import('./learn-about-teams/learn-about-teams-page') },
  { path: 'cancel-job', loadComponent: () => import('./cancel-job/mw-call-out-page') },
  {
    path: 'client-refused-service',
    loadComponent: () => import('./client-refused-service/client-refused-service-page'),
  },
  { path: 'exit-job', loadComponent: () => import('./exit-job/exit-job-page') },
  { path: 'finish-early', loadComponent: () => import('./finish-early/finish-early-page') },
  {
    path: 'finish-far-from-client',
    loadComponent: () => import('./finish-far-from-client/finish-far-from-client-page'),
  },
  {
    path: 'finish-far-from-client-photo',
    loadComponent: () => import('./finish-far-from-client/finish-far-from-client-photo-page'),
  },
  { path: 'job-sync-problem', loadComponent: () => import('./job-sync-problem/job-sync-problem-page') },
  {
    path: 'finish-job',
    canActivate: [mwCanEnter],
    loadComponent: () => import('./finish-job/finish-job-page'),
  },
  {
    path: 'ready-to-leave',
    canActivate: [mwCanEnter],
    loadComponent: () => import('./ready-to-leave/ready-to-leave-page'),
  },
  {
    path: 'on-the-way',
    canActivate: [mwCanEnter],
    loadComponent: () => import('./on-the-way/on-the-way-page'),
  },
  {
    path: 'arrived-at-job',
    canActivate: [mwCanEnter],
    loadComponent: () => import('./arrived-at-job/arrived-at-job-page'),
  },
  {
    path: 'cant-access',
    canActivate: [mwCanEnter],
    loadComponent: () => import('./cant-access/cant-access-page'),
  },
  {
    path: 'other-job-in-progress',
    // `ready-to-leave` sends the pro here when the stored job isn't over yet. No guard stands in
    // front, so the page opens whatever the store holds.
    loadComponent: () => import('./other-job-in-progress/other-job-in-progress-page'),
  },
];
