/*
 * Offers two round buttons and a slot for those that the parent nests inside. Calling out is
 * handled here, by going to cancel-job, while a refusal is only reported, so the parent decides
 * what follows.
 */
import { ChangeDetectionStrategy, Component, inject, output } from '@angular/core';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The ways out of a job that are open until its work begins; a screen puts its own beside them. */
@Component({
  selector: 'job-exits',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-round-button-row>
      <dero-round-button
        class="black"
        icon="icons/close-circle-white.svg"
        label="Call Out"
        (action)="callOut()"
      />
      <dero-round-button
        class="black"
        icon="icons/hand-right-outline-white.svg"
        label="Client Refused Service"
        (action)="refused.emit()"
      />
      <ng-content />
    </dero-round-button-row>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JobExitsComponent {
  private readonly navController = inject(CustomNavController);

  /**
   * Carries no value; the parent has to know which job is meant.
   */
  readonly refused = output();

  protected callOut(): void {
    // Navigates without a parameter, so the job isn't handed to the next page from here.
    void this.navController.navigateForward('cancel-job');
  }
}
