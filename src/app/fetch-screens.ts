import { jobsRoutes } from '@/pages/jobs/jobs.routes';
import { workflowRoutes } from '@/pages/workflow/workflow.routes';
import { routes } from './routes';

/** Fetches all screens one after another while the device is idle, those first that a pro needs without a signal. */
export async function fetchScreens(): Promise<void> {
  for (const { loadComponent } of [...workflowRoutes, ...jobsRoutes, ...routes]) {
    await idle();
    // A screen that can't be fetched now is fetched when it is opened.
    await Promise.resolve(loadComponent?.()).catch(() => undefined);
  }
}

/** Not every browser tells when it is idle. */
function idle(): Promise<unknown> {
  return new Promise((resolve) =>
    'requestIdleCallback' in window ? requestIdleCallback(resolve) : setTimeout(resolve, 50),
  );
}
