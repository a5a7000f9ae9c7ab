import { Injectable } from '@angular/core';
import type { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';

/** Holds the root outlet, in which all screens are stacked. */
@Injectable({ providedIn: 'root' })
export class RouterOutletInjector {
  ionRouterOutlet?: IonRouterOutlet;

  setup(outlet: IonRouterOutlet): void {
    this.ionRouterOutlet = outlet;
  }

  /** Whether this screen is the one on display. */
  shows(screen: object): boolean {
    return !!this.ionRouterOutlet?.isActivated && this.ionRouterOutlet.component === screen;
  }

  /** The screen on display. */
  get screen(): HTMLElement | undefined {
    return this.ionRouterOutlet?.getLastRouteView()?.element;
  }

  /** Whether this element belongs to the screen on display. */
  holds(element: HTMLElement): boolean {
    return !!this.screen?.contains(element);
  }

  /** Lets the screen on display read what has changed, unless the pro has begun to type or to tick there. */
  refresh(): void {
    if (!this.screen?.querySelector('.ng-dirty, :checked, button.checked'))
      this.screen?.dispatchEvent(new Event('ionViewWillEnter'));
  }
}
