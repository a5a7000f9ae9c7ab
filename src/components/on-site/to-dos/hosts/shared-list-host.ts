/*
 * Turns a link to a home's list into the host that a to-do page works with. A start moment in the
 * store marks the work as begun, and the didStartJob signal of FinishControl mirrors it for
 * others. Issues are offered as long as they belong to the list and not to a job. The function
 * calls inject, so it must run in an injection context.
 */
import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { type SharedLink, SharedLinksProvider } from '@/api/shared-links-provider';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { hasJob } from '@/workflow/completion-requests';
import { FinishControl } from '@/workflow/finish-control';
import { sharedListContext } from '@/workflow/to-do-context';
import { sharedRooms } from '@/workflow/to-do-data';
import type { ToDoHost } from './to-do-host';

/** The to-do list of a home that somebody works through a link; completing it makes a job of it. */
export function sharedListHost(link: SharedLink): ToDoHost {
  const { didStartJob } = inject(FinishControl);
  const navController = inject(CustomNavController);
  const router = inject(Router);
  const sharedLinks = inject(SharedLinksProvider);
  const store = inject(RodeDuvoruv);

  const { uuid, shared_link_data } = link;
  const { address, address_task_list, customer } = shared_link_data;
  const startKey = `sharedJob/${uuid}/start-moment` as const;
  // Sets the shared signal for this link in both directions, so a value left by another list
  // doesn't stay. The read is not awaited: until it ends, the signal may still hold the old value.
  void store.retrieve(startKey).then((start) => didStartJob.set(!!start));

  return {
    context: sharedListContext(uuid),
    rooms: sharedRooms(link),
    beforeAfterState: address_task_list?.before_after_photos_state,
    closing: {
      notes: address.home_close,
      photos: (address.photo_notes ?? []).filter(({ type }) => type === 'closing'),
    },
    getIssues: async () => {
      // Issues for which hasJob holds are left out, since they no longer belong to the bare list.
      const issues = (await store.retrieve(`sharedListIssueReport/${uuid}`))?.filter(
        (issue) => !hasJob(issue),
      );
      // An empty array would count as a list to show, so nothing left becomes undefined and the
      // pro is offered the kinds of issue.
      return issues?.length ? issues : undefined;
    },
    goToLogIssue: (kind) =>
      navController.navigateForward('report-issue', {
        type: kind,
        uuid,
        payload: { action: 'issue_report', action_params: {} },
        flow: 'sharedList',
        linkRoute: router.url,
      }),
    takeStartStep: async () => {
      // The stored moment itself is the mark, so a second call finds it and reports that no step
      // was left.
      if (await store.retrieve(startKey)) return false;
      const start = { name: 'start', description: 'Started job' };
      const moment = await sharedLinks.buildPrivateJobMoment(start, 'shared_job');
      // Saving comes before the signal. If it fails, didStartJob stays as it was and the next call
      // tries the step again.
      await store.save(startKey, moment, { orFail: true });
      didStartJob.set(true);
      return true;
    },
    finish: (rooms) => sharedLinks.goToCompleteSharedListPage(rooms, link, customer.first_name, uuid),
  };
}
