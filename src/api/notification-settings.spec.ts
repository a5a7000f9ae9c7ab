/*
 * Checks how the stored weekdays of one channel become a full week of days, above all that an
 * empty list of times is not the same as no setting.
 */
import { TestBed } from '@angular/core/testing';
import { HttpClient } from '@/core/gateway/http-client';
import { NotificationSettings } from './notification-settings';

describe('NotificationSettings', () => {
  it('has every slot on days without a setting of the channel', () => {
    TestBed.configureTestingModule({ providers: [{ provide: HttpClient, useValue: {} }] });
    const days = TestBed.inject(NotificationSettings).buildNotificationDays(
      {
        weekdays: [
          { weekday: 1, app_time_notification_setting: { times: [] } },
          { weekday: 2, app_time_notification_setting: { times: ['09:30'] } },
          { weekday: 3, sms_time_notification_setting: { times: [] } },
        ],
      },
      'app_time_notification_setting',
    );
    // Weekday 1 is Tuesday, whose empty list stays empty and unchecked. Thursday has only an sms
    // setting, so for the app it falls back to all ten slots.
    expect(days.map(({ label, checked, times }) => [label, checked, times.length])).toEqual([
      ['Mondays', true, 10],
      ['Tuesdays', false, 0],
      ['Wednesdays', true, 1],
      ['Thursdays', true, 10],
      ['Fridays', true, 10],
      ['Saturdays', true, 10],
      ['Sundays', true, 10],
    ]);
  });
});
