/*
 * Asks, after a synchronization has failed, whether to try again or to leave for the dashboard.
 * Both buttons get a function that closes the surrounding dialog, but in a different order: a
 * retry starts its work before the dialog closes, while the exit navigates only after that.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Offers to repeat a synchronization that took too long. */
@Component({
  selector: 'timeout-modal',
  imports: [DeroUiComponentsModule],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-wrapper class="vertical-center hasnt-top-nav">
        <dero-card>
          <dero-row align="center"><dero-text header="Error during synchronization" /></dero-row>
          <dero-row align="center"><dero-text [body]="body" /></dero-row>
          <dero-button text="Retry" [action]="retry" />
          <dero-button class="secondary" text="Exit to Dashboard" [action]="exitToDashboard" />
        </dero-card>
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TimeoutModal {
  /**
   * Null when the component isn't shown in a modal; the buttons then skip the closing and do the
   * rest.
   */
  private readonly dialog = inject(IonModalToken, { optional: true });
  private readonly navController = inject(CustomNavController);

  readonly retryAction = input.required<() => unknown>();

  protected readonly body =
    'There was a "timeout error". Most of the time this means a bad internet connection so please try again. Please contact us in the Concierge section if you think it is a different issue.';

  /**
   * An arrow function, since the template hands it over as a value and it still needs `this`. The
   * first call reads the input, the second starts the work. Should that throw at once, the dialog
   * stays open; a promise that it returns is awaited after the closing, so its failure reaches
   * whoever awaits this function.
   */
  protected readonly retry = async (): Promise<void> => {
    const running = this.retryAction()();
    await this.dialog?.dismiss();
    await running;
  };

  protected readonly exitToDashboard = async (): Promise<void> => {
    await this.dialog?.dismiss();
    await this.navController.navigateRoot('dashboard');
  };
}
