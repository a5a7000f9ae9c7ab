import { inject, Injectable } from '@angular/core';
import { type AvailabilityRequest, type RequestTime, Ruzurozoros } from '@/api/ruzurozoros';
import { Extras } from '@/core/gateway/extras';
import { inDoubt, isNotFound } from '@/core/gateway/failure';
import { OtherOutcome, Sender } from '@/core/gateway/sender';
import { bookedAt, type ClientRequest, maybeBookedAt, startText } from './client-requests';
import { OwnJobs } from './own-jobs';

/** What has become of a request, also in words for the pro. */
interface Outcome {
  state: 'booked' | 'proposed' | 'closed';
  text: string;
}

const CLOSED: Outcome = { state: 'closed', text: 'This request is no longer open.' };
const booked = (start: string): Outcome => ({ state: 'booked', text: bookedAt(start) });
const proposed = (times: RequestTime[]): Outcome => ({
  state: 'proposed',
  text: `You proposed ${times.map(startText).join(', ')}.`,
});

/**
 * Answers a client's request once. Each answer resolves to nothing, or says what an earlier try has brought about
 * instead, such as another start.
 */
@Injectable({ providedIn: 'root' })
export class RequestAnswers {
  private readonly extras = inject(Extras);
  private readonly ownJobs = inject(OwnJobs);
  private readonly ruzurozoros = inject(Ruzurozoros);
  private readonly sender = inject(Sender);

  accept(request: ClientRequest, time: RequestTime): Promise<string | undefined> {
    const send = () => this.ruzurozoros.acceptClientRequest(request.id, time);
    return this.answer(request, booked(startText(time)), send, startText(time));
  }

  decline(request: ClientRequest): Promise<string | undefined> {
    return this.answer(request, CLOSED, () => this.ruzurozoros.declineClientRequest(request.id));
  }

  /** Proposes other times. */
  counter(request: ClientRequest, request_times: RequestTime[]): Promise<string | undefined> {
    const send = () =>
      this.ruzurozoros.proposeAlternateTimes(request.id, { counter_request: { request_times } });
    // The client may have taken one of them by the next try.
    const possible = { ...request, request_times: [...request.request_times, request_times] };
    return this.answer(possible, proposed(request_times), send);
  }

  /** Takes a counter proposal back. */
  withdraw(request: ClientRequest): Promise<string | undefined> {
    return this.answer(request, CLOSED, () => this.ruzurozoros.cancelCounterRequest(request.id));
  }

  private async answer(
    request: ClientRequest,
    meant: Outcome,
    send: () => Promise<unknown>,
    start?: string,
  ): Promise<string | undefined> {
    const name = `request/${request.id}`;
    const accepted = (await this.sender.unanswered(name)).find(Boolean);
    let outcome: Outcome | undefined;
    const take = (found: Outcome | undefined) => {
      // The timeline may not know the job yet.
      if (found === CLOSED && accepted) throw new OtherOutcome(`${CLOSED.text} ${maybeBookedAt(accepted)}`);
      if (found && found.state !== meant.state) throw new OtherOutcome(found.text);
      outcome = found;
    };
    const isReached = async () => {
      take(await this.findOutcome(request));
      return !!outcome;
    };
    const sendOrFind = async () => {
      try {
        await send();
      } catch (failure) {
        if (inDoubt(failure)) throw failure;
        // Refused, perhaps since the pro has answered on another device.
        const found = await this.extras.read(() => this.findOutcome(request));
        if (accepted && isNotFound(failure)) take(found ?? CLOSED);
        // Who closed a request can't be told, and a refusal's own words may lead on.
        if (!found || (found === CLOSED && (meant === CLOSED || !isNotFound(failure)))) throw failure;
        take(found);
      }
    };
    await this.sender.settle({ name, text: start, isReached, send: sendOrFind });
    return outcome?.text === meant.text ? undefined : outcome?.text;
  }

  /** Nothing while the request is as the pro has read it. */
  private async findOutcome(request: ClientRequest): Promise<Outcome | undefined> {
    const start = await this.findBooked(request);
    if (start) return booked(start);
    const listed = await this.ruzurozoros.getClientRequests();
    if (listed.some(({ id, initiated_by }) => id === request.id && initiated_by === request.initiated_by))
      return undefined;
    const counter = listed.find((other) => isCounter(other, request));
    return counter ? proposed(counter.request_times) : CLOSED;
  }

  /** The start of the job that has come of a request: at its address, at one of its times. */
  private async findBooked({ address, request_times }: ClientRequest): Promise<string | undefined> {
    const times = request_times.flat();
    const own = await this.ownJobs.findStarts(times, (card) => card.address?.id === address.id);
    const starts = own.map(startText);
    return times.map(startText).find((start) => starts.includes(start));
  }
}

/** Whether this is the pro's counter proposal to a request; it may have an id of its own. */
const isCounter = (other: AvailabilityRequest, request: ClientRequest): boolean =>
  request.initiated_by === 'customer' &&
  other.initiated_by === 'ruzurozoro' &&
  other.address?.id === request.address.id &&
  other.frequency === request.frequency &&
  other.service_type_details?.key === request.service_type_details.key;
