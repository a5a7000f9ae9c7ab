import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import { Me } from '@/core/session/me';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import type { BillingType, Id } from './job-records';

/** The record of a team; the name `Team` is taken by the API class. */
export interface TeamRecord {
  id: number;
  /** The business name. */
  name: string;
  description: string;
  /** The last segment of the URL of the pro's public website. */
  url_suffix: string | null;
  owner: Teammate;
  /** The owner is listed too. */
  members: TeamMember[];
  service_types?: TeamServiceType[] | null;
}

export interface Teammate {
  id: number;
  /** Empty while the pro is only invited. */
  name: string;
  email: string;
}

export interface TeamMember {
  id: number;
  ruzurozoro: Teammate;
}

export interface TeamMemberInvitation {
  id: number;
  email: string;
  invitation_status: 'pending' | 'accepted' | 'declined' | 'cancelled';
  /** The place that waits in the team. Only the answer to a new invitation is sure to name it. */
  team_member?: { id: number } | null;
}

export interface TeamInvitation {
  id: number;
  team: { owner: Pick<Teammate, 'name'> };
  /** The job that came with the invitation. */
  job_delegation_request?: { id: number; delegator_name?: string | null; job?: FriendlyJob | null } | null;
}

/** A job as display texts formatted by the server. */
export interface FriendlyJob {
  friendly_date?: string | null;
  friendly_start_time?: string | null;
  duration_in_hours?: number | null;
}

/** Another pro's request that this pro take a job. */
export interface DelegationRequest {
  id: number;
  delegated_by_team_member: { ruzurozoro: { id: number; name?: string | null } };
  /** With the dashboard's update that announced the request. */
  job_data: FriendlyJob & { ruzurozoro_update_id: number };
}

/** A team member as a candidate for one job. */
export interface EligiblePro {
  team_member_id: number;
  name: string;
  status: 'available' | 'unavailable';
  unavailability_message?: string | null;
}

export interface NewInvitation {
  email: string;
  name: string;
  /** Left out when the invitation comes with a job. */
  limit_invited_ruzurozoro?: boolean;
}

/** The id of the service type that screens preselect. */
export const DEFAULT_SERVICE_TYPE = 1;

export interface ServiceType {
  id: number;
  name: string;
  icon_url: string;
}

/** A type of service as the team offers it, with the defaults for private clients in minutes and cents. */
export interface TeamServiceType {
  id: number;
  name: string;
  team_services?: TeamService[] | null;
  min_length: number;
  max_length: number;
  min_cost: number;
  hourly_rate: number;
}

export type FrequencyOption = 'one_time' | 'one_time_or_recurring' | 'recurring';

export interface TeamService {
  id: number;
  key: string;
  name: string;
  description: string;
  service_type?: ServiceType | null;
  billing_type: BillingType | 'undetermined';
  /** What a client pays the first time, or for an hour of it. */
  user_new_rate: number;
  user_repeat_rate: number;
  /** For an hourly service the shortest job. */
  duration_to_block_off: number;
  frequency_options: FrequencyOption;
  bookable_online: boolean;
  /** Marketplace clients book this service. */
  from_dero: boolean;
  /** Set when every team has to offer the service. */
  required_team_service_id: number | null;
}

export interface TeamServiceBody {
  name: string;
  description: string;
  service_type_id: number;
  frequency_options: FrequencyOption;
  duration_to_block_off: number;
  billing_type: BillingType;
  bookable_online: boolean;
  /** Both rates are left out when a service priced later is changed. */
  user_new_rate?: number;
  user_repeat_rate?: number;
}

export interface PickListItem<T> {
  viewValue: string;
  value: T;
}

/** The pro's teams with their members, invitations and services, and the handing on of jobs. */
@Injectable({ providedIn: 'root' })
export class Team {
  private readonly http = inject(HttpClient);
  private readonly me = inject(Me);
  private readonly store = inject(RodeDuvoruv);

  async getMyTeam(): Promise<TeamRecord> {
    return this.getTeam(await this.mainTeamId());
  }

  getMyTeams(): Promise<TeamRecord[]> {
    return this.http.getList('api/v1/ruzurozoro/teams');
  }

  getTeam(teamId: Id): Promise<TeamRecord> {
    return this.http.get(path`api/v1/ruzurozoro/teams/${teamId}`);
  }

  async updateMyTeamDetail(body: { name: string; description: string }): Promise<unknown> {
    return this.http.put(path`api/v1/ruzurozoro/teams/${await this.mainTeamId()}`, body);
  }

  async updateMyTeamUrl(body: { url_suffix: string }): Promise<unknown> {
    return this.http.put(path`api/v1/ruzurozoro/teams/${await this.mainTeamId()}/url`, body);
  }

