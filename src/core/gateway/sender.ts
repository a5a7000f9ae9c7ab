import { inject, Injectable } from '@angular/core';
import { inTime } from '@/utils/async-helpers';
import { Queue } from '@/utils/queue';
import { AppState } from '../bus/app-state';
import { RodeDuvoruv } from '../store/rode-duvoruv';
import { Extras, PATIENCE } from './extras';
import { BreakdownError, ConnectionError, DoubtError, inDoubt } from './failure';
import { Logger } from './logger';

/** A request that makes something new, and must not make it twice, such as a payment. */
export interface Sending<Content, Answer> {
  /** What is made and for whom, such as "credit/7". Only tries of that name are compared. */
  name: string;
  /** The mark of the form that sends: `FormBase.mark`. */
  form: string;
  /** All that goes out, as plain data: whatever differs in it is a change. */
  content: Content;
  /** The same in a few words, for the pro: "$75.00". */
  text: string;
  /** Lists those records on the server that a request with such content makes, by a text for each. */
  lookUp: (content: Content) => Promise<string[]>;
  /** What that lists now, where it is known without asking the server. */
  known?: string[];
  /** What `goOn` has to know of this try besides, such as what it was added to. It isn't compared. */
  note?: string;
  send: () => Promise<Answer>;
  /** For what can still be changed: makes of the record of this form's earlier try what the form says now. */
  goOn?: (made: string, earlier: Content, note?: string) => Promise<Answer>;
  /** For a record that is perhaps another's, or can't be changed: what is true, such as "A payment was added since." */
  doubt?: (made: string, earlier: Content) => string | undefined;
}

/** A request that brings about a state, such as an answer: what has reached it needs no second one. */
export interface Settling<Answer> {
  name: string;
  /** What is meant, in a few words for the pro: "9:00am on 5/18/26". */
  text?: string;
  /** Throws an `OtherOutcome` when something else stands, which a repetition wouldn't change. */
  isReached: () => Promise<boolean>;
  send: () => Promise<Answer>;
}

/** What has become of an earlier try instead, in words for the pro. Nothing is sent then. */
export class OtherOutcome extends Error {}

/** What was to be made exists, but what belongs to it has failed: the form's next try goes on from it. */
export class Unfinished extends BreakdownError {
  constructor(
    readonly made: string,
    failure: unknown,
  ) {
    super(failure);
  }
}

/** A try that the server hasn't answered. */
export interface OpenTry<Content = unknown> {
  name: string;
  form: string;
  content: Content;
  text: string;
  note?: string;
  /** What the look-up listed before it. Null when that couldn't be read: what is found later may be older. */
  before: string[] | null;
  /** Its record, once found: a change may keep the look-up from listing it again. */
  made?: string;
  /** The pro has read in another form that it has gone through. Its own form must still not send it again. */
  isTold?: boolean;
  /** The pro has read that it may have gone through, which nobody could tell. */
  isDoubted?: boolean;
  /** In milliseconds, as by `Date.now()`. */
  time: number;
}

const DAY = 24 * 60 * 60 * 1000;

/** After a day a try is forgotten. */
export const isRecent = ({ time }: OpenTry): boolean => time > Date.now() - DAY;

/**
 * Sends once what must not take effect twice. After a try without a clear answer, the next one first looks for
 * the work of that one, also after a reload. Where that can't be told, the pro reads so, and the tap after that sends.
 */
@Injectable({ providedIn: 'root' })
export class Sender {
  private readonly appState = inject(AppState);
  private readonly extras = inject(Extras);
  private readonly logger = inject(Logger);
  private readonly store = inject(RodeDuvoruv);

  private readonly queues = new Map<string, Queue>();

  /**
   * Resolves to the server's response, or to nothing when this form's earlier try turned out to have taken effect.
   * The work of another form is only told to the pro, who may well mean the same once more.
   */
  async sendOnce<C, T>(sending: Sending<C, T> & Required<Pick<Sending<C, T>, 'goOn'>>): Promise<T>;
  async sendOnce<C, T>(sending: Sending<C, T>): Promise<T | undefined>;
  async sendOnce<C, T>(sending: Sending<C, T>): Promise<T | undefined> {
    const { name, form, content, goOn } = sending;
    // Read before waiting for a try that is still under way on a screen that the pro has left.
    const tries = (await this.store.retrieve('openTries')) ?? [];
    const earlier = tries.filter(
      (open) =>
        open.name === name &&
        isRecent(open) &&
        (open.form === form || (!open.isTold && (!goOn || isSame(open.content, content)))),
    );
    const queue = this.queues.get(name) ?? new Queue();
    this.queues.set(name, queue);
    return queue.add(() => inOneTab(name, () => this.try(sending, earlier as OpenTry<C>[])));
  }

