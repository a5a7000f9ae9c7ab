import { inject, Injectable } from '@angular/core';
import { FormerSender } from '@/core/gateway/former-sender';
import type { Id } from './job-records';
import {
  type NewClientAddress,
  type NewPrivateAddress,
  type NewPrivateCustomer,
  type PrivateAddress,
  PrivateClient,
  type PrivateCustomer,
} from './private-client';

/** Creates private clients and their addresses once: what the pro corrects after a lost response is changed. */
@Injectable({ providedIn: 'root' })
export class ClientCreator {
  private readonly privateClient = inject(PrivateClient);
  private readonly sender = inject(FormerSender);

  /** `finish` reads what else the caller needs; after its failure, too, a retry goes on from the client. */
  addClient<T = PrivateCustomer>(
    body: NewPrivateCustomer,
    finish = async (client: PrivateCustomer) => client as T,
  ): Promise<T> {
    const { customer, address } = body;
    const content = JSON.stringify(body);
    return this.sender.sendOnce({
      name: `new-client/${customer.first_name} ${customer.last_name}`,
      content,
      evidence: async () => idsOf(await this.privateClient.getPrivateClients()),
      send: async () => finish(await this.privateClient.addPrivateClient(body)),
      goOn: async (id, earlier) => {
        if (earlier !== content) {
          await this.privateClient.updatePrivateClient(customer, id);
          if (address) await this.replaceAddress(id, address);
        }
        return finish(await this.privateClient.getPrivateClientInfo(id));
      },
    });
  }

  addAddress(body: NewPrivateAddress): Promise<PrivateAddress> {
    const { address, customer_id } = body;
    const content = JSON.stringify(body);
    return this.sender.sendOnce({
      name: `new-address/${customer_id}/${address.address}`,
      content,
      evidence: async () => idsOf(await this.privateClient.getPrivateClientAddress(customer_id)),
      send: () => this.privateClient.addPrivateAddress(body),
      goOn: async (id, earlier) => {
        if (earlier !== content) await this.privateClient.updatePrivateAddress(changeTo(address), id);
        return this.privateClient.getPrivateAddressInfo(id);
      },
    });
  }

  private async replaceAddress(clientId: Id, address: NewClientAddress): Promise<void> {
    const [first] = await this.privateClient.getPrivateClientAddress(clientId);
    const { latitude, longitude } = address;
    await (first
      ? this.privateClient.updatePrivateAddress(changeTo(address), first.id)
      : this.privateClient.addPrivateAddress({ address, customer_id: clientId, latitude, longitude }));
  }
}

const idsOf = (records: { id: number }[]): string[] => records.map(({ id }) => String(id));

/** A change names the state differently than a new client's address. */
function changeTo(address: NewPrivateAddress['address']) {
  if ('add_state' in address) return address;
  const { unit, zipcode, country_code, address_state } = address;
  return { address: address.address, unit, zipcode, country_code, add_state: address_state };
}
