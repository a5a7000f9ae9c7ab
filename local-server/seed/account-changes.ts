/*
 * Builds sample account history and a weekly bonus, dated relative to today. Both are functions,
 * so the dates are worked out at each call.
 */
import type { AccountChange } from '@/api/my-schedule';
import { at, day } from '../clock';
import type { Bonus } from '../data';

/**
 * Both the ISO time and the displayed text of a change come from here, so they name the same
 * moment.
 */
const created = (daysAgo: number) => at(day(-daysAgo), '18:05');
const text = (daysAgo: number) => created(daysAgo).format('M/D/YY h:mma');

/** One change of each kind, latest first. */
export const accountChanges = (): AccountChange[] => [
  {
    item_type: 'schedule_change',
    created_at: created(12).toISOString(),
    history_change_cleaning: 'Cleanings cancelled: 1',
    data: {
      history_change_created_at: text(12),
      history_change_days: 'Every Saturday',
      times_marked_bookable: '9:00am - 1:00pm',
    },
  },
  {
    item_type: 'pay_rate_change',
    created_at: created(40).toISOString(),
    data: {
      change_created_at: text(40),
      team_service_name: '2.5 hour cleaning',
      user_new_rate: 8550,
      user_repeat_rate: 9500,
    },
  },
  {
    item_type: 'max_drive_time_change',
    created_at: created(65).toISOString(),
    data: { change_created_at: text(65), setting_changed: 'Max drive time changed to 45 minutes.' },
  },
];

/**
 * Weekday 2 is Tuesday, counting from Sunday as 0. The bonus began a week ago and runs for 28 more
 * days.
 */
export const tuesdayBonus = (): Bonus => ({
  weekday: 2,
  start: '09:00',
  end: '12:00',
  from: day(-7),
  until: day(28),
  amount: 5000,
});
