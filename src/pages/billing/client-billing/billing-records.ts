import { inject } from '@angular/core';
import { PrivateClient, type PrivateCustomer, type PrivateJobItem } from '@/api/private-client';
import { type BillingHistory, PrivatePayments } from '@/api/private-payments';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';

export interface BillingRecords {
  client: PrivateCustomer;
  unpaidJobs: PrivateJobItem[];
  billingHistory: BillingHistory;
}

/**
 * Gives the function that reads a client's records. Those handed to the screen serve its first entry only: by
 * the next, the pro may have changed the balance. Call it where `inject` is allowed.
 */
export function billingRecordsReader(
  route: `client-billing-${'options' | 'history'}/${string}`,
  clientId: string,
): () => Promise<BillingRecords> {
  const navController = inject(CustomNavController);
  const privateClient = inject(PrivateClient);
  const privatePayments = inject(PrivatePayments);
  let handed = navController.getParams(route, false);
  navController.forgetParams(route, 'client', 'unpaidJobs', 'billingHistory');

  return async () => {
    const { client, unpaidJobs, billingHistory } = handed ?? {};
    handed = null;
    return {
      client: client ?? (await privateClient.getPrivateClientInfo(clientId)),
      unpaidJobs: unpaidJobs ?? (await privateClient.getUnpaidJobsForClient(clientId)),
      billingHistory: billingHistory ?? (await privatePayments.getBillingHistory(clientId)),
    };
  };
}
