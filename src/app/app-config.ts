import {
  type ApplicationConfig,
  ErrorHandler,
  provideBrowserGlobalErrorListeners,
  provideZonelessChangeDetection,
} from '@angular/core';
import {
  provideRouter,
  RouteReuseStrategy,
  withDisabledInitialNavigation,
  withHashLocation,
  withNavigationErrorHandler,
  withRouterConfig,
} from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import IntroductionPage from '@/pages/sign-in/introduction/introduction-page';
import { GlobalErrorHandler } from './global-error-handler';
import { provideIonic } from './provide-ionic';
import { reportUnmatchedRoute } from './report-unmatched-route';
import { routes } from './routes';

/**
 * A visitor's first screen comes with the start, which saves it a round trip. The route table itself imports
 * no screen, so that tests can read it outside a browser.
 */
const withFirstScreen = routes.map((route) =>
  route.path === 'introduction' ? { ...route, loadComponent: () => IntroductionPage } : route,
);

export const appConfig: ApplicationConfig = {
  providers: [
    provideBrowserGlobalErrorListeners(),
    provideZonelessChangeDetection(),
    provideIonic(),
    provideRouter(
      withFirstScreen,
      // The root screen opens the store first.
      withDisabledInitialNavigation(),
      withHashLocation(),
      withRouterConfig({ onSameUrlNavigation: 'reload' }),
      withNavigationErrorHandler(reportUnmatchedRoute),
    ),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    { provide: ErrorHandler, useExisting: GlobalErrorHandler },
  ],
};
