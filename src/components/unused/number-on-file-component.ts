/*
 * Shows a formatted telephone number that is loaded once, when the component starts, and leads to
 * the page where it is edited. The link navigates only while the application state says that the
 * device is online; otherwise a message appears in the component's own alert.
 */
import { ChangeDetectionStrategy, Component, inject, input, type OnInit, signal } from '@angular/core';
import { PassingMessage } from '@/components/loading/passing-message';
import { AppState } from '@/core/bus/app-state';
import { Logger } from '@/core/gateway/logger';
import type { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The pro's own telephone number, with the way to change it. */
@Component({
  selector: 'number-on-file',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-text [body]="'Use your number on file: ' + number()" [translate]="false" />
    <dero-text class="link" body="Edit" (action)="goToEditPhone()" />
    @if (offline.text(); as message) {
      <dero-alert class="red"><dero-text [body]="message" /></dero-alert>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NumberOnFileComponent implements OnInit {
  private readonly appState = inject(AppState);
  private readonly logger = inject(Logger);
  private readonly me = inject(Me);

  /**
   * Handed in by the host and not injected; the class is imported here as a type only.
   */
  readonly navCtrl = input.required<CustomNavController>();

  protected readonly number = signal('');
  protected readonly offline = new PassingMessage();

  ngOnInit(): void {
    void this.loadPhone();
  }

  protected goToEditPhone(): void {
    // `online` is undefined until the connection is known, and that counts as offline here.
    if (this.appState.online) void this.navCtrl().navigateForward('profile/phone');
    else this.offline.show('Please try again. You need a connection to update your phone number');
  }

  /**
   * Catches its own failures, since `ngOnInit` doesn't wait for it. The number then stays empty,
   * and the text ends after the colon.
   */
  private async loadPhone(): Promise<void> {
    try {
      this.number.set(formatPhone((await this.me.load()).profile.phone_number));
    } catch (failure) {
      this.logger.error(failure, 'number on file error');
    }
  }
}

/**
 * "+12025550123" becomes "2025550123" and then "(202)555-0123". The "+1" has to go first: once the
 * other characters are stripped, its 1 would look like part of the number.
 */
function formatPhone(number: string): string {
  const digits = number.replaceAll('+1', '').replace(/\D/g, '');
  return `(${digits.slice(0, 3)})${digits.slice(3, 6)}-${digits.slice(6)}`;
}
