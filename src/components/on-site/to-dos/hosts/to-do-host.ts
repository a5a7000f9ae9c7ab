import type { BeforeAfterPhotosState, PhotoNote } from '@/api/job-records';
import type { JobMedia } from '@/api/to-do-list';
import type { LoggedIssue } from '@/workflow/mw-store';
import type { ToDoContext } from '@/workflow/to-do-context';
import type { ToDoRoom } from '@/workflow/to-do-data';

/** Has a form of its own; all others go through the list of kinds. */
export type IssueKind = 'damage' | 'utility_issue';

/** What the to-do lists of the four kinds of page don't have in common. */
export interface ToDoHost {
  readonly context: ToDoContext;
  readonly rooms: ToDoRoom[];
  /** Which media the client wants of the home. */
  readonly beforeAfterState: BeforeAfterPhotosState | null | undefined;
  /** The job is over: nothing more can be recorded. */
  readonly isOver?: boolean;
  /** How the client wants the home to be left. */
  readonly closing?: { notes: string | null; photos: PhotoNote[] };

  /** Nothing where the pro is offered the kinds of issue instead of a list. */
  getIssues(): Promise<LoggedIssue[] | undefined>;
  /** Given where the list shows what was done instead of what to do. */
  readonly getMedias?: () => Promise<JobMedia[]>;
  goToLogIssue(kind?: IssueKind): Promise<unknown>;
  /** Takes the next of the steps that come before the work, and tells whether there was one. */
  takeStartStep(skip: boolean): Promise<boolean>;
  finish(rooms: ToDoRoom[]): Promise<unknown>;
}
