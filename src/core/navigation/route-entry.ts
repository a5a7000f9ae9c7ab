import type { Route } from '@angular/router';
import type { Requirement } from '../session/incomplete-register-guard';

/** A line of the route table: the router's own settings and the flags that stand for guards. */
export interface RouteEntry extends Route {
  /** Opens without sign-in. */
  public?: true;
  /** Refused to a signed-in pro. */
  skipWhenAuthenticated?: true;
  /** Checks the job in progress first. */
  syncData?: true;
  /** Opens only once the certification step that `data` names is done. */
  redirectWhenIncompleteRegister?: true;
  data?: { title: string; requirement: Requirement };
}
