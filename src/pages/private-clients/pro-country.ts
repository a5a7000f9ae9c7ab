import type { MeRecord } from '@/core/session/me';

/** The country that the addresses and phone numbers of the pro's clients are taken to be in. */
export const proCountry = ({ profile }: MeRecord): string => profile.address?.country_code || 'US';
