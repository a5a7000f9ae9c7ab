/*
 * Serves the pro's bookable hours, the changes to them and the times for job notifications.
 * Standing hours are kept per weekday in `schedule.week`, and hours for a single date in
 * `schedule.days`. A change first finds the marketplace jobs and the bonus that it costs, then
 * cancels those and writes the hours. The preview goes through the same two functions, `outside`
 * and `lostBonus`, without changing anything, so it announces what saving would do.
 */
import dayjs from 'dayjs';
import type { AccountChange, ScheduleCancellations, ScheduleChange, ScheduleDay } from '@/api/my-schedule';
import type { Channel, NotificationWeek } from '@/api/notification-settings';
import type { Account } from '../accounts';
import { at, clockTime, daysBetween, now } from '../clock';
import type { Bonus, Job } from '../data';
import { serviceDetails } from '../jobs';
import { get, post, put } from '../router';
import { bookableHours, cancel, fits } from '../schedule';
import { callOutPrice, isPrivate } from './timeline';

/**
 * The common form of a change, built from the preview's query strings, from a saved body or from a
 * pause. Empty `ranges` mean a closed day.
 */
type Change = Pick<ScheduleChange, 'start_date' | 'schedule_type'> & {
  ranges: { start: string; end: string }[];
};

/** When clients can book the pro, and when the pro hears of new jobs. */
export const schedule = [
  get('api/v2/ruzurozoro/schedule', ({ account, query }): ScheduleDay[] => {
    // The month may come without a leading zero: '5' becomes '05'.
    const first = at(`${query['year']}-${query['month'].padStart(2, '0')}-01`, '00:00');
    // Closed days have no record.
    return daysBetween(first.format('YYYY-MM-DD'), first.endOf('month').format('YYYY-MM-DD'))
      .map((date) => ({ date, time_ranges: bookableHours(account, date) }))
      .filter(({ time_ranges }) => time_ranges.length);
  }),
  get(
    'api/v2/ruzurozoro/cleanings/preview-cancellations/schedule-changes',
    ({ account, query }): ScheduleCancellations => {
      // Starts and ends are two comma-separated lists, paired by position: '08:00,13:00' and
      // '12:00,17:00' give 08:00 to 12:00 and 13:00 to 17:00. Without the parameters there are no
      // ranges.
      const ends = query['time_blocks[][end_time]']?.split(',') ?? [];
      const ranges = (query['time_blocks[][start_time]']?.split(',') ?? []).map((start, index) => ({
        start,
        end: ends[index],
      }));
      const { start_date, schedule_type } = query as unknown as ScheduleChange;
      const bonus = lostBonus(account, { start_date, schedule_type, ranges });
      return {
        cleanings_to_cancel: outside(account, { start_date, schedule_type, ranges }).map((job) => ({
          date: job.date,
          time: job.start_time,
          service_type_details: serviceDetails(account, job.service_key),
          performance: 'ruzurozoro_cancelled',
          fee: callOutPrice(job),
        })),
        bonuses_to_cancel: bonus
          ? [
              {
                bonus_amount: bonus.amount,
                keep_bookable_times: `${clockTime(bonus.start)} - ${clockTime(bonus.end)}`,
                keep_bookable_start_date: bonus.from,
                keep_bookable_end_date: bonus.until,
              },
            ]
          : [],
      };
    },
  ),
  post<ScheduleChange>('api/v2/ruzurozoro/schedule', ({ account, body }) => {
    const { start_date, schedule_type, time_blocks } = body;
    const ranges = time_blocks.map(({ start_time, end_time }) => ({ start: start_time, end: end_time }));
    // Collected before anything is cancelled, since `outside` looks at scheduled jobs only and the
    // history entry below needs the list.
    const cancelled = outside(account, { start_date, schedule_type, ranges });
    cancelled.forEach(cancel);
    if (lostBonus(account, { start_date, schedule_type, ranges })) delete account.schedule.bonus;
    if (schedule_type === 'single_time') account.schedule.days[start_date] = ranges;
    else changeWeekday(account, start_date, ranges);
    // Put at the front, so the history reads newest first.
    account.changes.unshift(scheduleChange(body, cancelled));
  }),
  put<{ pause_date: string }>('api/v1/ruzurozoro/:id/pause', ({ account, body }) => {
    // The date is the pro's midnight, written in UTC. Hours saved later open their days again.
    for (let days = 0; days < 7; days++) {
      // Seven days in a row meet each weekday once: a pause from a Wednesday closes Wednesday
      // first and the following Tuesday last.
      const start_date = dayjs(body.pause_date).add(days, 'day').format('YYYY-MM-DD');
      outside(account, { start_date, schedule_type: 'recurring', ranges: [] }).forEach(cancel);
      changeWeekday(account, start_date, []);
    }
  }),
  get('api/v1/ruzurozoro/account-change-history', ({ account }): AccountChange[] => account.changes),

  get('api/v1/ruzurozoro/notification-settings', ({ account }): NotificationWeek => account.notifications),
  post<{ weekday: string; times: string[]; channels: Channel[] }>(
    'api/v1/ruzurozoro/notification-settings/weekday',
    ({ account, body: { weekday, times, channels } }) => {
      for (const channel of channels) {
        // One record per channel, with the channel's name as the start of the key. The weekday
        // arrives as a string and is stored as a number.
        account.notifications.weekdays?.push({
          weekday: Number(weekday),
          [`${channel}_time_notification_setting`]: { times },
        });
      }
    },
  ),
];

