import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { PendingDecertification } from '@/api/pending-decertification';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Holds a pro who missed jobs until they have explained what happened. */
@Component({
  selector: 'pending-decertification',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav title="Action Needed" />
      <dero-wrapper>
        <dero-row align="center">
          <dero-text
            body="You have failed to show up to jobs for at least 2 days. Your account settings have set to automatically clear your schedule 48 hours in the future until your account is unlocked."
          />
        </dero-row>
        @if (nextStep()) {
          <dero-card>
            <dero-textarea
              label="Let us know what happened"
              icon="icons/help-circle.svg"
              errorMessage="Please describe what happened"
              [formControl]="issue"
              [submitted]="submitted()"
            />
          </dero-card>
          <dero-error-message [text]="errorMessage()" />
          <dero-button text="Submit and Become Active Again" [action]="becomeActive" />
        } @else {
          <dero-button text="I Want to Continue Getting Clients from Dero" [action]="next" />
        }
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PendingDecertificationPage extends FormBase {
  private readonly pendingDecertification = inject(PendingDecertification);

  protected readonly issue = inject(NonNullableFormBuilder).control('', Validators.required);
  protected readonly nextStep = signal(false);

  protected readonly next = () => this.nextStep.set(true);

  protected readonly becomeActive = () =>
    this.submit(this.issue, async () => {
      await this.pendingDecertification.undoPendingDecertification(this.issue.value);
      await this.showResult({
        header: 'Succesfully Activated',
        body: 'You are now Active! More cancellations can lead to fees even decertification form Dero. Make sure to check "My Schedule" to confirm your "Bookable" schedule is up-to-date.',
        buttonText: 'Ok',
        buttonRoute: 'dashboard',
      });
    });
}
