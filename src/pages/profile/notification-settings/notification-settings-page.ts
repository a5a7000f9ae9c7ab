/*
 * Lists, for each channel, the weekdays with the times at which the pro may be notified. One
 * signal holds the whole week from the server, and `lists` derives both channels from it, so a
 * single request refreshes everything. Choosing a day hands it to the day page together with its
 * channel, and coming back here reads the week again.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import {
  type Channel,
  type NotificationDay,
  NotificationSettings,
  type NotificationWeek,
} from '@/api/notification-settings';
import { LinkCardComponent } from '@/components/cards/link-card/link-card-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { ttime } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/**
 * The constant assertion keeps the channels as the literals "app" and "sms" instead of plain
 * strings. The order here is the order on screen.
 */
const CHANNELS = [
  { channel: 'app', title: 'In App Notifications' },
  { channel: 'sms', title: 'SMS Notifications' },
] as const;

/** When the pro hears of job opportunities, by channel and weekday. */
@Component({
  selector: 'notification-settings',
  imports: [DeroUiComponentsModule, LinkCardComponent, LoadPlaceholderComponent, TopNavComponent],
  templateUrl: './notification-settings-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class NotificationSettingsPage extends Timeout {
  private readonly navController = inject(CustomNavController);
  private readonly notificationSettings = inject(NotificationSettings);

  private readonly week = signal<NotificationWeek>({});

  /**
   * The channel's name makes up the key of its setting: "app" becomes
   * "app_time_notification_setting", so renaming a channel above would change the key that is
   * read.
   */
  protected readonly lists = computed(() =>
    CHANNELS.map(({ channel, title }) => ({
      channel,
      title,
      days: this.notificationSettings.buildNotificationDays(
        this.week(),
        `${channel}_time_notification_setting`,
      ),
    })),
  );

  @Loading()
  override async ionViewWillEnter(): Promise<void> {
    const read = () => this.notificationSettings.getNotificationSettings();
    // Only the first entry goes through `loadScreen`. Later, the signal is set once the new week
    // has arrived, so a failed read leaves the earlier lists as they were.
    if (!this.loaded) return this.loadScreen(read, (week) => this.week.set(week));
    // On a return the lists stay, and with them the place to which the pro had scrolled.
    await this.attempt(async () => this.week.set(await read()));
  }

  protected timesText({ times }: NotificationDay): string {
    // Keeps the order of the given times; a day without times gives an empty string.
    return times.map((time) => ttime(time)).join(', ');
  }

  protected editDay(day: NotificationDay, channel: Channel): void {
    void this.navController.navigateForward('notification-settings-day', { day, channel });
  }
}
