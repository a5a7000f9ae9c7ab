/*
 * Offers one of the pro's jobs to somebody on the team or to a newcomer. On entry it loads the
 * pros for that job and splits them by status into those who can be chosen and those who can't.
 * Choosing the entry for a new member switches on the invitee fields. On submit a newcomer is
 * invited first, since the delegation needs a team member id, and then the request goes out.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { type EligiblePro, Team } from '@/api/team';
import { StatementBoxComponent } from '@/components/cards/statement-box/statement-box-component';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { TeamDealings } from '@/components/job/delegation/team-dealings';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { setEnabled } from '@/utils/set-enabled';
import { inviteeControls, InviteeFieldsComponent, RESPONSIBILITY } from '../invitee-fields-component';

/** Stands in the list of members for someone who is invited on the spot. */
const NEW_MEMBER = 0;

/** Asks a team member, or someone invited on the spot, to take over one of the pro's jobs. */
@Component({
  selector: 'delegate-job',
  imports: [
    DeroUiComponentsModule,
    InviteeFieldsComponent,
    LoadPlaceholderComponent,
    ReactiveFormsModule,
    StatementBoxComponent,
    TitledAlertComponent,
    TitledCardComponent,
    TopNavComponent,
  ],
  templateUrl: './delegate-job-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class DelegateJobPage extends Timeout {
  private readonly builder = inject(NonNullableFormBuilder);
  private readonly navController = inject(CustomNavController);
  private readonly team = inject(Team);
  private readonly teamDealings = inject(TeamDealings);

  /**
   * The required rule rejects null, meaning no choice yet, but accepts 0, the value of the entry
   * for a new member.
   */
  protected readonly form = this.builder.group({
    invite: this.builder.control<number | null>(null, Validators.required),
    newMember: this.builder.group(inviteeControls()),
  });
  private readonly pros = signal<EligiblePro[]>([]);
  protected readonly addingNewPro = signal(false);
  /**
   * The id 0 is a placeholder until ionViewWillEnter stores the real job.
   */
  private job = { hkJobId: 0, date: '' };
  /** The invitation that the server has accepted; a retry sends only the delegation. */
  private invited?: { email: string; name: string; teamMemberId: number };

  protected readonly responsibility = RESPONSIBILITY;
  /**
   * One available pro with id 7 gives two entries, with the values 7 and 0. The entry for a new
   * member always comes last.
   */
  protected readonly eligiblePros = computed(() => [
    ...this.pros()
      .filter(({ status }) => status === 'available')
      .map(({ name, team_member_id }) => ({ viewValue: name, value: team_member_id })),
    { viewValue: 'Add new team member', value: NEW_MEMBER },
  ]);
  /**
   * A pro whose status is neither "available" nor "unavailable" appears in neither list.
   */
  protected readonly ineligiblePros = computed(() =>
    this.pros().filter(({ status }) => status === 'unavailable'),
  );
  /**
   * Compares with 1 because the entry for a new member is always counted: a length of 1 means that
   * nobody is available.
   */
  protected readonly anyAvailable = computed(() => this.eligiblePros().length > 1);
  protected readonly hasMembers = computed(() => this.anyAvailable() || this.ineligiblePros().length > 0);

  @Loading()
  override async ionViewWillEnter(): Promise<void> {
    const hkJobId = this.navController.getParam('delegate-job', 'hkJobId', true);
    if (!hkJobId) return;
    this.job = { hkJobId, date: this.navController.getParam('delegate-job', 'date') ?? '' };
    await this.loadScreen(
      () => this.team.getEligiblePros(hkJobId),
      (pros) => {
        // Must come before the check below, because hasMembers is computed from this signal.
        this.pros.set(pros);
        // With nobody to choose from, the invitation is the only way on, so it is preselected.
        // Otherwise an earlier choice stays.
        if (!this.hasMembers()) this.form.controls.invite.setValue(NEW_MEMBER);
        // Called directly to bring the invitee fields in line with the choice. On a first visit
        // with members the choice is null, which disables the fields; left enabled, they would
        // keep the form invalid while empty.
        this.chooseMember(this.form.controls.invite.value);
      },
    );
  }

  /**
   * The invitee fields count for validation only while a new member is being added. Null, for no
   * choice, disables them just as an existing member's id does.
   */
  protected chooseMember(teamMemberId: number | null): void {
    this.addingNewPro.set(teamMemberId === NEW_MEMBER);
    setEnabled(this.form.controls.newMember, this.addingNewPro());
  }

  protected readonly delegateJob = () =>
    this.submit(this.form, async () => {
      const { invite, newMember } = this.form.getRawValue();
      // The value 0 is falsy and so leads to the invitation, whereas an id such as 7 is used
      // directly.
      const id = invite || (await this.inviteMember(newMember.email, newMember.firstName));
      // Somebody just invited is not among the pros loaded on entry, so the typed first name
      // stands in.
      const name = this.pros().find((pro) => pro.team_member_id === id)?.name ?? newMember.firstName;
      await this.teamDealings.delegateJob(this.job, { id, name }, this.mark);
      await this.showResult({
        header: 'Request Sent',
        body: 'We have sent an SMS / email to your team member asking if they will accept.',
        buttonText: 'Ok',
        buttonRoute: 'jobs',
      });
    });

  /**
   * Gives a reason only while inviting: a disabled control is never invalid, so with an existing
   * member chosen the text is empty.
   */
  protected override whyInvalid(): string {
    const { understand } = this.form.controls.newMember.controls;
    return understand.invalid ? 'You must confirm above to invite a team member.' : '';
  }

  private async inviteMember(email: string, name: string): Promise<number> {
    // Both e-mail and name must match for the stored invitation to be used again; after a change
    // to either, a new one is sent. On the first call invited is undefined, so the first
    // comparison already differs and the name is not read.
    if (this.invited?.email !== email || this.invited.name !== name) {
      const teamMemberId = await this.teamDealings.invite({ email, name }, this.mark);
      // Without an id there is no member to delegate to, so the error stops the submit before
      // delegateJob, and nothing is remembered as invited.
      if (!teamMemberId) throw new Error(`${name} is invited. You can ask them once they are on your team.`);
      this.invited = { email, name, teamMemberId };
    }
    return this.invited.teamMemberId;
  }
}
