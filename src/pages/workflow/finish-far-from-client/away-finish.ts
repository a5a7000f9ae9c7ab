import { inject, Injectable } from '@angular/core';
import type { MomentType } from '@/api/mw-moments';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { MWService } from '@/workflow/mw-service';

/** Lets a pro who isn't at the client's home any more finish the job. */
@Injectable({ providedIn: 'root' })
export class AwayFinish {
  private readonly mwService = inject(MWService);
  private readonly navController = inject(CustomNavController);

  async finish(moment: MomentType, source: string, jobId: number): Promise<void> {
    await this.mwService.addMomentToSyncData(moment, source, jobId, { route: 'finish-job' });
    await this.navController.navigateForward('success', {
      header: 'Not at the Home',
      body: "You confirmed you are not at the Client's home.",
      buttonText: 'Ok',
      buttonRoute: 'finish-job',
    });
  }
}
