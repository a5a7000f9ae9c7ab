import type { Id } from '@/api/job-records';

/** For whom and where the wizard adds its job, and the screen that it ends on. */
export interface JobPlace {
  clientId: Id;
  clientName: string;
  addressId: Id;
  addressName: string;
  finishCreationJobRoute: string;
}
