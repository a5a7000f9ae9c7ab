/*
 * Shows a fixed notice with a link to the help centre's page on the subject. It takes no inputs
 * and doesn't check the job, so the parent has to show it for standby jobs only.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { helpCentre } from '@/core/help-centre';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Tells the pro that somebody else may still do the job. */
@Component({
  selector: 'standby-alert',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-alert class="yellow-background">
      <dero-row>
        <dero-text body="This is a standby job. " />
        <dero-text body="Learn more" (action)="learnMoreStandby()" />
      </dero-row>
    </dero-alert>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StandbyAlertComponent {
  private readonly browser = inject(InAppBrowserUtils);

  protected learnMoreStandby(): void {
    // The help address is put together at the tap and opened through the in-app browser helper.
    this.browser.openUrl(helpCentre('pros/how-to-get-clients-from-dero', 'select-clients-who-need-you'));
  }
}
