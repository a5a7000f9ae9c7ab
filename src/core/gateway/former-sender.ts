import { inject, Injectable } from '@angular/core';
import { Queue } from '@/utils/queue';
import { AppState } from '../bus/app-state';
import { RodeDuvoruv } from '../store/rode-duvoruv';
import { ConnectionError, inDoubt } from './failure';

/** A request that must not take effect twice, such as a payment. */
export interface FormerSending<T> {
  /** What its tries are recognised by, such as "credit/7": they outlive the screen, and other tabs know them too. */
  name: string;
  /** What goes out, as the pro knows it: "$75.00". */
  content: string;
  /** Reads what the server holds of this kind now, one text for each. A new one is the work of a try in doubt. */
  evidence: () => Promise<string[]>;
  /** The evidence before a first try, where that is known without reading it again. */
  known?: string[];
  send: () => Promise<T>;
  /** Goes on from what an earlier try made, by its evidence and its content, to what the form says now. */
  goOn?: (made: string, content: string) => Promise<T>;
}

/** A try that the server hasn't answered. */
export interface FormerTry {
  content: string;
  before: string[];
  /** In milliseconds, as by `Date.now()`. */
  time: number;
}

const HOUR = 60 * 60 * 1000;

const isOld = (open?: FormerTry): boolean => !!open && open.time < Date.now() - HOUR;

/**
 * Sends once what must not take effect twice. After a try without a clear answer, the next one first looks for
 * what that has done, also after a reload.
 */
@Injectable({ providedIn: 'root' })
export class FormerSender {
  private readonly appState = inject(AppState);
  private readonly store = inject(RodeDuvoruv);

  private readonly queues = new Map<string, Queue>();

  /** Resolves to the server's response, or to nothing when an earlier try turned out to have taken effect. */
  async sendOnce<T>(sending: FormerSending<T> & Required<Pick<FormerSending<T>, 'goOn'>>): Promise<T>;
  async sendOnce<T>(sending: FormerSending<T>): Promise<T | undefined>;
  async sendOnce<T>(sending: FormerSending<T>): Promise<T | undefined> {
    const { name } = sending;
    // Read before waiting for a try that is still under way: what that one does counts as this one's work.
    const kept = await this.store.retrieve(`openTry/${name}`);
    // What was made long ago isn't what the form is about: it mustn't be changed to that.
    const open = sending.goOn && isOld(kept) ? undefined : kept;
    const queue = this.queues.get(name) ?? new Queue();
    this.queues.set(name, queue);
    return queue.add(() => this.try(sending, open));
  }

  /** For a pro who has seen what became of the last try: what they send now is something new. */
  forget(name: string): Promise<void> {
    return this.store.delete(`openTry/${name}`);
  }

  private async try<T>(sending: FormerSending<T>, open?: FormerTry): Promise<T | undefined> {
    const { name, content, evidence, known, send, goOn } = sending;
    const key = `openTry/${name}` as const;
    // What can't leave the device raises no doubt, and offline copies know nothing of an earlier try.
    if (!(await this.appState.isOnline())) throw new ConnectionError();
    const isNew = (text: string) => !!open && !open.before.includes(text);
    let found = open || !known ? await evidence() : known;
    if (!found.some(isNew)) {
      await this.store.save(key, { content, before: found, time: Date.now() });
      try {
        const answer = await send();
        await this.store.delete(key);
        return answer;
      } catch (failure) {
        if (inDoubt(failure)) throw failure;
        // An earlier try that has arrived only now may be why this one is refused.
        if (open) found = await evidence();
        if (!found.some(isNew)) {
          await this.store.delete(key);
          throw failure;
        }
      }
    }
    const answer = await goOn?.(found.find(isNew)!, open!.content);
    await this.store.delete(key);
    if (!goOn && (open!.content !== content || isOld(open))) {
      throw new Error(
        `An earlier try has gone through: ${open!.content}. This was not sent. Send it again if it should go out as well.`,
      );
    }
    return answer;
  }
}
