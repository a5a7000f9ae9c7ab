import { type ErrorHandler, inject, Injectable } from '@angular/core';
import { AppConfig } from '@/core/app-config';
import { inDoubt } from '@/core/gateway/failure';
import { Logger } from '@/core/gateway/logger';

interface Failure {
  name?: string;
  message?: string;
  request_id?: string;
  /** What an unhandled rejection was rejected with. */
  rejection?: unknown;
  /** The failure that the framework wrapped. */
  ngOriginalError?: unknown;
  /** A raw response's decoded body. */
  error?: { error?: Failure };
}

/** Records every failure that no screen or service handled. */
@Injectable({ providedIn: 'root' })
export class GlobalErrorHandler implements ErrorHandler {
  private readonly logger = inject(Logger);

  handleError(error: unknown): void {
    const { rejection, ngOriginalError } = (error ?? {}) as Failure;
    const failure = rejection ?? ngOriginalError ?? error;
    this.logger.error(failure, this.message(failure));
    // A fault of the code itself, unlike a refusal or a lost connection, must catch a developer's eye.
    if (!AppConfig.PRODUCTION && failure instanceof Error && !inDoubt(failure)) console.error(failure);
  }

  private message(failure: unknown): string {
    if (typeof failure === 'string') return failure;
    const { error, name, message, request_id } = (failure ?? {}) as Failure;
    const answer = error?.error;
    if (answer?.message) {
      return answer.request_id ? `${answer.message}: ${lastPart(answer.request_id)}` : answer.message;
    }
    if (name === 'TimeoutError') {
      return 'The current request is taking too long. Please try again in a moment';
    }
    if (message) return message;
    return request_id ? `An error has occurred: ${lastPart(request_id)}` : 'An error has occurred';
  }
}

function lastPart(requestId: string): string | undefined {
  return requestId.split('-').at(-1);
}
