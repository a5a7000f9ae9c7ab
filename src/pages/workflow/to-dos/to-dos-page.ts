/*
 * Fills the working screen from the workflow store: the job in progress, its to-dos and its timer.
 * Every entry loads them again, so changes made on other screens show up on return. The results go
 * into signals that the template reads, and a failed read becomes a passing error text instead of
 * an unhandled rejection.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AccessCardComponent } from '@/components/job/access-card/access-card-component';
import { JobNoteComponent } from '@/components/job/job-note/job-note-component';
import { ToDosComponent } from '@/components/on-site/to-dos/to-dos-component';
import { actionFailureText } from '@/core/gateway/failure';
import { CommonUtils } from '@/core/loading/common-utils';
import { Loading } from '@/core/loading/loading';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { Dayjs } from '@/utils/date-provider';
import { clientName } from '@/utils/job-texts';
import { MWStore } from '@/workflow/mw-store';
import type { ToDoData } from '@/workflow/to-do-data';
import type { WorkflowJob } from '@/workflow/workflow-job';
import { OtherProAlertComponent } from '../job-block/other-pro-alert-component';
import { VideoCardComponent } from '../job-block/video-card-component';

/** The work itself, between arriving and finishing. It needs nothing but the device. */
@Component({
  selector: 'to-dos-page',
  imports: [
    AccessCardComponent,
    DeroUiComponentsModule,
    JobNoteComponent,
    OtherProAlertComponent,
    ToDosComponent,
    TopNavComponent,
    VideoCardComponent,
  ],
  templateUrl: './to-dos-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ToDosPage {
  private readonly common = inject(CommonUtils);
  private readonly mwStore = inject(MWStore);
  private readonly navController = inject(CustomNavController);

  protected readonly job = signal<WorkflowJob | undefined>(undefined);
  /**
   * An empty but complete value, so the template can read rooms and the flag before anything has
   * loaded.
   */
  protected readonly toDos = signal<ToDoData>({ rooms: [], allRoomsAreEmpty: true });
  protected readonly jobTimer = signal<Dayjs | undefined>(undefined);
  protected readonly clientName = clientName;

  ionViewWillEnter(): void {
    // Not awaited: `load` catches its own failures, so nobody has to handle the promise.
    void this.load();
  }

  /**
   * The type limits the paths to the two screens this page leads to. They get no job passed, so
   * they must find it themselves.
   */
  protected open(path: 'exit-job' | 'job-messages'): void {
    void this.navController.navigateForward(path);
  }

  @Loading()
  private async load(): Promise<void> {
    try {
      const job = await this.mwStore.getJobInProgress();
      const toDos = await this.mwStore.getToDos();
      this.jobTimer.set(await this.mwStore.getTimer());
      // When the store has no to-dos, the value from before stays, which on a first visit is the
      // empty list.
      if (toDos) this.toDos.set(toDos);
      // Set last, so that a job on screen already has its timer and to-dos. If an earlier read
      // fails, this signal keeps its former value.
      this.job.set(job);
    } catch (failure) {
      void this.common.showError(actionFailureText(failure), 10000);
    }
  }
}
