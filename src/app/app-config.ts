import {
  type ApplicationConfig,
  ErrorHandler,
  isDevMode,
  provideBrowserGlobalErrorListeners,
  provideZonelessChangeDetection,
} from '@angular/core';
import {
  provideRouter,
  RouteReuseStrategy,
  withDisabledInitialNavigation,
  withHashLocation,
  withRouterConfig,
} from '@angular/router';
import { provideServiceWorker } from '@angular/service-worker';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { GlobalErrorHandler } from './global-error-handler';
import { provideIonic } from './provide-ionic';
import { routes } from './routes';

export const appConfig: ApplicationConfig = {
  providers: [
    provideBrowserGlobalErrorListeners(),
    provideZonelessChangeDetection(),
    provideIonic(),
    provideRouter(
      routes,
      // The root screen opens the store first.
      withDisabledInitialNavigation(),
      withHashLocation(),
      withRouterConfig({ onSameUrlNavigation: 'reload' }),
    ),
    // The development server has no worker.
    provideServiceWorker('ngsw-worker.js', { enabled: !isDevMode() }),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    { provide: ErrorHandler, useExisting: GlobalErrorHandler },
  ],
};
