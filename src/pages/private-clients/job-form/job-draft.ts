import type { PlanFrequency } from '@/api/job-records';
import type { ScheduledJob } from '@/api/ruzurozoros';
import { formatHourToIso8601 } from '@/utils/dates';
import { readPrice } from '@/utils/money';
import type { ServiceEntry } from './private-job-fields-service';

/** A job or plan as the form left it, on its way to the summary and the server. */
export interface JobDraft {
  /** "YYYY-MM-DD". */
  date: string;
  /** "H:mm". */
  startTime: string;
  startTimeLabel: string;
  frequency: PlanFrequency;
  /** The service's key. */
  service: string;
  serviceName: string;
  /** The text of the price field. */
  price: string;
  description: string;
  billingType?: ServiceEntry['billingType'];
}

/** The draft as the requests that add and move jobs carry it. */
export const scheduledJob = ({ price, date, startTime, service }: JobDraft): ScheduledJob => ({
  amount: readPrice(price) ?? 0,
  date,
  start_time: formatHourToIso8601(startTime),
  service_type_key: service,
});