  /** For an answer, a refusal and the like: after a try in doubt it is sent again unless its state is reached. */
  settle<T>({ name, text = '', isReached, send }: Settling<T>): Promise<T | undefined> {
    const lookUp = async () => ((await isReached()) ? ['reached'] : []);
    return this.sendOnce({ name, form: '', content: '', text, lookUp, known: [], send });
  }

  /** The texts of those tries of a name that the server hasn't answered. */
  async unanswered(name: string): Promise<string[]> {
    const tries = (await this.store.retrieve('openTries')) ?? [];
    return tries.filter((open) => open.name === name && isRecent(open)).map(({ text }) => text);
  }

  private async try<C, T>(sending: Sending<C, T>, earlier: OpenTry<C>[]): Promise<T | undefined> {
    const { name, form, content, text, note, known, send, goOn, doubt } = sending;
    // What can't leave the device raises no doubt.
    await this.checkConnection();
    let before: string[] | null | undefined = known;
    for (const open of earlier) {
      const found = open.made ? [open.made] : await this.lookAfter(sending, open);
      const made = found?.find((record) => !open.before?.includes(record));
      if (isSame(open.content, content)) before = found ?? open.before;
      if (found && !made) continue;
      if (!made || !(open.made || open.before)) {
        if (open.isDoubted) continue;
        await this.replace([open], [{ ...open, isDoubted: true }]);
        throw new DoubtError(
          `An earlier try may have gone through${open.text && `: ${open.text}`}. This was not sent. Please check before you send it again.`,
        );
      }
      const unclear = doubt?.(made, open.content);
      if (open.form === form && goOn && !unclear) {
        await this.replace([open], [{ ...open, made }]);
        const answer = await goOn(made, open.content, open.note);
        await this.replace([open]);
        return answer;
      }
      await this.replace([open], open.form === form ? [] : [{ ...open, isTold: true }]);
      if (open.form === form && isSame(open.content, content) && !unclear) return undefined;
      throw new Error(
        `${unclear ?? `An earlier try has gone through: ${open.text}.`} This was not sent. Send it again if it should go out as well.`,
      );
    }
    if (before === undefined) {
      // Only a later try would need it.
      before = (await this.extras.read(() => sending.lookUp(content))) ?? null;
      await this.checkConnection();
    }
    const open = { name, form, content, text, note, before, time: Date.now() };
    // What never arrived is over. Of another form's unclear try this one's work can't be told any more.
    const unclear = earlier
      .filter((other) => other.form !== form && other.isDoubted)
      .map((other) => ({ ...other, before: null, isDoubted: false, isTold: true }));
    await this.replace(earlier, [...unclear, open]);
    try {
      const answer = await send();
      await this.replace([open]);
      return answer;
    } catch (failure) {
      if (failure instanceof Unfinished) await this.replace([open], [{ ...open, made: failure.made }]);
      // An earlier try that has arrived only now may be why this one is refused: the next one looks again.
      else if (!inDoubt(failure)) await this.replace([...earlier, open], earlier);
      throw failure;
    }
  }

  /** What stands on the server after an open try; nothing when that can't be read. */
  private async lookAfter<C, T>(
    { lookUp }: Sending<C, T>,
    { content, isDoubted }: OpenTry<C>,
  ): Promise<string[] | undefined> {
    try {
      const found = lookUp(content);
      return await (isDoubted ? inTime(found, PATIENCE, 'Sent without knowing.') : found);
    } catch (failure) {
      if (failure instanceof OtherOutcome) throw failure;
      this.logger.error(failure);
      return undefined;
    } finally {
      // Otherwise it may be an offline copy, which knows nothing of an earlier try.
      await this.checkConnection();
    }
  }

  private async checkConnection(): Promise<void> {
    if (!(await this.appState.isOnline())) throw new ConnectionError();
  }

  /** A form has one open try of a name. */
  private async replace(former: OpenTry[], by: OpenTry[] = []): Promise<void> {
    const isFormer = ({ name, form }: OpenTry) =>
      former.some((open) => open.name === name && open.form === form);
    await this.store.update('openTries', (tries = []) => [
      ...tries.filter((open) => isRecent(open) && !isFormer(open)),
      ...by,
    ]);
  }
}

/** What another tab is sending right now, the server can't tell yet. */
async function inOneTab<T>(name: string, send: () => Promise<T>): Promise<T> {
  // Absent on pages that another machine serves without TLS.
  if (!navigator.locks) return send();
  return await navigator.locks.request(`sending ${name}`, { ifAvailable: true }, (lock) => {
    if (!lock) throw new Error('Another tab is still sending. Please wait for it.');
    return send();
  });
}

const isSame = (one: unknown, other: unknown): boolean => JSON.stringify(one) === JSON.stringify(other);