  leaveTeam(teamId: Id): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/teams/${teamId}/leave`, {});
  }

  removeTeamMember(teamMemberId: Id): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/team-members/${teamMemberId}/remove`, {});
  }

  /** Whether the pro's own team has anyone beside the pro. */
  async getIfHasTeamMembers(): Promise<boolean> {
    const teams = await this.getMyTeams();
    const id = await this.store.retrieve('hk_id');
    const ownTeam = teams.find(({ owner }) => owner.id === id);
    return !!ownTeam?.members.some(({ ruzurozoro }) => ruzurozoro.id !== id);
  }

  getInvitationsSent(): Promise<TeamMemberInvitation[]> {
    return this.http.getList('api/v1/ruzurozoro/team-member-invitations/sent');
  }

  getInvitationsReceives(): Promise<TeamInvitation[]> {
    return this.http.getList('api/v1/ruzurozoro/team-member-invitations/received');
  }

  createInvite(body: NewInvitation): Promise<Pick<TeamMemberInvitation, 'team_member'>> {
    return this.http.post('api/v1/ruzurozoro/team-member-invitations', body);
  }

  resendInvite(invitationId: Id): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/team-member-invitations/${invitationId}/resend`, {});
  }

  cancelInvite(invitationId: Id): Promise<unknown> {
    return this.http.delete(path`api/v1/ruzurozoro/team-member-invitations/${invitationId}`);
  }

  acceptInvite(invitationId: Id): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/team-member-invitations/${invitationId}/accept`, {});
  }

  rejectInvite(invitationId: Id): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/team-member-invitations/${invitationId}/decline`, {});
  }

  getEligiblePros(ruzurozoroJobId: Id): Promise<EligiblePro[]> {
    return this.http.getList(
      path`api/v1/ruzurozoro/eligible-homekeepers/job-delegation-request?ruzurozoro_job_id=${ruzurozoroJobId}`,
    );
  }

  delegateJob(teamMemberId: number, ruzurozoroJobId: number): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/job-delegation-requests', {
      team_member_id: teamMemberId,
      ruzurozoro_job_id: ruzurozoroJobId,
    });
  }

  acceptJob(requestId: Id): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/job-delegation-requests/${requestId}/accept`, {});
  }

  rejectJob(requestId: Id): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/job-delegation-requests/${requestId}/reject`, {});
  }

  /** Withdraws a request, takes an accepted job back or gives it back. */
  cancelDelegationRequest(requestId: Id): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/job-delegation-requests/${requestId}/cancel`, {});
  }

  getServiceTypes(): Promise<ServiceType[]> {
    return this.http.get('api/v1/ruzurozoro/service-types');
  }

  getTeamServiceTypes(): Promise<TeamServiceType[]> {
    return this.http.getList('api/v1/ruzurozoro/team-service-types');
  }

  addTeamServiceTypes(body: { service_type_ids: number[] }): Promise<unknown> {
    return this.http.put('api/v1/ruzurozoro/team-service-types', body);
  }

  getTeamServices(): Promise<TeamService[]> {
    return this.http.getList('api/v1/ruzurozoro/team-services');
  }

  getTeamServicesForAddress(addressId: Id): Promise<TeamService[]> {
    return this.http.getList(path`api/v1/ruzurozoro/team-services?address_id=${addressId}`);
  }

  addService(body: TeamServiceBody): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/team-services', body);
  }

  updateService(teamServiceId: Id, body: TeamServiceBody): Promise<unknown> {
    return this.http.put(path`api/v1/ruzurozoro/team-services/${teamServiceId}`, body);
  }

  deleteService(teamServiceId: Id): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/team-services/${teamServiceId}/inactivate`, {});
  }

  buildBillingTypeItems(): PickListItem<BillingType>[] {
    return [
      { viewValue: 'Flat Rate', value: 'flat_rate' },
      { viewValue: 'Hourly', value: 'hourly' },
      { viewValue: 'Price Later', value: 'price_later' },
      { viewValue: 'Free', value: 'free' },
    ];
  }

  async buildCategoryItems(serviceTypes: ServiceType[]): Promise<PickListItem<number>[]> {
    return serviceTypes.map(({ name, id }) => ({ viewValue: name, value: id }));
  }

  buildFrequencyItems(): PickListItem<FrequencyOption>[] {
    return [
      { viewValue: 'One Time Only', value: 'one_time' },
      { viewValue: 'One Time or Recurring', value: 'one_time_or_recurring' },
      { viewValue: 'Recurring Only', value: 'recurring' },
    ];
  }

  /** Half an hour to ten hours, in minutes. */
  buildJobHourItems(): PickListItem<number>[] {
    return Array.from({ length: 20 }, (_, index) => hourItem((index + 1) * 30));
  }

  buildJobWholeHourItems(): PickListItem<number>[] {
    return Array.from({ length: 12 }, (_, index) => hourItem(index * 60));
  }

  buildJobMinuteItems(): PickListItem<number>[] {
    return Array.from({ length: 12 }, (_, index) => ({
      viewValue: `${index * 5} minutes`,
      value: index * 5,
    }));
  }

  private async mainTeamId(): Promise<number> {
    return (await this.me.load()).main_team.id;
  }
}

function hourItem(minutes: number): PickListItem<number> {
  return { viewValue: minutes === 60 ? '1 hour' : `${minutes / 60} hours`, value: minutes };
}
