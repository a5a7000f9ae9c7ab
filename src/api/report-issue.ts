/*
 * Lists the issues reported for a set of jobs and sends new ones with photos. A photo is uploaded
 * first, through `addAttachment`; its key then goes into the body that `reportIssue` posts.
 */
import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import type { Settings } from '@/settings/settings';
import { Attachments } from './attachments';
import type { PickedAttachment } from './concierge';
import type { Id } from './job-records';

/**
 * Follows the keys of the settings, so a type added there is accepted here without a change.
 */
export type IssueType = keyof Settings['ISSUE_REPORT_TYPES'];

export interface IssueReport {
  issue_report_type?: { name: string } | null;
  /** Names the issue's icon. */
  type: string;
  title: string;
  status: string;
  description: string;
  issue_report_photos?: IssueReportPhoto[] | null;
}

export interface IssueReportPhoto {
  /** The object's key, in place of which the server may list the URL. */
  photo_url: string;
}

export interface NewIssueReport {
  address_id: number;
  ruzurozoro_job_id: number;
  issue_report_type_id: number;
  description: string;
  issue_report_photos: IssueReportPhoto[];
}

/** What the pro found wrong at a client's home. */
@Injectable({ providedIn: 'root' })
export class ReportIssue {
  private readonly attachments = inject(Attachments);
  private readonly http = inject(HttpClient);

  /** Null, and a 404, say that there are none. */
  async getReportedIssues(ruzurozoroJobIds: Id[]): Promise<IssueReport[]> {
    // Each id goes through the `path` tag alone, which leaves the commas between them plain: ids 4
    // and 9 give `4,9`. An empty list still sends the request, with nothing after the `=`.
    const ids = ruzurozoroJobIds.map((id) => path`${id}`).join(',');
    return this.http.getList(`api/v1/ruzurozoro/issue-reports?filters[ruzurozoro_job_ids]=${ids}`);
  }

  getEligibleTypes(): Promise<unknown> {
    return this.http.get('api/v1/ruzurozoro/issue-report-types');
  }

  reportIssue(body: NewIssueReport): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/issue-reports', body);
  }

  async addAttachment(): Promise<PickedAttachment> {
    // Uploading ties the photo to no report; the caller has to keep the returned key until it
    // sends one.
    const { filename, key } = await this.attachments.uploadPickedPhoto('report-issue');
    return { filename, fileKey: key };
  }
}
