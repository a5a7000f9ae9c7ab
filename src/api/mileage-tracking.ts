/*
 * Reads the recorded drives by period, by job or singly, and writes back a corrected distance and
 * place names. Nothing is kept here, so a screen has to read a record again to see what an update
 * made of it.
 */
import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import type { Id } from './job-records';

/** The drive to one job. */
export interface MileageTrackingRecord {
  id: number;
  start_location_name: string;
  end_location_name: string;
  /** Miles, with decimals. */
  estimated_mileage: number;
  /** What the drive takes off the pro's taxes. */
  estimated_total: number;
  ruzurozoro_job?: { job_id?: number | null; client_name?: string | null } | null;
}

/** The miles that the pro drove for jobs. */
@Injectable({ providedIn: 'root' })
export class MileageTracking {
  private readonly http = inject(HttpClient);

  /**
   * Answers with groups that each hold their own records, unlike the flat list for a single job.
   */
  getMileageRecordByDate(
    startDate: string,
    endDate: string,
  ): Promise<{ mileage_tracking_records: MileageTrackingRecord[] }[]> {
    return this.http.getList(
      path`api/v1/ruzurozoro/mileage-tracking-records/list-by-month?start_date=${startDate}&end_date=${endDate}`,
    );
  }

  /**
   * Takes the ruzurozoro job id, not the job_id found inside a record's ruzurozoro_job.
   */
  getMileageRecordByHkJob(ruzurozoroJobId: Id): Promise<MileageTrackingRecord[]> {
    return this.http.getList(
      path`api/v1/ruzurozoro/mileage-tracking-records?ruzurozoro_job_id=${ruzurozoroJobId}`,
    );
  }

  getMileageRecordById(recordId: Id): Promise<MileageTrackingRecord> {
    return this.http.get(path`api/v1/ruzurozoro/mileage-tracking-records/${recordId}`);
  }

  /**
   * All three values are sent each time, so pass the present ones for whatever stays the same.
   */
  updateMileageTracking(recordId: Id, mileage: Id, startName: string, endName: string): Promise<unknown> {
    return this.http.put(path`api/v1/ruzurozoro/mileage-tracking-records/${recordId}`, {
      estimated_mileage: mileage,
      start_location_name: startName,
      end_location_name: endName,
    });
  }
}
