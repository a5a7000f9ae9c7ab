/*
 * Loads the history of schedule changes on each entry and hands it to the template through a
 * signal. The calendar component fetches its own days, so the two load independently of each
 * other. The remaining methods lead away from the page, to pausing the schedule and to a help
 * article.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { type AccountChange, MySchedule } from '@/api/my-schedule';
import { EmptyListComponent } from '@/components/cards/empty-list/empty-list-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { helpCentre } from '@/core/help-centre';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { CalendarComponent } from './calendar-component';
import { ChangeCardComponent } from './change-card-component';

/** On which days clients can book the pro, and what was changed when. */
@Component({
  selector: 'my-schedule',
  imports: [
    CalendarComponent,
    ChangeCardComponent,
    DeroUiComponentsModule,
    EmptyListComponent,
    LoadPlaceholderComponent,
    TopNavComponent,
  ],
  templateUrl: './my-schedule-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class MySchedulePage extends Timeout {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly mySchedule = inject(MySchedule);
  private readonly navController = inject(CustomNavController);

  /**
   * Empty both before loading and when nothing was ever changed, so an empty list alone does not
   * tell which it is.
   */
  protected readonly history = signal<AccountChange[]>([]);

  /**
   * The loaded list replaces the old one instead of being added to it, so coming back shows newer
   * changes without repeating earlier ones.
   */
  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      () => this.mySchedule.fetchScheduleChangeHistory(),
      (changes) => this.history.set(changes),
    );
  }

  protected pause(): void {
    void this.navController.navigateForward('pause-schedule');
  }

  protected goToLearnMoreSchedule(): void {
    void this.browser.openUrl(helpCentre('pros/set-a-schedule'));
  }
}
