import { ConnectionError, TimeoutError } from '@/core/gateway/failure';

/** What can happen to a request: it never arrives, it is refused, or it is taken but the response gets lost. */
export type Mishap = 'lost' | 'refused' | 'unanswered';

/** Takes requests in place of the gateway, or fails them as the test says. */
export class FakeServer {
  readonly taken: { url: string; body: Record<string, unknown> }[] = [];
  mishap: (url: string, body: Record<string, unknown>) => Mishap | undefined = () => undefined;
  answer: (url: string) => unknown = () => ({});

  readonly get = async (url: string) => this.answer(url);
  readonly getNoCache = this.get;
  readonly getList = this.get;

  readonly post = async (url: string, sent: unknown) => {
    // The body after a JSON round trip.
    const body = JSON.parse(JSON.stringify(sent));
    const mishap = this.mishap(url, body);
    if (mishap === 'lost') throw new ConnectionError();
    if (mishap === 'refused') throw { message: 'Refused' };
    this.taken.push({ url, body });
    if (mishap === 'unanswered') throw new TimeoutError();
    return this.answer(url);
  };

  /** The next request only. */
  once(mishap: Mishap): void {
    this.mishap = () => {
      this.mishap = () => undefined;
      return mishap;
    };
  }

  requests(part: string) {
    return this.taken.filter(({ url }) => url.includes(part)).map(({ body }) => body);
  }
}
