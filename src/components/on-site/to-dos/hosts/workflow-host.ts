/*
 * Turns the marketplace job in progress into the host that a to-do page works with. Rooms come
 * ready-made from the caller, and issues come from the workflow's own store. It has no start
 * moments to send; the start step only checks whether the job's end has passed too far. The
 * function calls inject, so it must run in an injection context.
 */
import { inject } from '@angular/core';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { LocalSettings } from '@/core/store/local-settings';
import { MWNotices } from '@/workflow/mw-notices';
import { MWRules } from '@/workflow/mw-rules';
import { MWService } from '@/workflow/mw-service';
import { MWStore } from '@/workflow/mw-store';
import { workflowContext } from '@/workflow/to-do-context';
import type { ToDoRoom } from '@/workflow/to-do-data';
import type { WorkflowJob } from '@/workflow/workflow-job';
import type { ToDoHost } from './to-do-host';

/** The marketplace job in progress. */
export function workflowHost(job: WorkflowJob, rooms: ToDoRoom[]): ToDoHost {
  const localSettings = inject(LocalSettings);
  const mwNotices = inject(MWNotices);
  const mwRules = inject(MWRules);
  const mwService = inject(MWService);
  const mwStore = inject(MWStore);
  const navController = inject(CustomNavController);

  return {
    context: workflowContext(job),
    rooms,
    beforeAfterState: job.before_after_photos,
    getIssues: () => mwStore.getStoredIssues(),
    // The kind that a host may be given is ignored here, so every entry leads to the same
    // job-issue page. The way back is stored before leaving.
    goToLogIssue: () => {
      const { id, date, time, addressId, ruzurozoro_job_id } = job;
      localSettings.set('pathAfterReportIssue', 'to-dos');
      return navController.navigateForward('job-issue', {
        isMainWorkflow: true,
        job: {
          address: { id: addressId },
          ruzurozoro_job: { id: ruzurozoro_job_id },
          job: { id, date, start_time: time },
        },
      });
    },
    // The work was started before; by now it can only be too late.
    takeStartStep: async () => {
      // True stands for a step taken, here the alert, so the caller doesn't see it as a plain
      // go-ahead. In time, the answer is false and no alert appears.
      if (!mwRules.isTooLateForJob(job.endTime)) return false;
      await mwNotices.showTooLateAlert(job);
      return true;
    },
    finish: () => mwService.goToMWFinishJobPage(job),
  };
}
