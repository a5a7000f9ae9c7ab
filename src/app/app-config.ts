import {
  type ApplicationConfig,
  ErrorHandler,
  inject,
  isDevMode,
  provideBrowserGlobalErrorListeners,
  provideZonelessChangeDetection,
} from '@angular/core';
import {
  NavigationEnd,
  provideRouter,
  Router,
  RouteReuseStrategy,
  withDisabledInitialNavigation,
  withHashLocation,
  withRouterConfig,
} from '@angular/router';
import { provideServiceWorker } from '@angular/service-worker';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { delay, filter } from 'rxjs';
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
    provideServiceWorker('ngsw-worker.js', {
      // The development server has no worker.
      enabled: !isDevMode(),
      // It fetches all files at once: before the first screen it would hold that one up for seconds.
      registrationStrategy: () =>
        inject(Router).events.pipe(
          filter((event) => event instanceof NavigationEnd),
          delay(2000),
        ),
    }),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    { provide: ErrorHandler, useExisting: GlobalErrorHandler },
  ],
};
