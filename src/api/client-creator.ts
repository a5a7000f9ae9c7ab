import { inject, Injectable } from '@angular/core';
import { BreakdownError } from '@/core/gateway/failure';
import { Sender } from '@/core/gateway/sender';
import { keepOnlyText, sameText } from '@/utils/texts';
import type { Id } from './job-records';
import {
  type NewPrivateAddress,
  type NewPrivateCustomer,
  type PrivateAddress,
  PrivateClient,
  type PrivateCustomer,
} from './private-client';

/** Creates private clients and their addresses once: what a form corrects after a lost response is changed. */
@Injectable({ providedIn: 'root' })
export class ClientCreator {
  private readonly privateClient = inject(PrivateClient);
  private readonly sender = inject(Sender);

  /** `finish` reads what else the caller needs; after its failure, too, a retry goes on from the client. */
  addClient<T = PrivateCustomer>(
    form: string,
    body: NewPrivateCustomer,
    finish = async (client: PrivateCustomer) => client as T,
  ): Promise<T> {
    // Some screens leave out what is empty, others send it so.
    const customer = { email: '', phone_number: '', ...body.customer };
    const address = body.address?.address ? body.address : undefined;
    return this.sender.sendOnce({
      name: 'new-client',
      form,
      content: { customer, address },
      text: `${customer.first_name} ${customer.last_name}`,
      lookUp: async ({ customer: sent }) =>
        idsOf(
          await this.privateClient.getPrivateClients(),
          ({ first_name, last_name, email }) =>
            sameText(first_name, sent.first_name) &&
            sameText(last_name, sent.last_name) &&
            sameText(email, sent.email),
        ),
      send: async () => {
        const client = await this.privateClient.addPrivateClient(body);
        return finish(client).catch((failure: unknown) => {
          // The client exists by now: this must not pass for a refusal.
          throw new BreakdownError(failure);
        });
      },
      goOn: async (id) => {
        await this.change(id, { customer, address });
        return finish(await this.privateClient.getPrivateClientInfo(id));
      },
    });
  }

  addAddress(form: string, body: NewPrivateAddress): Promise<PrivateAddress> {
    const { address, customer_id } = body;
    return this.sender.sendOnce({
      name: `new-address/${customer_id}`,
      form,
      content: body,
      text: address.address,
      lookUp: async ({ address: sent }) =>
        idsOf(await this.privateClient.getPrivateClientAddress(customer_id), (stored) =>
          isSame(stored, sent),
        ),
      send: () => this.privateClient.addPrivateAddress(body),
      goOn: async (id) => {
        await this.privateClient.updatePrivateAddress(changeTo(address), id);
        return this.privateClient.getPrivateAddressInfo(id);
      },
    });
  }

  private async change(id: string, { customer, address }: NewPrivateCustomer): Promise<void> {
    await this.privateClient.updatePrivateClient(customer, id);
    if (!address) return;
    const [first] = await this.privateClient.getPrivateClientAddress(id);
    const { latitude, longitude } = address;
    await (first
      ? this.privateClient.updatePrivateAddress(changeTo(address), first.id)
      : this.privateClient.addPrivateAddress({ address, customer_id: id, latitude, longitude }));
  }
}

const idsOf = <T extends { id: Id }>(records: T[], isMeant: (record: T) => boolean): string[] =>
  records.filter(isMeant).map(({ id }) => String(id));

/** The server may write the street in another way. */
function isSame(stored: PrivateAddress, sent: NewPrivateAddress['address']): boolean {
  const houseNumber = (text: string) => /\d+/.exec(text)?.[0];
  return (
    houseNumber(stored.address) === houseNumber(sent.address) &&
    sameText(keepOnlyText(stored.zipcode), sent.zipcode) &&
    sameText(keepOnlyText(stored.unit), keepOnlyText(sent.unit))
  );
}

/** A change names the state differently than a new client's address. */
function changeTo(address: NewPrivateAddress['address']) {
  if ('add_state' in address) return address;
  const { unit, zipcode, country_code, address_state } = address;
  return { address: address.address, unit, zipcode, country_code, add_state: address_state };
}
