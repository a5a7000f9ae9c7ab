/*
 * Starts the application in a fixed order: the store opens, the global handlers and the session
 * are set up, and then the first navigation is released, which the router's configuration holds
 * back until here. That navigation runs even when an earlier step fails. Once it has ended, its
 * URL starts the preparation for offline use. On a phone, links opened from outside become
 * navigations as well.
 */
import { ChangeDetectionStrategy, Component, inject, type OnInit, signal, viewChild } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { App } from '@capacitor/app';
import { Capacitor } from '@capacitor/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { filter, take } from 'rxjs';
import { GlobalSubscriptions } from '@/app/global-subscriptions';
import { prepareOffline } from '@/app/prepare-offline';
import { DesktopNavComponent } from '@/components/frame/desktop-nav/desktop-nav-component';
import { AppConfig } from '@/core/app-config';
import { Events } from '@/core/bus/events';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { PageTitle } from '@/core/navigation/page-title';
import { RouterOutletInjector } from '@/core/navigation/router-outlet-injector';
import { DeroSession } from '@/core/session/dero-session';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';

/** Holds all screens and, on wide windows, the menu beside them. It starts the application. */
@Component({
  selector: 'app-root',
  imports: [DesktopNavComponent, IonApp, IonRouterOutlet],
  templateUrl: './vudi-zivuvurava-zez-edoz.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VudiZivuvuravaZezEdoz implements OnInit {
  private readonly events = inject(Events);
  private readonly globalSubscriptions = inject(GlobalSubscriptions);
  private readonly navController = inject(CustomNavController);
  private readonly outletInjector = inject(RouterOutletInjector);
  protected readonly pageTitle = inject(PageTitle);
  private readonly router = inject(Router);
  private readonly session = inject(DeroSession);
  private readonly store = inject(RodeDuvoruv);

  readonly isAuthenticated = signal(false);
  /**
   * Reading this before the view exists throws; ngOnInit reads it only after the store has opened.
   */
  private readonly routerOutlet = viewChild.required(IonRouterOutlet);

  async ngOnInit(): Promise<void> {
    try {
      await this.store.init();
      this.globalSubscriptions.subscribe();
      this.session.setup();
      // Runs without an await after subscribe(), so a sign-in recognized there is published only
      // once this listener exists.
      this.subscribeAuthEvents();
      this.outletInjector.setup(this.routerOutlet());
    } finally {
      // Set up before the navigation starts, so that its end can't be missed; take(1) keeps later
      // screens from preparing again.
      const shown = this.router.events.pipe(filter((event) => event instanceof NavigationEnd));
      shown.pipe(take(1)).subscribe(({ urlAfterRedirects }) => prepareOffline(urlAfterRedirects));
      this.router.initialNavigation();
      // The phone keeps the link that started the application until somebody listens.
      if (Capacitor.isNativePlatform()) void App.addListener('appUrlOpen', ({ url }) => this.openLink(url));
    }
  }

  private subscribeAuthEvents(): void {
    this.events.subscribe('auth:authenticated', () => this.isAuthenticated.set(true));
    this.events.subscribe('auth:logout', () => this.isAuthenticated.set(false));
  }

  private openLink(url: string): void {
    // What follows the web address and '/#/' is the route: a link ending in '/#/jobs' gives
    // 'jobs'. With nothing after it the result is empty, and 'login' is opened.
    const route = url.split(`${AppConfig.WEB_APP_URL}/#/`).at(-1);
    void this.navController.navigateForward(route || 'login');
  }
}
