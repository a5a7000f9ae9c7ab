import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnInit,
  signal,
} from '@angular/core';
import { PrivatePayments } from '@/api/private-payments';
import { Logger } from '@/core/gateway/logger';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** An inline link that copies the URL of a client's own page, or a given URL, and says so when it worked. */
@Component({
  selector: 'copy-url',
  imports: [DeroUiComponentsModule],
  template: `
    @if (address() !== undefined) {
      <dero-text [body]="label()" (action)="copy()" />
    }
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
export class CopyUrlComponent implements OnInit {
  private readonly logger = inject(Logger);
  protected readonly privatePayments = inject(PrivatePayments);

  readonly clientHubUuid = input('');
  /** Copied instead of a client's page. */
  readonly url = input('');
  readonly label = input('Copy URL');

  private readonly website = signal<string | undefined>(undefined);

  /** Browsers copy only straight from a tap, so the link shows once this is known. Empty when it can't be read. */
  protected readonly address = computed(() => this.url() || this.website());

  ngOnInit(): void {
    if (!this.address()) void this.readWebsite();
  }

  protected copy(): void {
    this.privatePayments.copyUrl(this.address()!);
    // What couldn't be read before may be there for the next tap.
    if (!this.address()) void this.readWebsite();
  }

  private async readWebsite(): Promise<void> {
    try {
      this.website.set(await this.privatePayments.getWebsite(this.clientHubUuid()));
    } catch (failure) {
      this.logger.error(failure);
      this.website.set('');
    }
  }
}
