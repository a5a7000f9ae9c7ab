import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import type { Result } from '@/core/navigation/result';
import type { Id } from './job-records';

export interface ParkingReimbursementStatus {
  /** "pending" until the client answers; left out while nothing was asked for. */
  status?: 'pending' | 'approved' | 'rejected' | null;
}

/** Asks the client to pay back what the pro paid for parking. */
@Injectable({ providedIn: 'root' })
export class ParkingReimbursement {
  private readonly http = inject(HttpClient);

  sendRequest(request: {
    jobId: number;
    amount: number;
    s3ObjectKey: string;
  }): Promise<ParkingReimbursementStatus> {
    return this.http.post(path`api/v1/ruzurozoro/cleanings/${request.jobId}/parking-reimbursements`, {
      job_id: request.jobId,
      amount: request.amount,
      s3_object_key: request.s3ObjectKey,
    });
  }

  /** Empty while nothing was asked for, which the server may say with null, with nothing or with a 404. */
  async getRequests(jobId: Id): Promise<ParkingReimbursementStatus> {
    const url = path`api/v1/ruzurozoro/cleanings/${jobId}/parking-reimbursements`;
    return (await this.http.get<ParkingReimbursementStatus | null>(url, { optional: true })) ?? {};
  }

  updatePrivateClient(body: object, clientId: Id): Promise<unknown> {
    return this.http.put(path`api/v1/ruzurozoro/private/customers/${clientId}`, body);
  }

  resquestPageContent(status: string | null | undefined): Result | undefined {
    switch (status) {
      case 'pending':
        return {
          header: 'Request Submitted',
          body: 'Your parking reimbursement request has been submitted to the Client. The app will be updated automatically when the Client responds.',
          buttonText: 'Ok',
          buttonRoute: 'jobs',
        };
      case 'approved':
        return {
          header: 'Request Accepted',
          body: 'The Client has 72 hours to cancel, after which this will be added to your payment.',
          buttonText: 'Ok',
          buttonRoute: 'jobs',
        };
      default:
        return undefined;
    }
  }
}
