import { inject, Injector, type Type } from '@angular/core';
import type { ActivatedRouteSnapshot, CanActivateFn, GuardResult } from '@angular/router';

interface Guard {
  canActivate(route: ActivatedRouteSnapshot): Promise<GuardResult>;
}

/** A guard that is fetched when the first screen asks for it, to keep it out of the start-up bundle. */
export function lazyGuard(fetch: () => Promise<Type<Guard>>): CanActivateFn {
  return async (route) => {
    const injector = inject(Injector);
    return injector.get(await fetch()).canActivate(route);
  };
}
