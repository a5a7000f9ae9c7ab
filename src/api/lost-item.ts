/*
 * Reports an item left behind at a job; the job's id goes into both the address and the body,
 * while the body alone also carries the separate ruzurozoro job id.
 */
import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';

/** Tells the client what the pro left at their home. */
@Injectable({ providedIn: 'root' })
export class LostItem {
  private readonly http = inject(HttpClient);

  initiateLostItem(item: { jobId: number; hkJobId: number; description: string }): Promise<unknown> {
    return this.http.put(path`api/v1/ruzurozoro/cleanings/${item.jobId}/lost-item`, {
      description: item.description,
      ruzurozoro_job_id: item.hkJobId,
      job_id: item.jobId,
    });
  }
}
