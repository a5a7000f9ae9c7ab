import { isDevMode } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { jobsRoutes } from '@/pages/jobs/jobs.routes';
import { workflowRoutes } from '@/pages/workflow/workflow.routes';
import { routes } from './routes';

/** What screens need besides their own code. */
const companions = [
  () => import('@/workflow/mw-can-enter-guard'),
  () => import('@/workflow/sync-data-guard'),
  () => import('@ionic/angular/modal-controller'),
  () => import('@ionic/angular/alert-controller'),
  () => import('@ionic/angular/toast-controller'),
];

/**
 * Makes every screen open without a connection. While the device is idle the screens are fetched one after
 * another, those first that a pro needs at a client's home; then the service worker keeps all files.
 */
export async function prepareOffline(): Promise<void> {
  const screens = [...workflowRoutes, ...jobsRoutes, ...routes].map(({ loadComponent }) => loadComponent);
  for (const fetch of [...companions, ...screens]) {
    await idle();
    // What can't be fetched now is fetched when it is needed.
    await Promise.resolve(fetch?.()).catch(() => undefined);
  }
  // A phone has the files already, and the development server has no worker.
  if (!isDevMode() && !Capacitor.isNativePlatform()) {
    await navigator.serviceWorker?.register('ngsw-worker.js').catch(() => undefined);
  }
}

/** Not every browser tells when it is idle. */
function idle(): Promise<unknown> {
  return new Promise((resolve) =>
    'requestIdleCallback' in window ? requestIdleCallback(resolve) : setTimeout(resolve, 50),
  );
}
