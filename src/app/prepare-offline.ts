import { isDevMode } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { sharedLinksRoutes } from '@/pages/shared-links/shared-links.routes';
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
/** What a job opens outside the workflow's own screens. */
const ALSO_ON_SITE = /^(success|confirm|report-issue|jobs|private-job\/.*|complete-job)$/;

/** Makes the application open without a connection. Called once the first screen, at `url`, is shown. */
export async function prepareOffline(url: string): Promise<void> {
  // A phone has the files already, and the development server has no worker.
  if (Capacitor.isNativePlatform() || isDevMode()) return;
  await idle();
  addEventListener('online', () => void startWorker());
  if (!(await startWorker())) await loadScreensOnSite(url);
}

/** Has the service worker fetch the files that it lacks. False when the browser has or allows no worker. */
async function startWorker(): Promise<boolean> {
  const container = navigator.serviceWorker as ServiceWorkerContainer | undefined;
  const registration = await container?.register('service-worker.js').catch(() => undefined);
  void container?.ready.then(({ active }) => active?.postMessage('complete'));
  return !!(registration ?? container?.controller);
}

/** Without a worker, the open tab can at least finish a job: its screens are loaded while the device is idle. */
async function loadScreensOnSite(url: string): Promise<void> {
  const isLink = sharedLinksRoutes.some(({ path }) => path?.split('/')[0] === url.split('/')[1]);
  const screens = [
    ...(isLink ? sharedLinksRoutes : workflowRoutes),
    ...routes.filter(({ path = '' }) => ALSO_ON_SITE.test(path)),
  ];
  for (const load of [...companions, ...screens.map(({ loadComponent }) => loadComponent)]) {
    await idle();
    // What can't be fetched now is fetched when it is needed.
    await Promise.resolve(load?.()).catch(() => undefined);
  }
}

/** Not every browser tells when it is idle, and a hidden tab never is. */
function idle(): Promise<unknown> {
  return new Promise((resolve) =>
    'requestIdleCallback' in window
      ? requestIdleCallback(resolve, { timeout: 2000 })
      : setTimeout(resolve, 50),
  );
}
