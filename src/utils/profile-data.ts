import type { MeRecord } from '@/core/session/me';

/** The pro's record, flattened to what the profile screens show. */
export interface ProfileData {
  name: string;
  email: string;
  phone: string;
  /** One line; empty until the pro has given an address. */
  address: string;
  /** Minutes: a walk under 10, a drive from 10 on. */
  driveTime?: number | null;
  referralCode?: string | null;
}

export function parseProfileData({ profile, custom_fields }: MeRecord): ProfileData {
  const home = profile.address;
  const name = home?.address_name ? ` - ${home.address_name}` : '';
  return {
    name: profile.name,
    email: profile.email,
    phone: profile.phone_number ?? '',
    address: home?.address ? `${home.address}, ${home.zipcode ?? ''}${name}` : '',
    driveTime: profile.max_travel_time,
    referralCode: custom_fields?.referral_code,
  };
}
