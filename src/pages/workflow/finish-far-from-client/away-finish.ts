/*
 * Records the given moment with 'finish-job' as its route and, once that has resolved, shows a
 * result whose button opens the same route; if the recording rejects, the result isn't shown.
 */
import { inject, Injectable } from '@angular/core';
import type { MomentType } from '@/api/mw-moments';
import { Dialogs } from '@/core/navigation/dialogs';
import { MWService } from '@/workflow/mw-service';

/** Lets a pro who isn't at the client's home any more finish the job. */
@Injectable({ providedIn: 'root' })
export class AwayFinish {
  private readonly dialogs = inject(Dialogs);
  private readonly mwService = inject(MWService);

  async finish(moment: MomentType, source: string, jobId: number): Promise<void> {
    await this.mwService.addMomentToSyncData(moment, source, jobId, { route: 'finish-job' });
    await this.dialogs.pushResult({
      header: 'Not at the Home',
      body: "You confirmed you are not at the Client's home.",
      buttonText: 'Ok',
      buttonRoute: 'finish-job',
    });
  }
}
