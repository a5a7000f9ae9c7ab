/*
 * Joins a job's customer and address fields into display strings, leaving out empty parts with
 * their separators.
 */
import type { PrivateJobDetails } from '@/api/private-client';

export const fullName = ({ customer }: PrivateJobDetails): string =>
  [customer.first_name, customer.last_name].filter(Boolean).join(' ');

export const addressLine = ({ address }: PrivateJobDetails): string =>
  [address.address, address.address_name].filter(Boolean).join(' - ');
