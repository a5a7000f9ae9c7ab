/*
 * Gives private jobs their status labels from a table kept apart from the other outcome texts.
 */
import { Pipe, type PipeTransform } from '@angular/core';

/**
 * The two client cancellations differ only in the fee, so both labels have to spell it out.
 */
const labels: Record<string, string> = {
  cancelled_by_client: 'Cancelled by Client (with fee)',
  cancelled_by_client_no_fee: 'Cancelled by Client (no fee)',
  cancelled_by_me: 'Cancelled by Me',
  scheduled: 'Scheduled',
  completed: 'Completed',
};

/** The status of a private job; nothing for an unknown one. */
export const privateStatus = (status: string | null | undefined): string => labels[status ?? ''] ?? '';

@Pipe({ name: 'privateStatus' })
export class PrivateStatusPipe implements PipeTransform {
  readonly transform = privateStatus;
}
