/*
 * Gathers the pro's teams and invitations into one object and shows them as the hub from which the
 * other team screens open. Entering the screen runs getTeams, which makes its requests in turn and
 * sorts the answers by who owns a team and who is invited. The result is set in a single signal,
 * so the parts on display belong to the same load. The navigation methods pass the chosen record
 * along, which spares the next screen a request.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import {
  type TeamInvitation,
  type TeamMemberInvitation,
  Team,
  type TeamMember,
  type TeamRecord,
} from '@/api/team';
import { TeamInvitationComponent } from '@/components/cards/team-invitation/team-invitation-component';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadFailureComponent } from '@/components/loading/load-failure/load-failure-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { helpCentre } from '@/core/help-centre';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/**
 * One complete load of the screen. It is built in getTeams and replaced as a whole, not changed in
 * place.
 */
interface Teams {
  isLimitedAccount: boolean;
  myTeam: TeamRecord;
  /** Without the owner. */
  myTeamMembers: TeamMember[];
  /**
   * The teams with another owner; the pro's own team is not among them.
   */
  teamsIAmOn: TeamRecord[];
  /**
   * Sent by the pro and still unanswered.
   */
  invitesPending: TeamMemberInvitation[];
  invitationsReceived: TeamInvitation[];
}

/** The pro's own team, the teams that the pro has joined, and the invitations in both directions. */
@Component({
  selector: 'team',
  imports: [
    DeroUiComponentsModule,
    LoadFailureComponent,
    LoadPlaceholderComponent,
    TeamInvitationComponent,
    TitledCardComponent,
    TopNavComponent,
  ],
  templateUrl: './team-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TeamPage extends Timeout {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);
  private readonly team = inject(Team);

  /** Stays on display while a later visit reloads it. */
  protected readonly teams = signal<Teams | undefined>(undefined);

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // The signal is set when everything has arrived, so a failed load leaves the teams of an
    // earlier visit in place.
    return this.loadScreen(
      () => this.getTeams(),
      (teams) => this.teams.set(teams),
    );
  }

  protected learnMore(): void {
    this.browser.openUrl(helpCentre('pros/teams'));
  }

  /**
   * Prefills the shared editing screen with the current texts and names this screen as the one to
   * return to.
   */
  protected editTeam({ name, description }: TeamRecord): void {
    void this.navController.navigateForward('website-business-detail', {
      name,
      description,
      successPageRoute: 'team',
    });
  }

  /**
   * The record itself is the parameter, not wrapped in an object, as the member screen reads its
   * parameters whole.
   */
  protected goToMember(member: TeamMember): void {
    void this.navController.navigateForward('team-member', member);
  }

  protected goToInvitation(invitation: TeamMemberInvitation): void {
    void this.navController.navigateForward('team-member-invited', invitation);
  }

  protected goToTeam(team: TeamRecord): void {
    void this.navController.navigateForward('team-i-am-on', team);
  }

  protected readonly inviteMember = () => this.navController.navigateForward('team-member-invite');

  protected readonly setUpTeamPayments = () =>
    this.navController.navigateForward('upcoming-feature', { feature: 'team_payments' });

  /**
   * Awaits the requests one after the other, and a failure in any of them rejects the whole load,
   * so no half-filled object comes out.
   */
  private async getTeams(): Promise<Teams> {
    // The store holds the same values, but not yet when this is the first screen after a sign-in.
    const { id: proId, limited_account } = (await this.me.load()).user;
    const teams = await this.team.getMyTeams();
    // Ownership decides, not membership. For a pro with id 7, a team owned by 7 is their own, and
    // one owned by 4 goes to teamsIAmOn even though 7 is a member.
    const myTeam = teams.find(({ owner }) => owner.id === proId);
    // The screen is built around the pro's own team, so its absence counts as a failed load rather
    // than an empty state. It is thrown before the invitations are requested.
    if (!myTeam) throw new Error("We couldn't find your team.");

    const sent = await this.team.getInvitationsSent();
    const received = await this.team.getInvitationsReceives();
    // The members are filtered by the id inside ruzurozoro, the same kind of id as the owner's.
    // The account flag is turned into a plain boolean, so a missing value counts as false.
    return {
      isLimitedAccount: !!limited_account,
      myTeam,
      myTeamMembers: myTeam.members.filter(({ ruzurozoro }) => ruzurozoro.id !== proId),
      teamsIAmOn: teams.filter(({ owner }) => owner.id !== proId),
      invitesPending: sent.filter(({ invitation_status }) => invitation_status === 'pending'),
      // A job that came with an invitation is not answered from this screen.
      invitationsReceived: received.map(({ id, team }) => ({ id, team })),
    };
  }
}
