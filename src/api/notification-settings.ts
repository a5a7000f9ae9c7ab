import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { WEEK_DAYS } from '@/utils/static-data';

export type Channel = 'app' | 'sms';

export interface NotificationWeek {
  weekdays?: NotificationWeekday[] | null;
}

type NotificationWeekday = {
  /** 0 to 6, Monday first. */
  weekday: number;
} & Partial<Record<ChannelSetting, { times: string[] } | null>>;

export type ChannelSetting = `${Channel}_time_notification_setting`;

/** A weekday of one channel with the slots in which the pro wants to hear of job opportunities. */
export interface NotificationDay {
  value: string;
  label: string;
  checked: boolean;
  times: string[];
}

const SLOTS = [
  { value: '08:00', label: '8:00am - 9:30am' },
  { value: '09:30', label: '9:30am - 11:00am' },
  { value: '11:00', label: '11:00am - 12:30pm' },
  { value: '12:30', label: '12:30pm - 2:00pm' },
  { value: '14:00', label: '2:00pm - 3:30pm' },
  { value: '15:30', label: '3:30pm - 5:00pm' },
  { value: '17:00', label: '5:00pm - 6:30pm' },
  { value: '18:30', label: '6:30pm - 8:00pm' },
  { value: '20:00', label: '8:00pm - 9:30pm' },
  { value: '21:30', label: '9:30pm - 10:30pm' },
];

/** When the pro wants to hear of new job opportunities. */
@Injectable({ providedIn: 'root' })
export class NotificationSettings {
  private readonly http = inject(HttpClient);

  getNotificationSettings(): Promise<NotificationWeek> {
    return this.http.get('api/v1/ruzurozoro/notification-settings');
  }

  changeNotificationSetting(body: {
    weekday: string;
    times: string[];
    channels: [Channel];
  }): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/notification-settings/weekday', body);
  }

  buildNotificationDayTimes(selected: string[]): { value: string; label: string; checked: boolean }[] {
    return SLOTS.map((slot) => ({ ...slot, checked: selected.includes(slot.value) }));
  }

  /** A weekday without a setting has all slots: who never chose is told of everything. */
  buildNotificationDays({ weekdays }: NotificationWeek, key: ChannelSetting): NotificationDay[] {
    return WEEK_DAYS.map((day, index) => {
      const setting = weekdays?.findLast((entry) => entry.weekday === index && entry[key])?.[key];
      const times = setting?.times ?? SLOTS.map(({ value }) => value);
      return { value: String(index), label: `${day}s`, checked: times.length > 0, times };
    });
  }
}
