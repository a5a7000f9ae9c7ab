import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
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
        <weekly-hours introduction="Select the times Clients can book with you every week." [week]="week">
          <dero-error-message [text]="errorMessage()" />
          <dero-button text="Save Bookable Hours" [action]="saveSchedule" />
        </weekly-hours>
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OnboardingMakeBookablePage extends FormBase {
  protected readonly week = new WeekHours();

  protected readonly saveSchedule = () =>
    this.submit(this.week.form, async () => {
      await this.week.save();
      const result = {
        header: 'Availability Set!',
        body: 'You added your availability.',
        buttonText: 'Ok',
        buttonRoute: 'new-clients',
      };
      await this.showResult(result);
    });
}
