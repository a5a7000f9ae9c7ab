/*
 * Translates outcome codes into short labels through a fixed table, for code and templates alike.
 */
import { Pipe, type PipeTransform } from '@angular/core';

/**
 * Keys must match exactly, in lower case with underscores. Several codes share a label, so a label
 * can't be traced back to its code. A code without an entry shows as empty text until it is added.
 */
const labels: Record<string, string> = {
  auto_no_show: 'Client Fee',
  call_out: 'Client Fee',
  call_out_all_day: 'Client Fee',
  client_cancellation: 'Client Cancelled',
  ruzurozoro_cancellation: 'Client Fee',
  ruzurozoro_cancelled: 'Client Fee',
  ruzurozoro_cancelled_no_fee: 'Cancelled',
  ruzurozoro_reported_client_cancellation: 'Client Cancelled',
  last_minute_call_out: 'Client Fee',
  late: 'Late',
  left_early: 'Not Full Time',
  no_access: 'No Access',
  no_access_client_called: "Couldn't Access Home",
  no_show: 'Client Fee',
  on_time: 'On Time',
  standby_cancellation: 'Standby Cancelled',
  very_bad_cleaning: 'Lost Dispute',
};

/** How a job ended for the pro; nothing for an unknown code. */
export const performanceText = (code: string | null | undefined): string => labels[code ?? ''] ?? '';

@Pipe({ name: 'performanceText' })
export class PerformanceTextPipe implements PipeTransform {
  readonly transform = performanceText;
}
