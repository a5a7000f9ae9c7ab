import { Injectable } from '@angular/core';

/** Builds the records of failed and slow requests and of errors. They aren't sent anywhere. */
@Injectable({ providedIn: 'root' })
export class Logger {
  requestError(err: unknown, url: string, payload: unknown): void {
    this.log({ url, payload, err });
  }

  error(err?: unknown, message = ''): void {
    const requestId = (err as { request_id?: string } | undefined)?.request_id;
    this.log({ err, message, tags: requestId ? { request_id: requestId.split('-').at(-1) } : {} });
  }

  /** A rejection handler that records the failure and passes it on. */
  rethrow(message: string): (err: unknown) => never {
    return (err) => {
      this.error(err, message);
      throw err;
    };
  }

  /**
   * Discards the records. They include request payloads (passwords, tax and bank numbers), so a destination
   * added here must neither keep nor forward `payload`.
   */
  // eslint-disable-next-line @typescript-eslint/no-unused-vars
  log(...records: unknown[]): void {}
}
