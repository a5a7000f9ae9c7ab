import type { NavigationError } from '@angular/router';
import { AppConfig } from '@/core/app-config';

/** The router's code for a URL that matches no route. */
const NO_MATCH = 4002;

/** A link to nowhere must catch a developer's eye, also where a button or a form shows it as a mere failure. */
export function reportUnmatchedRoute({ error, url }: NavigationError): void {
  if (!AppConfig.PRODUCTION && error?.code === NO_MATCH) console.error(`No route matches ${url}`);
}
