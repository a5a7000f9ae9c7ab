import { inject, Injectable } from '@angular/core';
import { askBeforeRepeat } from '@/core/gateway/ask-before-repeat';
import {
  type NewPrivateAddress,
  type NewPrivateCustomer,
  type PrivateAddress,
  PrivateClient,
  type PrivateCustomer,
} from './private-client';

/** Creates private clients and their addresses; a retry after a lost response doesn't create a second one. */
@Injectable({ providedIn: 'root' })
export class ClientCreator {
  private readonly privateClient = inject(PrivateClient);

  private readonly createClient = createOnce<PrivateCustomer>();
  private readonly createAddress = createOnce<PrivateAddress>();

  addClient(body: NewPrivateCustomer): Promise<PrivateCustomer> {
    return this.createClient(
      body,
      () => this.privateClient.addPrivateClient(body),
      () => this.privateClient.getPrivateClients(),
    );
  }

  addAddress(body: NewPrivateAddress): Promise<PrivateAddress> {
    return this.createAddress(
      body,
      () => this.privateClient.addPrivateAddress(body),
      () => this.privateClient.getPrivateClientAddress(body.customer_id),
    );
  }
}

/** An unanswered request took effect when the list holds a record that it lacked before. */
function createOnce<T extends { id: number }>() {
  const sendOnce = askBeforeRepeat();
  let lastTry: { json: string; ids: number[] } | undefined;

  return async (body: object, create: () => Promise<T>, list: () => Promise<T[]>): Promise<T> => {
    const json = JSON.stringify(body);
    let created: T | undefined;
    const send = async () => {
      lastTry = { json, ids: (await list()).map(({ id }) => id) };
      created = await create();
    };
    const tookEffect = async () => {
      if (lastTry?.json !== json) return false;
      const { ids } = lastTry;
      created = (await list()).find(({ id }) => !ids.includes(id));
      return !!created;
    };
    await sendOnce(send, tookEffect);
    lastTry = undefined;
    return created!;
  };
}
