/*
 * Turns one invitation into a question, a request and a result screen. Whether the invitation
 * carries a job decides the wording and which TeamDealings method runs. Each answer goes through
 * Dialogs.ask, which gets the texts, the request to make and the result to show. The result texts
 * end in the shared button from `ok`, which leads to `returnRoute`.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, model } from '@angular/core';
import type { TeamInvitation } from '@/api/team';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import { HandedOnJobComponent } from '@/components/job/delegation/handed-on-job-component';
import { TeamDealings } from '@/components/job/delegation/team-dealings';
import { AppConfig } from '@/core/app-config';
import { FormBase } from '@/core/loading/form-base';
import { Dialogs } from '@/core/navigation/dialogs';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { memberName } from '@/utils/job-texts';

/** An invitation to another pro's team, which can come with a job, and the pro's answer to both. */
@Component({
  selector: 'team-invitation',
  imports: [DeroUiComponentsModule, HandedOnJobComponent, TitledAlertComponent],
  templateUrl: './team-invitation-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TeamInvitationComponent extends FormBase {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly dialogs = inject(Dialogs);
  private readonly teamDealings = inject(TeamDealings);

  readonly invitation = input.required<TeamInvitation>();
  /** Where the result's button leads. */
  readonly returnRoute = input('dashboard');
  /** The screen's own error row, for a job that couldn't be accepted. */
  override readonly errorMessage = model('');

  protected readonly memberName = memberName;
  protected readonly owner = computed(() => memberName(this.invitation().team.owner));
  /**
   * Spread into each result, so all of them share one button; being computed, it follows a changed
   * `returnRoute`.
   */
  private readonly ok = computed(() => ({ buttonText: 'Ok', buttonRoute: this.returnRoute() }));

  /**
   * An arrow function in a field keeps its `this` when it is handed on as a value, and the
   * returned promise lets the caller wait for the dialog.
   */
  protected readonly acceptTeamInvite = (): Promise<void> => {
    const job = this.invitation().job_delegation_request;
    return job ? this.acceptJobAndTeamInvite(job.id) : this.acceptInvite();
  };

  protected rejectTeamInvite(): void {
    // Read once, so that the request sent after the confirmation concerns the invitation the
    // question was about, even if the input changes meanwhile.
    const invitation = this.invitation();
    const job = invitation.job_delegation_request;
    // Shapes title, button and result alike: with a job they read "Reject Job?" and "Job
    // Rejected", without one "Reject Invite?" and "Invite Rejected".
    const subject = job ? 'Job' : 'Invite';
    void this.dialogs.ask(
      {
        title: `Reject ${subject}?`,
        body: `Reject ${job ? 'job delegation request & ' : ''}invite to ${this.owner()}'s team?`,
        backText: 'Go Back',
        confirmText: `Reject ${subject}`,
      },
      async () => {
        // What this resolves to becomes `hasJoined` below: if true, the result says that the pro
        // is in the team after all and where to leave it.
        if (job) return this.teamDealings.rejectInviteWithJob(invitation, job.id);
        await this.teamDealings.rejectInvite(invitation);
        // Turning down a plain invitation can't leave the pro in the team, so the result takes the
        // "You rejected" wording.
        return false;
      },
      (hasJoined) =>
        this.showResult({
          header: `${subject} Rejected`,
          body: hasJoined
            ? `You are part of ${this.owner()}'s team. You can leave it under Teams.`
            : `You rejected ${this.owner()}'s invite.`,
          ...this.ok(),
        }),
    );
  }

  protected goToServiceProviderAgreement(): void {
    this.browser.openUrl(AppConfig.AGREEMENT_URL);
  }

  private acceptInvite(): Promise<void> {
    return this.dialogs.ask(
      {
        title: 'Accept Invite?',
        body: `Accept invite to ${this.owner()}'s team?`,
        backText: 'Go Back',
        confirmText: 'Accept Invite',
      },
      () => this.teamDealings.acceptInvite(this.invitation()),
      { header: 'Invite Accepted!', body: `You are now part of ${this.owner()}'s team!`, ...this.ok() },
    );
  }

  /**
   * Accepts both with one request, so the question and the result each name the team and the job.
   */
  private acceptJobAndTeamInvite(requestId: number): Promise<void> {
    // Held for the question and the result, so both name the same owner.
    const owner = this.owner();
    const result = {
      header: 'Job Accepted!',
      body: `You are now part of ${owner}'s team and expected to complete this job. View this job in the Jobs section and reach out to ${owner} with any questions.`,
      ...this.ok(),
    };
    // `errorRow` receives the model itself and not its current text, so a message written to it
    // reaches the screen that binds `errorMessage`.
    return this.dialogs.ask(
      {
        title: 'Accept Job?',
        body: `You will be added to ${owner}'s team and will be expected to complete this job.`,
        backText: 'Go Back',
        confirmText: 'Accept Job',
        errorRow: this.errorMessage,
      },
      () => this.teamDealings.acceptInviteWithJob(this.invitation(), requestId),
      result,
    );
  }
}
