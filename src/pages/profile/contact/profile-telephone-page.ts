/*
 * Loads the pro's record for its country code, then leaves the entry of the number and the code to
 * the phone verification component. That component gets `confirm` and `goOn` as functions and
 * shares `codeSent` with the page through a two-way binding. Until the record is loaded, a
 * placeholder with a retry stands in its place.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { PhoneVerificationComponent } from '@/components/fields/phone-verification/phone-verification-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Timeout } from '@/core/loading/timeout';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Changes the pro's telephone number by a code sent to the new one. */
@Component({
  selector: 'profile-telephone',
  imports: [DeroUiComponentsModule, LoadPlaceholderComponent, PhoneVerificationComponent, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav [title]="codeSent() ? 'Code Sent' : 'Change Phone Number'" canGoBack />
      <dero-wrapper>
        @if (loaded) {
          <phone-verification
            [country]="country()"
            [confirm]="confirm"
            [goOn]="goOn"
            [(codeSent)]="codeSent"
          />
          <dero-row align="center"
            ><dero-text body="Check your SMS messages for a verification code."
          /></dero-row>
        } @else {
          <load-placeholder [failure]="loadFailure()" (retry)="retryLoad()" />
        }
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ProfileTelephonePage extends Timeout {
  private readonly me = inject(Me);

  /**
   * Undefined covers both a record not loaded yet and a profile without an address. The component
   * is rendered only after `loaded` turns true, so inside it undefined can only mean that the
   * country is unknown.
   */
  protected readonly country = signal<string | null | undefined>(undefined);
  /**
   * The verification component can write this through the two-way binding, and the title then
   * changes from "Change Phone Number" to "Code Sent".
   */
  protected readonly codeSent = signal(false);

  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      () => this.me.load(),
      ({ profile }) => this.country.set(profile.address?.country_code),
    );
  }

  /**
   * Passed to the component as a value, so it has to be an arrow function to keep `this`. The
   * promise is returned so that the component can see whether the code was accepted.
   */
  protected readonly confirm = (code: string) => this.me.confirmPhone(code);

  protected readonly goOn = () =>
    this.showResult({
      header: 'Phone Updated',
      body: 'Your Phone has been updated.',
      buttonText: 'Ok',
      buttonRoute: 'more',
    });
}
