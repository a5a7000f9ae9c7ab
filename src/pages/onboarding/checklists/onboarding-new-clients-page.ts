/*
 * Shows the ten steps for marketplace clients, combining two sources: the certification record and
 * a separate identity check. Both are fetched on each entry and kept in signals, from which the
 * rows are computed. A tap navigates to the step's page, except for identity verification, which
 * opens a modal over this screen. Once that closes, just the identity status is asked for again.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { IdentificationCheck } from '@/api/identification-check';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { CommonUtils } from '@/core/loading/common-utils';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { type ModalOptions, Overlays } from '@/core/navigation/overlays';
import { Certification, type CertificationRecord } from '@/core/session/certification';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { newClientsCards, type StepPage } from './checklist-cards';
import { ChecklistComponent } from './checklist-component';
import { IdentityVerificationModalComponent } from './identity-verification-modal-component';

/**
 * Compared with window.innerWidth: at 870 pixels the modal is still a sheet, at 871 it is a
 * dialog.
 */
const WIDEST_SHEET = 870;
const SHEET: Partial<ModalOptions> = {
  mode: 'ios',
  breakpoints: [0, 0.4, 0.5, 0.6],
  initialBreakpoint: 0.75,
  expandToScroll: false,
};

/** The ten steps that certify a pro for clients from the marketplace. */
@Component({
  selector: 'new-clients',
  imports: [ChecklistComponent, DeroUiComponentsModule, LoadPlaceholderComponent, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav title="New Clients" canGoBack customBack="dashboard" />
      <dero-wrapper>
        @if (loaded) {
          <onboarding-checklist
            video="newClients"
            introduction="Complete all these steps to get the maximum number Clients from Dero, at the times, locations, and rates you want."
            [cards]="cards()"
            (goToPage)="goToPage($event)"
          />
        } @else {
          <load-placeholder [failure]="loadFailure()" (retry)="retryLoad()" />
        }
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OnboardingNewClientsPage extends Timeout {
  private readonly certification = inject(Certification);
  private readonly commonUtils = inject(CommonUtils);
  private readonly identificationCheck = inject(IdentificationCheck);
  private readonly navController = inject(CustomNavController);
  private readonly overlays = inject(Overlays);

  /**
   * Undefined until the first load succeeds, which gives an empty list of cards.
   */
  private readonly certifications = signal<CertificationRecord | undefined>(undefined);
  private readonly identityVerified = signal(false);

  /**
   * Rebuilds all rows when either signal changes. If identity was the last of the nine steps
   * before the background check, setting identityVerified to true also unlocks that check, without
   * fetching the record again.
   */
  protected readonly cards = computed(() => {
    const steps = this.certifications()?.steps;
    return steps ? newClientsCards(steps, this.identityVerified()) : [];
  });

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    // The two requests run side by side, and the load needs both: if one fails, neither signal is
    // changed.
    return this.loadScreen(
      () => Promise.all([this.certification.getCertificationsNoCache(), this.isIdentityVerified()]),
      ([certifications, verified]) => {
        this.certifications.set(certifications);
        this.identityVerified.set(verified);
      },
    );
  }

  protected async goToPage(page: StepPage | 'identity-verification'): Promise<void> {
    // Identity verification has no page to navigate to. Handling it first also narrows page to
    // StepPage for the other branch.
    if (page === 'identity-verification') await this.openIdentityVerificationModal();
    else await this.navController.navigateForward(page, { finishPage: 'new-clients' });
  }

  private async openIdentityVerificationModal(): Promise<void> {
    const modal = await this.overlays.forThisScreen(() =>
      this.overlays.modal({
        component: IdentityVerificationModalComponent,
        ...(window.innerWidth <= WIDEST_SHEET ? SHEET : { cssClass: 'identity-dialog' }),
      }),
    );
    // Waits for the modal to close in whatever way. Its result is ignored; the status is requested
    // instead, so a check finished on the external page is noticed too.
    await modal.onDidDismiss();
    // If the pro left the screen in the meantime, neither the loading indicator nor the request is
    // wanted. The next entry loads both sources anyway.
    if (!this.isActive) return;
    // Has to be dismissed by hand below. The catch on the request makes sure of that: a rejection
    // would otherwise skip dismiss and leave the indicator on the screen.
    const loading = await this.commonUtils.showLoading();
    // Without an answer the row keeps its state.
    this.identityVerified.set(await this.isIdentityVerified().catch(() => this.identityVerified()));
    await loading.dismiss();
  }

  private async isIdentityVerified(): Promise<boolean> {
    // Any status other than 'verified' counts as not verified. A failed request is not turned into
    // false but rejects, and each caller decides: the load fails, while the refresh after the
    // modal keeps the old value.
    return (await this.identificationCheck.getIdentityCheck()).status === 'verified';
  }
}
