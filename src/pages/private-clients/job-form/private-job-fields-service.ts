import { Injectable } from '@angular/core';
import type { PlanFrequency } from '@/api/job-records';
import type { Proposal } from '@/api/proposals';
import type { TeamService } from '@/api/team';
import { planFrequency } from '@/pipes/plan-frequency-pipe';
import type { SelectItem } from '@/ui-kit/select/select-item';
import { dayjs, formatTime, parseTime } from '@/utils/date-provider';

/** A service that a job can be given, with the price and description that it starts from. */
export interface ServiceEntry {
  name: string;
  key: string;
  description: string;
  /** Cents; for an hourly service the rate. */
  price: number;
  billingType: TeamService['billing_type'];
}

const FREQUENCIES: PlanFrequency[] = ['every_week', 'every_other_week', 'every_four_weeks', 'once'];

/** The choices of the form in which private jobs are added and moved. */
@Injectable({ providedIn: 'root' })
export class PrivateJobFieldsService {
  /** A plan's current frequency is offered even if new plans can't have it. */
  mountFrequencies(current: PlanFrequency = 'once'): SelectItem<PlanFrequency>[] {
    return [...new Set([...FREQUENCIES, current])].map((value) => ({
      viewValue: planFrequency(value),
      value,
    }));
  }

  /** Every half hour from 5:00 to 23:00. */
  mountTimes(): SelectItem<string>[] {
    return Array.from({ length: 37 }, (_, index) => {
      const time = parseTime('05:00').add(index * 30, 'minute');
      const suggested = index % 3 === 0 && time.hour() >= 8 && time.hour() <= 21;
      return {
        viewValue: time.format('h:mma') + (suggested ? ' (suggested)' : ''),
        value: time.format('H:mm'),
      };
    });
  }

  setTomorrowDate(): Date {
    return dayjs().add(1, 'day').toDate();
  }

  getSelectedStartTime(value: string): string {
    return formatTime(value);
  }

  mountTeamServiceItems(entries: Pick<ServiceEntry, 'name' | 'key'>[]): SelectItem<string>[] {
    return entries.map(({ name, key }) => ({ viewValue: name, value: key }));
  }

  /** What the client accepted in proposals comes first, at the proposed price; then the other services. */
  buildTeamServiceTypes(services: TeamService[], proposals: Proposal[] = []): ServiceEntry[] {
    const accepted = proposals
      .filter(
        ({ status, proposable }) =>
          status === 'accepted' && services.some(({ key }) => key === proposable.team_service.key),
      )
      .map(({ description, proposable: { team_service, user_new_rate, billing_type } }) => ({
        name: team_service.name,
        key: team_service.key,
        description,
        price: user_new_rate,
        billingType: billing_type,
      }));
    const others = services
      .filter((service) => !accepted.some(({ key }) => key === service.key))
      .map(({ name, key, description, user_new_rate, billing_type }) => ({
        name,
        key,
        description,
        price: user_new_rate,
        billingType: billing_type,
      }));
    return [...accepted, ...others];
  }
}
