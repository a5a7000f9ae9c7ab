/*
 * Shows the address of a calendar feed, which the pro can open in the browser or copy. The address
 * arrives as a screen parameter on entry and both actions read it from the same signal.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { SocialShare } from '@/core/platform/social-share';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Hands the feed of the pro's jobs to the device's calendar. */
@Component({
  selector: 'export-calendar-page',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './export-calendar-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ExportCalendarPage {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly navController = inject(CustomNavController);
  private readonly socialShare = inject(SocialShare);

  protected readonly calendarUrl = signal('');
  protected readonly copied = signal(false);

  ionViewWillEnter(): void {
    // The parameter may be null or undefined, and the signal then holds an empty string.
    this.calendarUrl.set(this.navController.getParam('export-calendar', 'calendarUrl', true) ?? '');
  }

  protected readonly learnMore = async (): Promise<void> => this.browser.openUrl(this.calendarUrl());

  protected copyLink(): void {
    // The flag takes the result of the copy, so a copy that reports false shows no confirmation. A
    // timer clears it after three seconds.
    this.copied.set(this.socialShare.copy(this.calendarUrl()));
    setTimeout(() => this.copied.set(false), 3000);
  }
}
