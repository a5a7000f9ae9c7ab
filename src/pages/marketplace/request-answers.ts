import { inject, Injectable } from '@angular/core';
import { Cleanings } from '@/api/cleanings';
import { type RequestTime, Ruzurozoros } from '@/api/ruzurozoros';
import { inDoubt } from '@/core/gateway/failure';
import { Sender } from '@/core/gateway/sender';
import { bookedAt, type ClientRequest, startText } from './client-requests';

/** Answers a client's request once, and tells an answered one from one that has become a job. */
@Injectable({ providedIn: 'root' })
export class RequestAnswers {
  private readonly cleanings = inject(Cleanings);
  private readonly ruzurozoros = inject(Ruzurozoros);
  private readonly sender = inject(Sender);

  /** Resolves to the start that is booked, which may be that of an earlier try. */
  async accept(request: ClientRequest, time: RequestTime): Promise<string> {
    let booked: string | undefined;
    await this.sender.settle({
      name: `request/${request.id}`,
      isReached: async () => !!(booked = await this.findBooked(request)),
      send: () => this.ruzurozoros.acceptClientRequest(request.id, time),
    });
    return booked ?? startText(time);
  }

  decline(request: ClientRequest): Promise<unknown> {
    return this.close(request, () => this.ruzurozoros.declineClientRequest(request.id));
  }

  /** Takes a counter proposal back. */
  withdraw(request: ClientRequest): Promise<unknown> {
    return this.close(request, () => this.ruzurozoros.cancelCounterRequest(request.id));
  }

  private async close(request: ClientRequest, send: () => Promise<unknown>): Promise<void> {
    const isReached = async () => {
      if (await this.isOpen(request)) return false;
      const booked = await this.findBooked(request);
      if (booked) throw new Error(bookedAt(booked));
      return true;
    };
    try {
      await this.sender.settle({ name: `request/${request.id}`, isReached, send });
    } catch (failure) {
      // Refused, perhaps since the client has booked the pro in the meantime.
      if (!inDoubt(failure)) await isReached();
      throw failure;
    }
  }

  private async isOpen({ id }: ClientRequest): Promise<boolean> {
    return (await this.ruzurozoros.getClientRequests()).some((request) => request.id === id);
  }

  /** The start of the job that has come of a request: at its address, at one of its times. */
  private async findBooked({ address, request_times }: ClientRequest): Promise<string | undefined> {
    const times = request_times.flat();
    const dates = times.map(({ date }) => date).sort();
    const days = await this.cleanings.fetch(dates[0], dates.at(-1)!);
    const starts = days
      .flatMap(({ cards }) => cards)
      .filter((card) => card.address?.id === address.id)
      .map(({ job }) => startText({ date: job.date, time: job.start_time }));
    return times.map(startText).find((start) => starts.includes(start));
  }
}
