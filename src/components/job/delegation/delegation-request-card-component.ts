/*
 * Shows a card that names the team member who asks for a job to be taken, and opens the page for
 * the answer when tapped. The request is the single source: the first name is computed from it for
 * the heading, the contact line and the page, and the details of the job are read at the moment of
 * the tap.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { DelegationRequest } from '@/api/team';
import { LinkCardComponent } from '@/components/cards/link-card/link-card-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { memberName } from '@/utils/job-texts';

/** A team member's wish that the pro take a job; leads to the answer. */
@Component({
  selector: 'delegation-request-card',
  imports: [DeroUiComponentsModule, LinkCardComponent],
  template: `
    <link-card
      icon="alert-circle"
      [heading]="firstName() + ' asked you to accept a job'"
      [translate]="false"
      (action)="goToDelegationRequest()"
    >
      <dero-text body="Any questions? Contact " />
      <dero-text [body]="firstName()" [translate]="false" />
      <dero-text body="." />
    </link-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DelegationRequestCardComponent {
  private readonly navController = inject(CustomNavController);

  readonly request = input.required<DelegationRequest>();

  /**
   * Cuts the name at the first space, so "First Last" becomes "First". A missing name stays
   * undefined on the way into memberName, which has the last word on what is shown.
   */
  protected readonly firstName = computed(() => {
    const { name } = this.request().delegated_by_team_member.ruzurozoro;
    return memberName({ name: name?.split(' ')[0] });
  });

  protected goToDelegationRequest(): void {
    const { id, job_data } = this.request();
    // The page gets the details of the job along with the ids. The name passed on is the shortened
    // one from the card, so both call the member the same.
    void this.navController.navigateForward('accept-reject-job', {
      updateId: job_data.ruzurozoro_update_id,
      requestId: id,
      delegatorName: this.firstName(),
      jobDate: job_data.friendly_date,
      jobTime: job_data.friendly_start_time,
      jobDuration: job_data.duration_in_hours,
      cameFromAddPage: true,
    });
  }
}
