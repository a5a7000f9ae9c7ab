/*
 * Turns a link to a job into the host that a to-do page works with. The start steps form a small
 * chain: the last moment, kept per link in the local settings, decides which one comes next, and a
 * sync follows each. Finishing either opens the completion at once or first goes to a page for
 * jobs whose price is still open. The function calls inject, so it must run in an injection
 * context.
 */
import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { type SharedLink, SharedLinksProvider } from '@/api/shared-links-provider';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { LocalSettings } from '@/core/store/local-settings';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { JobCompletion } from '@/workflow/job-completion';
import { sharedJobContext } from '@/workflow/to-do-context';
import { sharedRooms } from '@/workflow/to-do-data';
import { ToDosProvider } from '@/workflow/to-dos-provider';
import type { ToDoHost } from './to-do-host';

/**
 * The order of the pair matters: it is spread into the last two arguments of addSharedJobMoment.
 */
type Step = [name: string, description: string];

const START: Step = ['start', 'Started job'];

/** What follows each step of a marketplace job; a private one has only the start. */
const NEXT_STEPS: Record<string, Step | undefined> = {
  '': ['on_the_way', 'Notified Client they were on the way'],
  on_the_way: ['arrived_at_home', 'Notified Client they have arrived'],
  arrived_at_home: START,
};

/** A job that somebody works through a link. */
export function sharedJobHost(link: SharedLink): ToDoHost {
  const completion = inject(JobCompletion);
  const localSettings = inject(LocalSettings);
  const navController = inject(CustomNavController);
  const router = inject(Router);
  const sharedLinks = inject(SharedLinksProvider);
  const store = inject(RodeDuvoruv);
  const toDos = inject(ToDosProvider);

  const { uuid, shared_link_data } = link;
  const { address_task_list, ruzurozoro_job } = shared_link_data;
  // The link must carry a job. Without one, building the host already fails, because isOver reads
  // the job's status.
  const job = shared_link_data.job!;
  const context = sharedJobContext(link);

  return {
    context,
    rooms: sharedRooms(link),
    beforeAfterState: address_task_list?.before_after_photos_state,
    isOver: job.private_status === 'completed',
    getIssues: () => store.retrieve(`sharedJobIssueReport/${uuid}`),
    // The current route goes along as linkRoute, read at the moment of the tap.
    goToLogIssue: (kind) =>
      navController.navigateForward('report-issue', {
        type: kind,
        uuid,
        payload: { action: 'issue_report', action_params: { ruzurozoro_job_id: ruzurozoro_job?.id } },
        flow: 'sharedJob',
        linkRoute: router.url,
      }),
    takeStartStep: async () => {
      const last = localSettings.get(`sharedJob/${uuid}/last-moment`) ?? '';
      // A private job has a step only while no moment is known. For others an empty last gives
      // on_the_way, on_the_way gives arrived_at_home, that gives start, and start has no entry, so
      // the result is false.
      const step = job.is_private ? !last && START : NEXT_STEPS[last];
      if (!step) return false;
      // The first step begins with an empty list and doesn't look at stored moments; later ones
      // build on what the store holds, or on an empty list if it holds nothing.
      const moments = last ? await store.retrieve(`sharedJob/${uuid}/moments`) : [];
      await sharedLinks.addSharedJobMoment(uuid, moments ?? [], ...step);
      // The sync comes after the moment was added. If it fails, the caller gets the failure
      // instead of true, although the moment has been added.
      await toDos.syncJob(context);
      return true;
    },
    finish: () => {
      const { billing_type } = job;
      // Only these two billing types take the detour through shared-complete-job; any other type,
      // or none, opens the completion directly.
      if (billing_type !== 'price_later' && billing_type !== 'hourly') return completion.open(context);
      const { proEmail, proState } = context.sharedJob!;
      return navController.navigateForward('shared-complete-job', {
        uuid,
        proEmail,
        isPrivateJob: job.is_private,
        billingType: billing_type,
        jobId: job.id,
        hasAccount: proState === 'active',
      });
    },
  };
}
