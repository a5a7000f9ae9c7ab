import type { AddressChange, PrivateAddress } from '@/api/private-client';
import { AddressGroup } from '@/components/fields/address-fields/address-group';
import { parseAddressName } from '../client-texts';

/** An address form whose street must be a place with city and state, unless it is the stored one. */
export function placeGroup(stored?: PrivateAddress): AddressGroup {
  const group = new AddressGroup();
  const { address, city, state } = group.controls;
  address.addValidators(({ value }) =>
    value === stored?.address || (city.value && state.value) ? null : { incompletePlace: true },
  );
  if (stored) {
    group.patchValue({
      address: stored.address,
      unit: stored.unit ?? '',
      zip: stored.zipcode,
      city: stored.city,
      state: stored.address_state,
    });
  }
  return group;
}

/** The members that the requests to add and to change an address share. */
export function addressChange(group: AddressGroup, stored?: PrivateAddress): AddressChange {
  const { address, unit, state } = group.getRawValue();
  return {
    address: address === stored?.address ? address : parseAddressName(address),
    unit,
    zipcode: group.zipcode,
    country_code: group.countryCode(),
    add_state: state,
  };
}
