/*
 * Lets the pro tick the times of one weekday for one channel and saves them together. The day and
 * the channel come from the navigation parameters. `times` holds the chosen values, `slots` is
 * computed from them with a checked flag for each, and `choose` changes `times`, so the boxes
 * follow. Saving reads the checked slots back and returns to the settings list.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { type Channel, type NotificationDay, NotificationSettings } from '@/api/notification-settings';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The times of one weekday at which one channel may tell of job opportunities. */
@Component({
  selector: 'notification-settings-day',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './notification-settings-day-page.html',
  styles: `
    .slots {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(8rem, 100%), 1fr));
      gap: var(--space-s);
    }
    dero-checkbox-button {
      display: grid;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class NotificationSettingsDayPage extends FormBase {
  private readonly navController = inject(CustomNavController);
  private readonly notificationSettings = inject(NotificationSettings);

  protected readonly day = signal<NotificationDay | null>(null);
  private readonly channel = signal<Channel>('app');
  private readonly times = signal<string[]>([]);

  protected readonly channelWord = computed(() => (this.channel() === 'app' ? 'in app' : 'sms'));
  protected readonly slots = computed(() =>
    this.notificationSettings.buildNotificationDayTimes(this.times()),
  );

  ionViewWillEnter(): void {
    const day = this.navController.getParam('notification-settings-day', 'day', true);
    // Looked up only when there is a day. If either is missing, the method returns before it sets
    // any of the signals, so they are never filled in part.
    const channel = day && this.navController.getParam('notification-settings-day', 'channel', true);
    if (!day || !channel) return;
    this.day.set(day);
    this.channel.set(channel);
    this.times.set(day.times);
  }

  protected choose(time: string, checked: boolean): void {
    // Builds a new array each time, since a signal doesn't notify when it is given the same
    // reference. From 08:00 and 09:00, unticking 08:00 leaves 09:00; ticking adds the time at the
    // end.
    this.times.update((times) => (checked ? [...times, time] : times.filter((other) => other !== time)));
  }

  protected readonly saveDay = () =>
    this.attempt(async () => {
      // The times are taken from `slots`, not from `times`, so they go out in the order of the
      // slots and not in the order of ticking. Only the channel being edited is named.
      await this.notificationSettings.changeNotificationSetting({
        weekday: this.day()!.value,
        times: this.slots()
          .filter(({ checked }) => checked)
          .map(({ value }) => value),
        channels: [this.channel()],
      });
      // If the pro has left while the request ran, a message reports the save instead of a
      // navigation that would take them off their current page.
      if (!this.isActive) return this.showResult({ header: 'Changes Saved' });
      await this.navController.navigateForward('notification-settings');
    });
}
