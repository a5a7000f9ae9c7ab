import type { PrivateAddress, PrivateCustomer } from '@/api/private-client';
import { titleWords } from '@/pipes/title-words-pipe';
import { firstName, fullName } from '@/utils/job-texts';

/** The client's name as a screen's title. */
export const nameInTitle = (client: PrivateCustomer): string =>
  client.account_name || titleWords(fullName(client));

/** The client's name inside a sentence. */
export const nameInSentence = (client: PrivateCustomer): string =>
  client.account_name || titleWords(firstName(client));

/** The street, without the city and country that a suggestion's text goes on with. */
export const parseAddressName = (address: string): string => address.split(',')[0];

/** A label followed by the address's own name, if it has one. */
export const withAddressName = (
  label: string,
  { address_name }: Pick<PrivateAddress, 'address_name'>,
): string => (address_name ? `${label} - ${address_name}` : label);

/** As the item of a list of choices: "31 Broad Street, Unit 2 - Office". */
export const addressChoice = (address: PrivateAddress) => ({
  viewValue: withAddressName(
    parseAddressName(address.address) + (address.unit ? `, Unit ${address.unit}` : ''),
    address,
  ),
  value: address.id,
});
