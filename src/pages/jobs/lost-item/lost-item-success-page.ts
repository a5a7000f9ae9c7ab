/*
 * Confirms that the client was emailed and offers a single way on, to the list of jobs; it reads
 * and sends nothing itself, since the report was made before the pro got here.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Tells how the pro and the client get in touch about what was left behind. */
@Component({
  selector: 'lost-item-success',
  imports: [DeroUiComponentsModule],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-wrapper class="vertical-center hasnt-top-nav">
        <dero-card>
          <dero-row class="extra-bottom-padding" align="center"
            ><dero-text header="Client Emailed"
          /></dero-row>
          <dero-row class="extra-bottom-padding" align="center">
            <dero-text
              body="We have emailed the other party requesting they call you to help coordinate a pickup. This temporary session will automatically close whenever both parties stop communicating for 48 hours."
            />
          </dero-row>
          <dero-button class="secondary" text="Go to My Jobs" [action]="goToMyJobs" />
        </dero-card>
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class LostItemSuccessPage {
  private readonly navController = inject(CustomNavController);

  /**
   * Goes to the jobs as a root page instead of a step forward. It is an arrow function because the
   * button calls it detached from the page, and it returns the result of the navigation to the
   * button.
   */
  protected readonly goToMyJobs = () => this.navController.navigateRoot('jobs');
}
