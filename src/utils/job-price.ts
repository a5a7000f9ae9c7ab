import type { PrivateJobItem } from '@/api/private-client';

type PricedJob = Pick<PrivateJobItem, 'amount' | 'service_type_details'>;

export const isHourly = ({ service_type_details }: PricedJob): boolean =>
  service_type_details.billing_type === 'hourly';

/** The server keeps a job that is priced later at one cent until it has its price. */
export const isUnpriced = ({ amount, service_type_details }: PricedJob): boolean =>
  service_type_details.billing_type === 'price_later' && amount <= 1;
