import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import type { Id } from './job-records';
import type { TeamService } from './team';

export interface RatePreview {
  recommendation: 'raise' | 'ok' | 'lower' | 'very_lower';
  proposal_data: { proposals_to_review: ProposalToReview[] };
}

/** A client whose own price the new rate would pass. */
export interface ProposalToReview {
  id: number;
  customer_name: string;
  /** The jobs that the pro loses with this client. */
  job_ids_to_be_unassigned: number[];
  current_user_repeat_rate: number;
  last_completed_job_date: string | null;
}

export interface RateChange {
  team_service_id: number;
  repeat_rate: number;
  new_rate: number;
  /** Left out when no proposal has to change. */
  proposal_ids_to_force_update?: number[];
}

/** What marketplace clients pay for the pro's services. */
@Injectable({ providedIn: 'root' })
export class ClientFromDero {
  private readonly http = inject(HttpClient);

  getPayRates(): Promise<TeamService[]> {
    return this.http.get('api/v1/ruzurozoro/team-services?from_dero=true');
  }

  previewRatesChange(teamServiceId: Id, repeatRate: number): Promise<RatePreview> {
    return this.http.get(
      path`api/v1/ruzurozoro/team-services/${teamServiceId}/preview-pay-rate?repeat_rate=${repeatRate}`,
    );
  }

  requestRatesChange(body: RateChange): Promise<unknown> {
    return this.http.put(path`api/v1/ruzurozoro/team-services/${body.team_service_id}/pay-rate`, body);
  }
}
