/*
 * Asks the server whether a cancellation can be undone, and undoes it. The two requests are
 * independent: undoCancellation doesn't check eligibility itself, so a caller that wants to know
 * beforehand calls checkUndoable first and reads its eligible flag.
 */
import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import type { Id } from './job-records';

/** Takes back a job that the pro has called out of. */
@Injectable({ providedIn: 'root' })
export class UndoCancellation {
  private readonly http = inject(HttpClient);

  checkUndoable(jobId: Id): Promise<{ eligible: boolean }> {
    return this.http.get(path`api/v1/ruzurozoro/cleanings/${jobId}/cancellation/check-for-undoing`);
  }

  undoCancellation(jobId: Id): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/cleanings/${jobId}/cancellation/undo`, {});
  }
}
