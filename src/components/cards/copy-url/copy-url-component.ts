import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { PrivatePayments } from '@/api/private-payments';
import { Logger } from '@/core/gateway/logger';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** An inline link that copies the URL of a client's own page, or a given URL, and says so when it worked. */
@Component({
  selector: 'copy-url',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-text [body]="label()" (action)="copy()" />
    <span role="status">
      @if (privatePayments.isWebsiteCopied()) {
        <dero-text smallBody=" Copied" />
      }
    </span>
  `,
  styles: `
    :host {
      white-space: nowrap;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CopyUrlComponent {
  private readonly logger = inject(Logger);
  protected readonly privatePayments = inject(PrivatePayments);

  readonly clientHubUuid = input('');
  /** Copied instead of a client's page. */
  readonly url = input('');
  readonly label = input('Copy URL');

  protected async copy(): Promise<void> {
    if (this.url()) return this.privatePayments.copyUrl(this.url());
    await this.privatePayments
      .copyWebsite(this.clientHubUuid())
      .catch((failure) => this.logger.error(failure));
  }
}
