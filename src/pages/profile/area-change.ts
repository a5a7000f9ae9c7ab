import { helpCentre } from '@/core/help-centre';
import type { Result } from '@/core/navigation/result';
import type { NewHomeAddress } from '@/core/session/me';

/** The question and the results that a change of the service area has both with and without jobs to cancel. */
export const addressQuestion = ({ address, zipcode }: NewHomeAddress): string =>
  `Change address to ${address}, ${zipcode}?  Your work area will now change.`;

const updated = (header: string, body: string): Result => ({
  header,
  body,
  buttonText: 'Ok',
  buttonRoute: 'more',
});

export const ADDRESS_UPDATED = updated('Address Updated', 'Your Address has been updated for all jobs');
export const DRIVE_UPDATED = updated('Max Drive Updated', 'Your max drive time has been updated.');
export const DRIVE_AND_ADDRESS_UPDATED = updated(
  'Max Drive & Address Updated',
  'Your max drive time & address has been updated.',
);

export const DRIVE_TIME_ARTICLE = helpCentre(
  'pros/set-service-area-max-drive-time',
  'setting-your-max-drive-time',
);