/** The marketplace jobs that no longer fit once the hours have changed. */
function outside(account: Account, { start_date, schedule_type, ranges }: Change): Job[] {
  // Weekdays are dayjs numbers, with Sunday as 0; `schedule.week` is indexed the same way. Dates
  // are compared as strings, which works because year, month and day come in that order. A
  // recurring change from a Wednesday concerns that Wednesday and later ones, but no other
  // weekday.
  const weekday = at(start_date, '12:00').day();
  return account.jobs
    .filter((job) => job.status === 'scheduled' && !isPrivate(account, job))
    .filter(({ date }) =>
      schedule_type === 'single_time'
        ? date === start_date
        : date >= start_date && at(date, '12:00').day() === weekday,
    )
    .filter((job) => !fits(account, job, ranges));
}

function lostBonus({ schedule: { bonus } }: Account, { start_date, ranges }: Change): Bonus | undefined {
  // A change leaves the bonus alone if it falls on another weekday or starts after the bonus has
  // ended.
  if (!bonus || at(start_date, '12:00').day() !== bonus.weekday || start_date > bonus.until) return undefined;
  // One range must cover the bonus hours alone. For 09:00 to 12:00, a range of 08:00 to 13:00
  // keeps the bonus, but 08:00 to 10:00 with 10:00 to 13:00 loses it. The string comparison needs
  // times with leading zeros.
  return ranges.some(({ start, end }) => start <= bonus.start && bonus.end <= end) ? undefined : bonus;
}

function changeWeekday(account: Account, from: string, ranges: Change['ranges']): void {
  const { schedule } = account;
  const weekday = at(from, '12:00').day();
  // The days before keep the hours that they had.
  for (const date of daysBetween(now().startOf('month').format('YYYY-MM-DD'), from).slice(0, -1)) {
    // Copies the old weekly hours onto the earlier dates of this month, so it must run before
    // `schedule.week` is overwritten. `??=` spares dates that have hours of their own.
    if (at(date, '12:00').day() === weekday) schedule.days[date] ??= schedule.week[weekday];
  }
  for (const date of Object.keys(schedule.days)) {
    // Hours saved for single dates from here on give way to the new weekly ones.
    if (date >= from && at(date, '12:00').day() === weekday) delete schedule.days[date];
  }
  schedule.week[weekday] = ranges;
}

/**
 * Builds the texts of the history entry: no ranges read as 'Not Bookable', and without cancelled
 * jobs that field is null.
 */
function scheduleChange(
  { start_date, schedule_type, time_blocks }: ScheduleChange,
  cancelled: Job[],
): AccountChange {
  const times = time_blocks.map(
    ({ start_time, end_time }) => `${clockTime(start_time)} - ${clockTime(end_time)}`,
  );
  const date = at(start_date, '12:00');
  return {
    item_type: 'schedule_change',
    created_at: now().toISOString(),
    history_change_cleaning: cancelled.length ? `Cleanings cancelled: ${cancelled.length}` : null,
    data: {
      history_change_created_at: now().format('M/D/YY h:mma'),
      history_change_days:
        schedule_type === 'single_time' ? date.format('dddd M/D') : `Every ${date.format('dddd')}`,
      times_marked_bookable: times.join(', ') || 'Not Bookable',
    },
  };
}
