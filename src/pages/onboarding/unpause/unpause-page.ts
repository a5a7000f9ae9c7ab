/*
 * Unpauses the account after the pro ticks the agreement to the terms. The button runs one chain
 * inside attempt: check the tick, fetch the pro's record for its id, send the request, then show a
 * result that leads to the dashboard. A step that throws ends the chain, so the success message
 * appears only after the request has gone through.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { Unpause } from '@/api/unpause';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AppConfig } from '@/core/app-config';
import { FormBase } from '@/core/loading/form-base';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The last step back into service: the pro agrees to the terms. */
@Component({
  selector: 'unpause',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav title="Unpause Account" />
      <dero-wrapper>
        <dero-row align="center"><dero-text body="Your account is currently paused." /></dero-row>
        <dero-card>
          <dero-row
            ><dero-text body="Confirm that you agree to the " /><dero-text
              body="Terms of Use"
              (action)="goToTerms()" /><dero-text body=" to unpause your account."
          /></dero-row>
          <dero-checkbox [items]="[{ viewValue: 'I agree to the terms' }]" [formControl]="terms" />
        </dero-card>
        <dero-error-message [text]="errorMessage()" />
        <dero-button text="Unpause My Account" [action]="confirmUnpause" />
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class UnpausePage extends FormBase {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly me = inject(Me);
  private readonly unpause = inject(Unpause);

  /**
   * Starts unticked, so that agreeing takes an action of the pro.
   */
  protected readonly terms = new FormControl(false);

  /**
   * Passed to the button as a value, hence an arrow function that keeps its this.
   */
  protected readonly confirmUnpause = () =>
    this.attempt(async () => {
      // Comes before the requests, so nothing is sent without the agreement. A null value, which
      // the control's type allows, counts as not agreed too.
      if (!this.terms.value) throw new Error('You must agree to the terms to unpause your account.');
      const { user } = await this.me.fetchWithoutCache();
      // Awaited, because the result below tells the pro that the account is already unpaused.
      await this.unpause.unpause(user.id);
      await this.showResult({
        header: 'Account Unpaused',
        body: 'Your account is now unpaused.',
        buttonText: 'Ok',
        buttonRoute: 'dashboard',
      });
    });

  protected goToTerms(): void {
    this.browser.openUrl(AppConfig.TERMS_OF_USE_URL);
  }
}
