import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { NavigationCancel, NavigationEnd, NavigationError, NavigationStart, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { RouterOutletInjector } from './router-outlet-injector';
import type { Destination, HandOver, ParamsOf, ScreenParams } from './screen-params';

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
      if (event instanceof NavigationCancel || event instanceof NavigationError) this.restoreState();
    });
  }

  /** `replaceUrl` puts the new screen in the place of the current one, to which no way leads back then. */
  navigateForward<const To extends Destination>(
    destination: To,
    ...[params, options]: HandOver<To, [options?: { replaceUrl?: boolean }]>
  ): Promise<boolean> {
    return this.navigate('forward', destination, params, options);
  }

  /** The screen below has had its parameters, so none is required. */
  navigateBack<const To extends Destination>(destination: To, params?: ParamsOf<To>): Promise<boolean> {
    return this.navigate('back', destination, params);
  }

  navigateRoot<const To extends Destination>(
    destination: To,
    ...[params, options]: HandOver<To, [options?: { replaceUrl?: boolean }]>
  ): Promise<boolean> {
    return this.navigate('root', destination, params, options);
  }

  /** Goes forward to a route that the server or a template names, whose parameters the compiler can't check. */
  navigateUnchecked(route: string, params: object): Promise<boolean> {
    return this.navigate('forward', route, params);
  }

  /** The screen names its own route, which gives the types. False, 0 and "" count as missing. */
  getParam<Route extends keyof ScreenParams, Name extends keyof ScreenParams[Route] & string>(
    _route: Route,
    name: Name,
    required = false,
  ): NonNullable<ScreenParams[Route][Name]> | null {
    const value = this.state()[name];
    if (value) return value as NonNullable<ScreenParams[Route][Name]>;
    if (required) void this.navigate('root', this.redirectPage);
    return null;
  }

  getParams<Route extends keyof ScreenParams>(_route: Route, required = true): ScreenParams[Route] | null {
    const state: unknown = this.state();
    if (!required || Object.keys(this.state()).length > 1) return state as ScreenParams[Route];
    void this.navigate('root', this.redirectPage);
    return null;
  }

  /** Takes parameters out of the history entry, so that a reload doesn't bring back records that have changed. */
  forgetParams<Route extends keyof ScreenParams>(
    _route: Route,
    ...names: (keyof ScreenParams[Route] & string)[]
  ): void {
    const state = { ...this.state() };
    for (const name of names) delete state[name];
    this.location.replaceState(this.location.path(), '', state);
  }

  /** Adds to what the screen begins with when the pro comes back to it or reloads it. */
  keepParams<Route extends keyof ScreenParams>(_route: Route, params: Partial<ScreenParams[Route]>): void {
    this.shownState = { ...this.state(), ...params };
    this.location.replaceState(this.location.path(), '', this.shownState);
  }

  async back(): Promise<void> {
    const popped = await this.routerOutlet.ionRouterOutlet?.pop();
    if (!popped) this.location.back();
  }

  private navigate(
    direction: Direction,
    destination: Destination,
    state?: object,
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

  /** The history state without the router's own `navigationId`. */
  private state(): Record<string, unknown> {
    return (this.location.getState() ?? {}) as Record<string, unknown>;
  }

  /** A navigation that a guard starts cancels the running one, which forgets the direction. */
  private restoreDirection(): void {
    if (this.direction) this.navController.setDirection(this.direction);
    this.direction = undefined;
  }

  /** After a refused or failed navigation the router rewrites the history entry without its parameters. */
  private restoreState(): void {
    const { url } = this.router;
    if (this.shownState && this.location.isCurrentPathEqualTo(url))
      this.location.replaceState(url, '', this.shownState);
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
