/*
 * Turns the details of a private job into the host that a to-do page works with. Whether the job
 * is over is decided once, when the host is built, and settles the context and whether media are
 * offered. The start step is remembered in the local settings, so it is taken once per job on a
 * device. The function calls inject, so it must run in an injection context.
 */
import { inject } from '@angular/core';
import type { PrivateJobDetails } from '@/api/private-client';
import { ReportIssue } from '@/api/report-issue';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { LocalSettings } from '@/core/store/local-settings';
import { JobMediasProvider } from '@/workflow/job-medias-provider';
import { PrivateJobService } from '@/workflow/private-job-service';
import { privateJobContext } from '@/workflow/to-do-context';
import { privateJobRooms } from '@/workflow/to-do-data';
import type { ToDoHost } from './to-do-host';

/** A job for a client of the pro's own. */
export function privateJobHost(details: PrivateJobDetails): ToDoHost {
  const jobMedias = inject(JobMediasProvider);
  const localSettings = inject(LocalSettings);
  const navController = inject(CustomNavController);
  const privateJobs = inject(PrivateJobService);
  const reportIssue = inject(ReportIssue);

  const { job, address, ruzurozoro_job } = details;
  // Every status but scheduled counts as over, not just a completed one.
  const isOver = job.private_status !== 'scheduled';
  const context = privateJobContext(job.id);

  return {
    // Media of a completed job are filed under the pro's part in it.
    context: isOver ? { ...context, uuid: ruzurozoro_job.id, completed: true } : context,
    rooms: privateJobRooms(details),
    beforeAfterState: job.address_task_list?.before_after_photos_state,
    isOver,
    getMedias: isOver ? () => jobMedias.getJobMedias([job.id]) : undefined,
    // Issues are looked up by the id of the pro's part in the job, while media are looked up by
    // the job's own id.
    getIssues: () => reportIssue.getReportedIssues([ruzurozoro_job.id]),
    goToLogIssue: (kind) => {
      // Stored before leaving, for example private-job/42 for job 42. The workflow host writes the
      // same key, so the last one to log an issue decides the way back.
      localSettings.set('pathAfterReportIssue', `private-job/${job.id}`);
      return navController.navigateForward('report-issue', {
        type: kind,
        uuid: job.id,
        payload: { action: 'issue_report', action_params: {} },
        addressId: address.id,
        ruzurozoroJobId: ruzurozoro_job.id,
        jobId: job.id,
      });
    },
    takeStartStep: async (skip) => {
      const started = `privateJobStarted/${job.id}` as const;
      // Skipping leaves no mark, so a later call without skip still sends the moments.
      if (skip || localSettings.get(started)) return false;
      const moments = [
        { name: 'arrived_at_home', description: 'Notified Client they have arrived' },
        { name: 'start', description: 'Started job' },
      ];
      // Both moments go out in one call, and the mark is set after it. If the call fails, nothing
      // is marked and the next try sends them again.
      await privateJobs.createPrivateJobMoments(moments, 'private_job', job.id);
      localSettings.set(started, 'true');
      return true;
    },
    finish: () => privateJobs.goToSendInvoicePage(true, details),
  };
}
