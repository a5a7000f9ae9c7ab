import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { helpCentre } from '@/core/help-centre';
import { FormBase } from '@/core/loading/form-base';
import { Dialogs } from '@/core/navigation/dialogs';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { WeekHours } from '../weekly-hours/week-hours';
import { WeeklyHoursComponent } from '../weekly-hours/weekly-hours-component';

/** The certification step in which a new pro says when clients can book them. */
@Component({
  selector: 'make-bookable',
  imports: [DeroUiComponentsModule, TopNavComponent, WeeklyHoursComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav title="Set Bookable Hours" canGoBack customBack="new-clients" />
      <dero-wrapper>
        <dero-row align="center"
          ><dero-text body="Select the times Clients can book with you every week. " /><dero-text
            body="Learn More"
            (action)="learnMore()"
        /></dero-row>
        <weekly-hours [week]="week" />
        <dero-error-message [text]="errorMessage()" />
        <dero-button text="Save Bookable Hours" [action]="saveSchedule" />
        <dero-row align="center"
          ><dero-text
            body="You authorize Clients to book with you during these times until 8pm the night before."
        /></dero-row>
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OnboardingMakeBookablePage extends FormBase {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly dialogs = inject(Dialogs);

  protected readonly week = new WeekHours();

  protected readonly saveSchedule = () =>
    this.submit(this.week.form, async () => {
      await this.week.save();
      await this.dialogs.showResult({
        header: 'Availability Set!',
        body: 'You added your availability.',
        buttonText: 'Ok',
        buttonRoute: 'new-clients',
      });
    });

  protected learnMore(): void {
    void this.browser.openUrl(helpCentre('pros/set-service-area-max-drive-time'));
  }
}
