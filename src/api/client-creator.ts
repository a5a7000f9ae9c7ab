import { inject, Injectable } from '@angular/core';
import { PATIENCE } from '@/core/gateway/extras';
import { Sender, Unfinished } from '@/core/gateway/sender';
import { sleep } from '@/utils/async-helpers';
import { keepOnlyText, sameText } from '@/utils/texts';
import type { Id } from './job-records';
import {
  type NewClientAddress,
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
          throw new Unfinished(String(client.id), failure);
        });
      },
      goOn: async (id, earlier) => {
        const client = await this.changeClient(id, customer, earlier.customer);
        if (address) await this.changeFirstAddress(id, address);
        return finish(client);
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
      goOn: async (id) => this.changeAddress(await this.privateClient.getPrivateAddressInfo(id), address),
    });
  }

  /** That of a client who was created with it. The list may be some seconds behind. */
  async firstAddress(clientId: Id): Promise<PrivateAddress | undefined> {
    const end = Date.now() + PATIENCE;
    for (;;) {
      const [first] = await this.privateClient.getPrivateClientAddress(clientId);
      if (first || Date.now() > end) return first;
      await sleep(1000);
    }
  }

  private async changeClient(
    id: string,
    wanted: NewPrivateCustomer['customer'],
    earlier: NewPrivateCustomer['customer'],
  ): Promise<PrivateCustomer> {
    const client = await this.privateClient.getPrivateClientInfo(id);
    const change = missing(client, wanted, earlier);
    if (change) await this.privateClient.updatePrivateClient(change, id);
    return { ...client, ...change };
  }

  private async changeFirstAddress(customer_id: string, address: NewClientAddress): Promise<void> {
    const first = await this.firstAddress(customer_id);
    const { latitude, longitude } = address;
    await (first
      ? this.changeAddress(first, address)
      : this.privateClient.addPrivateAddress({ address, customer_id, latitude, longitude }));
  }

  private async changeAddress(
    stored: PrivateAddress,
    wanted: NewPrivateAddress['address'],
  ): Promise<PrivateAddress> {
    const change = changeTo(wanted);
    const { add_state: address_state, country_code: _, ...others } = change;
    const held = { ...others, address_state };
    if (missing(stored, held)) await this.privateClient.updatePrivateAddress(change, stored.id);
    return { ...stored, ...held };
  }
}

/**
 * What the record must still be told, and nothing when it holds all. What the earlier try left empty, too, may have been
 * filled in elsewhere since.
 */
function missing<T extends object>(
  stored: { [Key in keyof T]?: unknown },
  wanted: T,
  earlier?: T,
): Partial<T> | undefined {
  const members = Object.entries(wanted).filter(
    ([key, value]) =>
      (stored[key as keyof T] ?? '') !== value && (value !== '' || earlier?.[key as keyof T] !== ''),
  );
  return members.length ? (Object.fromEntries(members) as Partial<T>) : undefined;
}

const idsOf = <T extends { id: Id }>(records: T[], isMeant: (record: T) => boolean): string[] =>
  records.filter(isMeant).map(({ id }) => String(id));

/** The server may write the street in another way, such as "W 5th St", but its first letter or number stays. */
function isSame(stored: PrivateAddress, sent: NewPrivateAddress['address']): boolean {
  const houseNumber = (text: string) => /\d+/.exec(text)?.[0];
  const initial = (text: string) => /^\D*\d\S*\s+(\d+|\p{L})/u.exec(text)?.[1];
  const [one, other] = [initial(stored.address), initial(sent.address)];
  return (
    houseNumber(stored.address) === houseNumber(sent.address) &&
    (!one || !other || sameText(one, other)) &&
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
