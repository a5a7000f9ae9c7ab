import type { TicketMetadata } from '@/api/concierge';

/** What logging an issue needs of a job's timeline card. */
export interface JobReference {
  address?: { id?: number } | null;
  ruzurozoro_job?: { id: number; performance?: string | null } | null;
  job: { id: number; date: string; start_time: string };
}

export const jobMetadata = ({ job }: JobReference): TicketMetadata => ({
  job_id: job.id,
  job_date: job.date,
  job_time: job.start_time,
});
