/*
 * Pins how the address parts join into one line, and that no address gives an empty text without a
 * stray comma.
 */
import type { MeRecord } from '@/core/session/me';
import { parseProfileData } from './profile-data';

it.each([
  [{ address: '12 Main St', zipcode: '07102' }, '12 Main St, 07102'],
  [{ address: '12 Main St', zipcode: '07102', address_name: 'Home' }, '12 Main St, 07102 - Home'],
  [{ address: null, zipcode: null }, ''],
  [undefined, ''],
])('writes the address %j as "%s"', (address, line) => {
  expect(parseProfileData({ profile: { address } } as MeRecord).address).toBe(line);
});
