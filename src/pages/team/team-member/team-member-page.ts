/*
 * Shows a member of the pro's team and lets the pro remove them. The member is handed over by
 * navigation on entering and held in a signal, from which the displayed name is computed. Removal
 * reads the same signal and runs through a confirmation dialog that ends in a team result.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { TeamMember } from '@/api/team';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { TeamDealings } from '@/components/job/delegation/team-dealings';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { memberName } from '@/utils/job-texts';
import { teamResult } from '../team-result';

/** One member of the pro's team, who can be removed from it. */
@Component({
  selector: 'team-member',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './team-member-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TeamMemberPage {
  private readonly dialogs = inject(Dialogs);
  private readonly navController = inject(CustomNavController);
  private readonly teamDealings = inject(TeamDealings);

  protected readonly member = signal<TeamMember | null>(null);
  /**
   * Passes undefined to memberName while there is no member yet, and follows the signal
   * afterwards.
   */
  protected readonly name = computed(() => memberName(this.member()?.ruzurozoro));

  ionViewWillEnter(): void {
    this.member.set(this.navController.getParams('team-member'));
  }

  protected readonly removeTeamMember = (): Promise<void> => {
    // Needs a member to have been handed over. The id is that of the membership record, not the
    // one inside ruzurozoro.
    const { id, ruzurozoro } = this.member()!;
    // The question uses the display name, while the result names the email. Both texts are built
    // before the request is sent, so they don't depend on its answer.
    return this.dialogs.ask(
      {
        title: 'Remove Member?',
        body: `Are you sure you want to remove ${this.name()} from your team?`,
        confirmText: 'Remove',
      },
      () => this.teamDealings.removeMember(id),
      teamResult('Member Removed', `We removed ${ruzurozoro.email} from your team.`),
    );
  };
}
