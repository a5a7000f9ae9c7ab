/*
 * Turns a flat list of offers into a week, seen by day and by job. `parseDays` builds the days
 * first and derives the jobs from them; `getJobsFromSameClient` takes such a week and arranges one
 * client's offers into days again. Both rest on `groupBy`, which keeps the order of the offers
 * within a group.
 */
import { Injectable } from '@angular/core';
import { dayjs } from '@/utils/date-provider';
import type { Opportunity } from './ruzurozoros';

export interface OpportunityDay {
  date: string;
  dateLabel: string;
  formatedDate: string;
  cleanings: Opportunity[];
}

/** The first offered time of a job on a day, with its last one when there are several. */
export interface OpportunityRow extends Opportunity {
  lastTimeThatDay: string | null;
}

export interface OpportunityGroup {
  job_id: number;
  jobs: Opportunity[];
}

export interface OpportunityWeek {
  days: (OpportunityDay & { filteredCleanings: OpportunityRow[] })[];
  jobs: OpportunityGroup[];
}

/** Arranges the open job opportunities by day, by job and by client. */
@Injectable({ providedIn: 'root' })
export class ClaimJobs {
  parseDays(opportunities: Opportunity[]): { currentWeek: OpportunityWeek; noItemsAvailable: boolean } {
    for (const opportunity of opportunities) {
      // Changes the caller's own objects, which the days and jobs then share. Halves round up: 2.5
      // becomes 3 miles.
      opportunity.real_distance = `${Math.round(opportunity.distance_mi)} miles from home`;
    }
    const days = this.extractDays(opportunities).map((day) => ({
      ...day,
      filteredCleanings: this.filterOneJobIdPerDay(day.cleanings),
    }));
    // Taken from the sorted days, so a job's offers run from the earliest day to the latest.
    const jobs = this.groupJobsByJobId(days.flatMap(({ cleanings }) => cleanings));
    return { currentWeek: { days, jobs }, noItemsAvailable: !opportunities.length };
  }

  getJobsFromSameClient({ days }: OpportunityWeek, { customer_id }: Opportunity): OpportunityDay[] {
    // Uses the full `cleanings`, since `filteredCleanings` has just one row for each job on a day.
    const all = days.flatMap(({ cleanings }) => cleanings);
    return this.extractDays(all.filter((opportunity) => opportunity.customer_id === customer_id));
  }

  /**
   * Sorting the dates as text puts them in order of time as long as they are written like
   * 2024-05-10.
   */
  private extractDays(opportunities: Opportunity[]): OpportunityDay[] {
    return [...groupBy(opportunities, 'date')]
      .map(([date, cleanings]) => ({
        date,
        dateLabel: dayjs(date).format('dddd M/D'),
        formatedDate: date,
        cleanings,
      }))
      .sort((a, b) => a.date.localeCompare(b.date));
  }

  private groupJobsByJobId(opportunities: Opportunity[]): OpportunityGroup[] {
    return [...groupBy(opportunities, 'job_id')].map(([job_id, jobs]) => ({ job_id, jobs }));
  }

  /**
   * A group has at least one offer, so `jobs[0]` exists. A single offer gets null as its last
   * time, not its own time again.
   */
  private filterOneJobIdPerDay(cleanings: Opportunity[]): OpportunityRow[] {
    return this.groupJobsByJobId(cleanings).map(({ jobs }) => ({
      ...jobs[0],
      lastTimeThatDay: jobs.length > 1 ? jobs[jobs.length - 1].time : null,
    }));
  }
}

/** Groups in order of first occurrence. */
function groupBy<K extends 'date' | 'job_id'>(
  opportunities: Opportunity[],
  key: K,
): Map<Opportunity[K], Opportunity[]> {
  // A `Map` keeps the order of insertion and, unlike a plain object, leaves numeric job ids as
  // numbers.
  const groups = new Map<Opportunity[K], Opportunity[]>();
  for (const opportunity of opportunities) {
    const group = groups.get(opportunity[key]);
    if (group) group.push(opportunity);
    else groups.set(opportunity[key], [opportunity]);
  }
  return groups;
}
