/*
 * Shows a team that the pro has joined and lets the pro leave it. The team arrives as the
 * navigation parameter when the screen is entered and is kept in a signal, which the leave action
 * reads. Leaving goes through a confirmation dialog that gets the question, the request and the
 * result to show.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import type { TeamRecord } from '@/api/team';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { TeamDealings } from '@/components/job/delegation/team-dealings';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { teamResult } from '../team-result';

/** Another pro's team that the pro belongs to and can leave. */
@Component({
  selector: 'team-i-am-on',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './team-i-am-on-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TeamIAmOnPage {
  private readonly dialogs = inject(Dialogs);
  private readonly navController = inject(CustomNavController);
  private readonly teamDealings = inject(TeamDealings);

  /**
   * Null until the screen is entered.
   */
  protected readonly joinedTeam = signal<TeamRecord | null>(null);

  ionViewWillEnter(): void {
    // Taken anew on each entry, so the screen follows the team that was opened last.
    this.joinedTeam.set(this.navController.getParams('team-i-am-on'));
  }

  protected readonly leaveTeam = (): Promise<void> => {
    // The assertion holds once a team was handed over. The id and the name are taken before the
    // dialog opens, so the question, the request and the result concern the same team.
    const { id, name } = this.joinedTeam()!;
    return this.dialogs.ask(
      {
        title: 'Leave Team?',
        body: `Are you sure you want to leave ${name}'s team?`,
        confirmText: 'Leave Team',
      },
      () => this.teamDealings.leaveTeam(id),
      teamResult('Team Left', `You left ${name}'s team.`),
    );
  };
}
