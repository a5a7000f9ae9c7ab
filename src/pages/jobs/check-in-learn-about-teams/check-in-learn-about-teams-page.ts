/*
 * Stands between the check-in page and the call-out page and carries the same list of cleanings
 * from one to the other. The list is read from the navigation parameters on entry, and one button
 * leads to a result screen that returns to check-in, the other forward to calling out.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import type { TimelineCard } from '@/api/cleanings';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { DelegateInsteadComponent } from '@/components/job/delegation/delegate-instead-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Dialogs } from '@/core/navigation/dialogs';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Offers a pro who can't make today's jobs to give them to a team member instead. */
@Component({
  selector: 'check-in-learn-about-teams-page',
  imports: [DelegateInsteadComponent, DeroUiComponentsModule, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav title="Call Out" canGoBack />
      <dero-wrapper>
        @if (cleanings(); as cleanings) {
          <delegate-instead
            [heading]="cleanings.length === 1 ? 'Delegate Job Instead?' : 'Delegate Jobs Instead?'"
            lastReason="Keep a strong relationship with your clients by never cancelling."
          />
          <dero-button class="primary" text="Go Back, I Want to Delegate" [action]="showSuccessPage" />
          <dero-button class="secondary" text="Call Out" [action]="goToCallOutPage" />
        }
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class CheckInLearnAboutTeamsPage {
  private readonly dialogs = inject(Dialogs);
  private readonly navController = inject(CustomNavController);

  /**
   * While this is null the template shows neither the offer nor the buttons. An empty list still
   * shows them, with the plural heading.
   */
  protected readonly cleanings = signal<TimelineCard[] | null>(null);

  /**
   * Ionic can keep a page alive and enter it again without constructing it, so the parameter is
   * read here on each entry.
   */
  ionViewWillEnter(): void {
    this.cleanings.set(this.navController.getParam('check-in-learn-about-teams', 'cleanings', true));
  }

  /**
   * An arrow function, because the template passes it on as a value and it must keep its this.
   */
  protected readonly showSuccessPage = () =>
    this.dialogs.pushResult({
      header: 'Delegate Jobs',
      body: "Great!  You can delegate any jobs by tapping the job in the Jobs Page.  You'll need to check in for those jobs first.",
      buttonText: 'Ok',
      buttonRoute: 'check-in',
    });

  /**
   * The call-out page gets a list even when none was set here.
   */
  protected readonly goToCallOutPage = () =>
    this.navController.navigateForward('check-in-call-out', { cleanings: this.cleanings() ?? [] });
}
