import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AppConfig } from '@/core/app-config';
import { Logger } from '@/core/gateway/logger';
import { FormBase } from '@/core/loading/form-base';
import { Certification } from '@/core/session/certification';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Completes the equipment step with the URL of the pro's business listing. */
@Component({
  selector: 'instant-certification',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav title="Instant Certification" canGoBack />
      <dero-wrapper>
        <dero-card>
          <dero-input
            label="What is your Yelp/Google link?"
            icon="icons/globe.svg"
            inputMode="url"
            errorMessage="Please enter a valid URL"
            [formControl]="url"
            [submitted]="submitted()"
          />
        </dero-card>
        <dero-button text="Submit for Instant Certification" [action]="save" />
        <dero-error-message [text]="errorMessage()" />
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OnboardingInstantCertification extends FormBase {
  private readonly certification = inject(Certification);
  private readonly logger = inject(Logger);

  protected readonly url = inject(NonNullableFormBuilder).control('', Validators.required);

  ionViewWillEnter(): void {
    this.submitted.set(false);
  }

  protected readonly save = () =>
    this.attempt(async () => {
      this.submitted.set(true);
      const url = this.url.value;
      if (!AppConfig.LISTING_DOMAINS.some((domain) => url.includes(`${domain}/`))) {
        throw new Error('Please enter a valid Yelp/Google URL');
      }
      await this.certification
        .finishStep('equipment_verification', { url })
        .catch(this.logger.rethrow('web-certification'));
      const result = {
        header: 'Link Submitted',
        body: 'Your equipment has been certified.',
        buttonText: 'Ok',
        buttonRoute: 'new-clients',
      };
      await this.showResult(result);
    });
}
