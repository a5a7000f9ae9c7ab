/*
 * Shows an invitation that the pro has sent and offers to send it again or withdraw it. The
 * invitation comes in as the navigation parameter on entering. Both actions take the invitation as
 * an argument instead of reading the signal, and both ask for confirmation through the shared
 * dialog before showing a team result.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { type TeamMemberInvitation, Team } from '@/api/team';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { TeamDealings } from '@/components/job/delegation/team-dealings';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { teamResult } from '../team-result';

/** An unanswered invitation, which the pro can resend or cancel. */
@Component({
  selector: 'team-member-invited',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './team-member-invited-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TeamMemberInvitedPage {
  private readonly dialogs = inject(Dialogs);
  private readonly navController = inject(CustomNavController);
  private readonly team = inject(Team);
  private readonly teamDealings = inject(TeamDealings);

  /**
   * Null until the screen is entered, so the template has to allow for that before it passes an
   * invitation to the methods below.
   */
  protected readonly invitation = signal<TeamMemberInvitation | null>(null);

  ionViewWillEnter(): void {
    this.invitation.set(this.navController.getParams('team-member-invited'));
  }

  /**
   * Needs just the id for the request; the email serves the texts. The dialog's promise is
   * deliberately not awaited.
   */
  protected resendInvite({ id, email }: TeamMemberInvitation): void {
    void this.dialogs.ask(
      { title: 'Resend Invite?', body: `Resend an invite to ${email}?`, confirmText: 'Resend Invite' },
      () => this.team.resendInvite(id),
      teamResult('Team Member Invite Resent', `We resent an email to ${email}.`),
    );
  }

  /**
   * Hands over the whole invitation, whereas resending gets by with its id.
   */
  protected cancelInvite(invitation: TeamMemberInvitation): void {
    // Taken out up front, so the question and the result name the same address.
    const { email } = invitation;
    void this.dialogs.ask(
      { title: 'Cancel Invite?', body: `Cancel an invite to ${email}?`, confirmText: 'Cancel Invite' },
      () => this.teamDealings.cancelInvite(invitation),
      teamResult('Team Member Invite Cancelled', `We cancelled the invite to ${email}.`),
    );
  }
}
