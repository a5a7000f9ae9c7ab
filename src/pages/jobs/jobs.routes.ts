/*
 * Registers the routes of the job pages and declares the parameters that some of them take. The
 * paths double as names: pages navigate by them, and the keys of `ScreenParams` repeat them for
 * the typed lookup of parameters. The declarations exist for the type checker alone, while the
 * list is used at run time.
 */
import type { TimelineCard } from '@/api/cleanings';
import type { MileageTrackingRecord } from '@/api/mileage-tracking';
import type { RouteEntry } from '@/core/navigation/route-entry';

/**
 * Merges these entries into the interface of that module, so each area can declare its own
 * screens. A renamed path needs its key renamed here as well, and the calls that read the
 * parameters.
 */
declare module '@/core/navigation/screen-params' {
  interface ScreenParams {
    'check-in-call-out': { cleanings: TimelineCard[] };
    'check-in-learn-about-teams': { cleanings: TimelineCard[] };
    'export-calendar': { calendarUrl: string | null | undefined };
    'future-job': TimelineCard;
    'job-mileage': MileageTrackingRecord;
  }
}

/**
 * Each page's code loads when its route is first opened. `loadComponent` takes the default export
 * of the imported module, so a page must be exported as default. Parts with a colon are filled
 * from the address: `past-job/512` gives a `jobId` of 512. Both `jobs` paths load the same page,
 * but just the one without an id has `syncData`.
 */
export const jobsRoutes: RouteEntry[] = [
  { path: 'check-in-call-out', loadComponent: () => import('./check-in-call-out/check-in-call-out-page') },
  { path: 'check-in', loadComponent: () => import('./check-in/check-in-page') },
  {
    path: 'check-in-learn-about-teams',
    loadComponent: () => import('./check-in-learn-about-teams/check-in-learn-about-teams-page'),
  },
  { path: 'dashboard', syncData: true, loadComponent: () => import('./dashboard/dashboard-page') },
  { path: 'export-calendar', loadComponent: () => import('./export-calendar/export-calendar-page') },
  { path: 'future-job', loadComponent: () => import('./future-job/future-job-page') },
  { path: 'feedback', loadComponent: () => import('./feedback/feedback-page') },
  { path: 'job-mileage', loadComponent: () => import('./job-mileage/job-mileage-page') },
  { path: 'jobs', syncData: true, loadComponent: () => import('./jobs/jobs-page') },
  { path: 'jobs/:redirectJobId', loadComponent: () => import('./jobs/jobs-page') },
  { path: 'lost-item/:jobId/:hkJobId', loadComponent: () => import('./lost-item/lost-item-page') },
  { path: 'lost-item-success', loadComponent: () => import('./lost-item/lost-item-success-page') },
  { path: 'mileage-tracking', loadComponent: () => import('./mileage-tracking/mileage-tracking-page') },
  { path: 'past-job/:jobId', loadComponent: () => import('./past-job/past-job-page') },
  {
    path: 'parking-reimbursement/:jobId',
    loadComponent: () => import('./parking-reimbursement/parking-reimbursement-page'),
  },
  { path: 'quests', loadComponent: () => import('./quests/quests-page') },
  { path: 'retention-score', loadComponent: () => import('./retention-score/retention-score-page') },
  { path: 'reviews', loadComponent: () => import('./reviews/reviews-page') },
];
