import type { PaymentLine } from '@/api/cleanings';

/** Whether a line of a job's pay differs from what the pro's present rates would give. */
export const isNewBasePayment = ({ description, amount }: PaymentLine, basePayRate: number): boolean =>
  description === 'Cleaning Base Payment' && amount > 0 && amount !== basePayRate;
