import { Injectable } from '@angular/core';
import { Subject, type Subscription } from 'rxjs';
import type { MeRecord } from '../session/me';

/** Every topic of the bus with its payload. */
export interface Topics {
  'auth:authenticated': { me: MeRecord };
  /**
   * `forced`: the pro didn't ask to leave; the server refused the token, or a new sign-in takes its place.
   * That one gives `beforeSignIn`, and waits for the work handed to it.
   */
  'auth:logout': { forced: boolean; beforeSignIn?: (work: Promise<void>) => void };
  'message:show': { message: string; styleClass?: string };
  'app:connection': { online: boolean | undefined };
  'app:state': { active: boolean };
  'cleaning-opportunity-notification:open': { body?: string; title?: string };
  'team-details:updated': { details: { name: string; description: string } };
  'coop-cleaning:claimed': undefined;
}

/** The application-wide bus. A topic that nobody has subscribed to drops what is published. */
@Injectable({ providedIn: 'root' })
export class Events {
  private readonly channels = new Map<keyof Topics, Subject<never>>();

  subscribe<T extends keyof Topics>(topic: T, handler: (data: Topics[T]) => void): Subscription {
    const channel = this.channels.get(topic) ?? new Subject<never>();
    this.channels.set(topic, channel);
    return channel.subscribe(handler);
  }

  publish<T extends keyof Topics>(topic: T, data: Topics[T]): void {
    this.channels.get(topic)?.next(data as never);
  }

  destroy(topic: keyof Topics): void {
    this.channels.get(topic)?.complete();
    this.channels.delete(topic);
  }
}
