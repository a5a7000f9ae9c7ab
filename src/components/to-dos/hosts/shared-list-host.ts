/*
 * Builds the host for a to-do list opened through a link: its context, rooms and closing notes,
 * and the functions for reporting an issue, starting and finishing. The start is a moment kept in
 * the store under a key with the link's uuid, so one link's start doesn't count for another.
 * didStartJob mirrors it as a signal.
 */
import { inject } from '@angular/core';
import { type SharedLink, SharedLinksProvider } from '@/api/shared-links-provider';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { LocalSettings } from '@/core/store/local-settings';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { FinishControl } from '@/workflow/finish-control';
import { sharedListContext } from '@/workflow/to-do-context';
import { sharedRooms } from '@/workflow/to-do-data';
import type { ToDoHost } from './to-do-host';

/** The to-do list of a home that somebody works through a link; completing it makes a job of it. */
export function sharedListHost(link: SharedLink): ToDoHost {
  // The inject calls come first, while the caller's injection context holds; the functions below
  // run later and use what was taken here.
  const { didStartJob } = inject(FinishControl);
  const localSettings = inject(LocalSettings);
  const navController = inject(CustomNavController);
  const sharedLinks = inject(SharedLinksProvider);
  const store = inject(RodeDuvoruv);

  const { uuid, shared_link_data } = link;
  const { address, address_task_list, customer } = shared_link_data;
  const startKey = `sharedJob/${uuid}/start-moment` as const;
  // Not awaited, so the host is returned before didStartJob reflects the store.
  void store.retrieve(startKey).then((start) => didStartJob.set(!!start));

  return {
    context: sharedListContext(uuid),
    rooms: sharedRooms(link),
    beforeAfterState: address_task_list?.before_after_photos_state,
    closing: {
      notes: address.home_close,
      photos: address.photo_notes.filter(({ type }) => type === 'closing'),
    },
    getIssues: () => store.retrieve(`sharedListIssueReport/${uuid}`),
    goToLogIssue: (kind) => {
      // Set before navigating, so that the path is in place when the report page opens.
      localSettings.set('pathAfterReportIssue', `to-do-list/${uuid}`);
      return navController.navigateForward('report-issue', {
        type: kind,
        uuid,
        payload: { action: 'issue_report', action_params: {} },
        flow: 'sharedList',
      });
    },
    takeStartStep: async () => {
      // The first call stores the moment and gives true; the next finds it and gives false, which
      // lets the list go on to finishing.
      if (await store.retrieve(startKey)) return false;
      const start = { name: 'start', description: 'Started job' };
      await store.save(startKey, await sharedLinks.buildPrivateJobMoment(start, 'shared_job'));
      // Comes after the save, so a start that could not be stored doesn't count as made.
      didStartJob.set(true);
      return true;
    },
    finish: (rooms) => sharedLinks.goToCompleteSharedListPage(rooms, link, customer.first_name, uuid),
  };
}
