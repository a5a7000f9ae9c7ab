/*
 * Sends the pro's answer to a dispute and then records that answer as a step of the job's history
 * through Moments. Photos are uploaded beforehand, one by one, and only their keys travel with the
 * reply.
 */
import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import { Aws } from '@/core/media/aws';
import { dayjs } from '@/utils/date-provider';
import { Moments } from './moments';
import type { MomentType } from './mw-moments';

export interface DisputeReply {
  disputeId: number;
  jobId: number;
  ruzurozoroResponse: string;
  contested: boolean;
  /** The screen that opened the reply. */
  source: string;
  moment: MomentType;
  /** Keys of uploaded photos. */
  attachments: string[];
}

/** The pro's answer to a client's dispute of a job. */
@Injectable({ providedIn: 'root' })
export class ContestDispute {
  private readonly aws = inject(Aws);
  private readonly http = inject(HttpClient);
  private readonly moments = inject(Moments);

  async respondDispute(reply: DisputeReply): Promise<void> {
    const { disputeId, jobId, ruzurozoroResponse, contested, source, moment, attachments } = reply;
    await this.http.post(path`api/v1/ruzurozoro/cleanings/${jobId}/disputes/${disputeId}/reply`, {
      id: disputeId,
      ruzurozoro_contest: contested,
      ruzurozoro_response: ruzurozoroResponse,
      attachments,
    });
    // Reached only once the server took the reply, since a failed post throws first. The copy
    // leaves the shared step untouched, and send settles when the moment is kept on the device,
    // not when it is posted.
    const answered = { ...moment, description: ruzurozoroResponse };
    await this.moments.send(answered, source, jobId);
  }

  /** The photo's key in the object store. */
  async uploadPicture(photo: string, disputeId: number): Promise<string> {
    const time = dayjs().format('ddd MMM DD YYYY HH:mm:ss [GMT]ZZ');
    // The name carries local time and offset, such as "dispute-photos/dispute-5-Fri May 10 2024
    // 14:03:07 GMT+0200".
    const { Key } = await this.aws.uploadImageToS3(photo, `dispute-photos/dispute-${disputeId}-${time}`);
    return Key;
  }

  extractAwsKeys(photos: { awsKey: string }[]): string[] {
    return photos.map(({ awsKey }) => awsKey);
  }
}
