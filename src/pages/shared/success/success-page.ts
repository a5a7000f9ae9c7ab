import { Location } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnDestroy,
  type OnInit,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import type { Subscription } from 'rxjs';
import { actionFailureText } from '@/core/gateway/failure';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import type { ResultDialog } from '@/core/navigation/result';
import { RouterOutletInjector } from '@/core/navigation/router-outlet-injector';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Shows the outcome of an action and the way forward, as a screen or as a dialog. */
@Component({
  selector: 'success-page',
  imports: [DeroUiComponentsModule],
  templateUrl: './success-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class SuccessPage implements OnInit, OnDestroy {
  private readonly dialog = inject(IonModalToken, { optional: true });
  private readonly inAppBrowserUtils = inject(InAppBrowserUtils);
  private readonly location = inject(Location);
  private readonly navController = inject(CustomNavController);
  private readonly outlet = inject(RouterOutletInjector);

  /** What the dialog shows; a screen has navigation parameters instead. */
  readonly modalParams = input<ResultDialog>();

  private readonly routeParams = signal<ResultDialog>({});
  protected readonly errorMessage = signal('');
  private dismissal?: Subscription;

  protected readonly params = computed(() => this.modalParams() ?? this.routeParams());

  constructor() {
    // Not in the entry hook: that doesn't run for a result opened over a result, and it may run
    // when the next navigation has already replaced the parameters.
    inject(Router)
      .events.pipe(takeUntilDestroyed())
      .subscribe((event) => {
        if (event instanceof NavigationEnd && this.outlet.shows(this)) this.readParams();
      });
  }

  ngOnInit(): void {
    this.dismissal = this.modalParams()?.dismiss?.subscribe((loaded) => loaded && this.closeAndReload());
  }

  ngOnDestroy(): void {
    this.dismissal?.unsubscribe();
  }

  protected openLearnMore(link: string): void {
    this.inAppBrowserUtils.openUrl(link);
  }

  protected readonly mainAction = (): unknown => this.run(this.goOn, this.closeAndReload);

  protected readonly secondAction = (): unknown => this.run(this.params().secondCustomAction, this.close);

  private readParams(): void {
    const params = this.navController.getParams('success');
    if (params) this.routeParams.set(params);
  }

  private readonly goOn = (): unknown => {
    const { actionSubject, buttonRoute, customAction } = this.params();
    if (!customAction && !buttonRoute) return this.navController.back();
    actionSubject?.next();
    return customAction ? customAction() : this.navController.navigateRoot(buttonRoute!);
  };

  /** Only an action that fails at once keeps the dialog open; the button shows later failures. */
  private run(action: (() => unknown) | undefined, close: () => void): unknown {
    try {
      const running = action?.();
      close();
      return running;
    } catch (failure) {
      this.errorMessage.set(actionFailureText(failure));
      return undefined;
    }
  }

  private readonly close = (): void => void this.dialog?.dismiss();

  /** Starts the application anew when the dialog leads to the screen that it covers. */
  private readonly closeAndReload = (): void => {
    this.close();
    const { buttonRoute } = this.params();
    if (this.dialog && buttonRoute && this.location.path().includes(buttonRoute)) location.reload();
  };
}
