import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { NavigationEnd, NavigationStart, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { RouterOutletInjector } from './router-outlet-injector';

/** A route path, or its segments where one holds free text. */
export type Destination = string | string[];

/** Plain data for the next screen; the browser's history keeps a copy. */
export type NavigationParams = object;

type Direction = 'forward' | 'back' | 'root';
type CoveredView = ReturnType<NonNullable<RouterOutletInjector['ionRouterOutlet']>['getLastRouteView']>;

/** Every change of screen, with the parameters that travel along. */
@Injectable({ providedIn: 'root' })
export class CustomNavController {
  private readonly location = inject(Location);
  private readonly navController = inject(NavController);
  private readonly router = inject(Router);
  readonly routerOutlet = inject(RouterOutletInjector);

  readonly redirectPage = 'jobs';
  private direction?: Direction;
  private shownView?: CoveredView;
  private shownState: unknown;

  constructor() {
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationStart) this.restoreDirection();
      if (event instanceof NavigationEnd) this.keepState();
    });
  }

  /** `replaceUrl` puts the new screen in the place of the current one, to which no way leads back then. */
  navigateForward(
    destination: Destination,
    params?: NavigationParams,
    options: { replaceUrl?: boolean } = {},
  ): Promise<boolean> {
    return this.navigate('forward', destination, params, options);
  }

  navigateBack(destination: Destination, params?: NavigationParams): Promise<boolean> {
    return this.navigate('back', destination, params);
  }

  navigateRoot(destination: Destination, params?: NavigationParams): Promise<boolean> {
    return this.navigate('root', destination, params);
  }

  /** False, 0 and the empty text count as missing. */
  getParam<T>(name: string, required = false): T | null {
    const value = this.state()[name];
    if (value) return value as T;
    if (required) void this.navigateRoot(this.redirectPage);
    return null;
  }

  getParams<T extends object>(required = true): T | null {
    const state = this.state();
    if (!required || Object.keys(state).length > 1) return state as T;
    void this.navigateRoot(this.redirectPage);
    return null;
  }

  async back(): Promise<void> {
    const popped = await this.routerOutlet.ionRouterOutlet?.pop();
    if (!popped) this.location.back();
  }

  private navigate(
    direction: Direction,
    destination: Destination,
    state?: NavigationParams,
    options: { replaceUrl?: boolean } = {},
  ): Promise<boolean> {
    this.direction = direction;
    this.navController.setDirection(direction);
    const address =
      typeof destination === 'string'
        ? destination.replace(/^\/?/, '/')
        : this.router.createUrlTree(['/', ...destination]);
    return this.router.navigateByUrl(address, { ...options, state });
  }

  /** The parameters beside the router's own counter. */
  private state(): Record<string, unknown> {
    return (this.location.getState() ?? {}) as Record<string, unknown>;
  }

  /** A navigation that a guard starts cancels the running one, which forgets the direction. */
  private restoreDirection(): void {
    if (this.direction) this.navController.setDirection(this.direction);
    this.direction = undefined;
  }

  /** The outlet comes back to a covered screen without its parameters unless its view carries them. */
  private keepState(): void {
    const view = this.routerOutlet.ionRouterOutlet?.getLastRouteView();
    if (this.shownView && this.shownView !== view) {
      this.shownView.savedExtras = { ...this.shownView.savedExtras, state: this.shownState as object };
    }
    this.shownView = view;
    this.shownState = this.location.getState();
  }
}
