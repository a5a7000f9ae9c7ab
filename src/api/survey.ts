/*
 * Makes one GET request per call with the job's id in the path, and returns the answer as unknown,
 * so callers must narrow it.
 */
import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';

/** The confirmation message of a completed job. */
@Injectable({ providedIn: 'root' })
export class Survey {
  private readonly http = inject(HttpClient);

  fetchSummaryData(jobId: number): Promise<unknown> {
    return this.http.get(path`api/v1/ruzurozoro/cleanings/${jobId}/completed-confirmation-message`);
  }
}
