/*
 * Shows a fixed reminder with a button that closes the dialog around it.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Reminds the pro to update the application. */
@Component({
  selector: 'page-check-for-updates',
  imports: [DeroUiComponentsModule, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav />
      <dero-wrapper>
        <dero-card>
          <dero-text
            body="You haven't updated your app in a while. Please update immediately as app versions are only supported for a limited time."
          />
        </dero-card>
        <dero-button text="Close" [action]="close" />
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class CheckForUpdatesPage {
  /**
   * Null when the page is opened through its route, since only a modal provides the token. Without
   * the optional flag, the injection would then throw.
   */
  private readonly dialog = inject(IonModalToken, { optional: true });

  /**
   * The template hands this function over as a value, so it is an arrow function that keeps its
   * own "this". Outside a dialog it does nothing.
   */
  protected readonly close = () => this.dialog?.dismiss();
}
