/*
 * Leads through an identity check that takes place on an external page. On opening, the modal asks
 * for the current check and goes straight to waiting if one is open. Otherwise the pro starts it,
 * which finds the page's address, opens it and then waits. Both ways share one IdentityWatch,
 * whose latest answer also supplies the address for opening the page again.
 */
import { ChangeDetectionStrategy, Component, DestroyRef, inject, type OnInit } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TitledAlertComponent } from '@/components/cards/titled-alert/titled-alert-component';
import { IdentityStepsComponent } from '@/components/identity/identity-steps-component';
import { IdentityWatch } from '@/components/identity/identity-watch';
import { FormBase } from '@/core/loading/form-base';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { US_DOCUMENT_NOTICE } from './checklist-cards';

const INTRODUCTION = {
  icon: 'id-card',
  title: 'New clients require a quick identification check',
  subtitle: 'All you need is your drivers license.',
};

/** Sends the pro to the identity provider's page and waits for its verdict. */
@Component({
  selector: 'identity-verification-modal',
  imports: [DeroUiComponentsModule, IdentityStepsComponent, TitledAlertComponent],
  templateUrl: './identity-verification-modal-component.html',
  styleUrl: './identity-verification-modal-component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IdentityVerificationModalComponent extends FormBase implements OnInit {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly destroyRef = inject(DestroyRef);
  private readonly dialog = inject(IonModalToken);

  protected readonly introduction = INTRODUCTION;
  protected readonly notice = US_DOCUMENT_NOTICE;
  protected readonly watch = new IdentityWatch();

  ngOnInit(): void {
    void this.attempt(async () => {
      // Picks up a check that is already open, so the pro need not start again after closing and
      // reopening the modal.
      if (this.watch.isOpen(await this.watch.ask())) this.watch.waitForVerdict();
    });
  }

  protected readonly getVerified = () =>
    this.attempt(async () => {
      // Hands over the promise itself, so openWhenKnown is called before the address is known. If
      // it rejects, the wait below is never started.
      await this.browser.openWhenKnown(this.findVerificationPage());
      this.watch.waitForVerdict();
    });

  protected readonly dismissModal = () => this.dialog.dismiss();

  protected goToVerificationPage(): void {
    // Uses just the latest answer and makes no request; without an address nothing happens.
    const url = this.watch.latest()?.redirect_url;
    if (url) this.browser.openUrl(url);
  }

  private async findVerificationPage(): Promise<string> {
    // An address already received is reused. A missing or empty one leads to a new request.
    const url = this.watch.latest()?.redirect_url || (await this.watch.ask()).redirect_url;
    // The modal may be closed while the request runs, so destroyed is tested after the await.
    // Throwing rejects the promise, and the caller gets no address to open.
    if (!url || this.destroyRef.destroyed) throw new Error();
    return url;
  }
}
