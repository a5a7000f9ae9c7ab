/*
 * Collects an invitee's details, has the pro confirm the address and sends the invitation. The
 * form joins the shared invitee controls with two of its own, and submitting it opens a
 * confirmation dialog whose action sends the request. After a sent invitation the form is readied
 * for another one.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { StatementBoxComponent } from '@/components/cards/statement-box/statement-box-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { TeamDealings } from '@/components/job/delegation/team-dealings';
import { AppConfig } from '@/core/app-config';
import { FormBase } from '@/core/loading/form-base';
import { Dialogs } from '@/core/navigation/dialogs';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { inviteeControls, InviteeFieldsComponent, RESPONSIBILITY } from '../invitee-fields-component';
import { teamResult } from '../team-result';

/** Invites someone to the pro's team. */
@Component({
  selector: 'team-member-invite',
  imports: [
    DeroUiComponentsModule,
    InviteeFieldsComponent,
    ReactiveFormsModule,
    StatementBoxComponent,
    TopNavComponent,
  ],
  templateUrl: './team-member-invite-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TeamMemberInvitePage extends FormBase {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly dialogs = inject(Dialogs);
  private readonly teamDealings = inject(TeamDealings);

  /**
   * The terms must be ticked, not merely answered: requiredTrue rejects false. The permission
   * limit is optional and off by default.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({
    ...inviteeControls(),
    limitedPermissions: false,
    terms: [false, Validators.requiredTrue],
  });

  protected readonly responsibility = RESPONSIBILITY;

  protected readonly inviteTeamMember = () =>
    this.submit(this.form, () => {
      const { email, firstName, limitedPermissions } = this.form.getRawValue();
      const invitedEmail = email.toLowerCase();
      return this.dialogs.ask(
        {
          title: 'Invite Team Member?',
          body: `Send an invite to ${invitedEmail}?`,
          confirmText: 'Send Invite',
        },
        async () => {
          // Awaited first, so a rejected invitation skips the two lines below and the entered
          // address stays in the form.
          await this.teamDealings.invite(
            { email: invitedEmail, name: firstName, limit_invited_ruzurozoro: limitedPermissions },
            this.mark,
          );
          // The reset leaves the email to be filled in again, so the flag is cleared as well;
          // otherwise the form would still count as submitted.
          this.submitted.set(false);
          // Resets the email alone. The name, the permission choice and the ticks keep their
          // values.
          this.form.controls.email.reset();
        },
        teamResult('Team Member Invited', `We sent an email to ${invitedEmail}.`),
      );
    });

  /**
   * Explains an invalid form that fails on either tick. With both ticked the text is empty, as the
   * cause then lies in another field.
   */
  protected override whyInvalid(): string {
    const { understand, terms } = this.form.getRawValue();
    return understand && terms ? '' : 'You must confirm both of the above to invite a team member.';
  }

  protected openTerms(): void {
    this.browser.openUrl(AppConfig.AGREEMENT_URL);
  }
}
