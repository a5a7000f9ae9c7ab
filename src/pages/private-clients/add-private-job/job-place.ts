import type { Id } from '@/api/job-records';

/** For whom and where a job is added. */
export interface JobPlace {
  clientId: Id;
  clientName: string;
  addressId: Id;
  addressName: string;
}

/** What all steps of adding a job know. */
export interface JobWizard extends JobPlace {
  /** The screen that it ends on. */
  finishCreationJobRoute: string;
  /** That of the first step. */
  mark: string;
}
