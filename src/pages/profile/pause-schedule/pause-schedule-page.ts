import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Asks whether the pro needs a pause, or only other hours. */
@Component({
  selector: 'pause-schedule',
  imports: [DeroUiComponentsModule, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav title="Pause All Bookable Hours" canGoBack />
      <dero-wrapper>
        <dero-row align="center"
          ><dero-text
            body="If you are just taking a short time off, mark yourself off. If you are leaving for an extended period, then pausing is a good option. You can schedule your pause for a future date."
        /></dero-row>
        <dero-button class="secondary" text="Go Back" [action]="goToHours" />
        <dero-button text="I Just Need To Adjust My Hours" [action]="goToHours" />
        <dero-button text="I Need to Pause for An Extended Time" [action]="goToPauseDate" />
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PauseSchedulePage {
  private readonly navController = inject(CustomNavController);

  protected readonly goToHours = () => this.navController.navigateForward('bookable-hours');
  protected readonly goToPauseDate = () => this.navController.navigateForward('pause-schedule-date');
}
