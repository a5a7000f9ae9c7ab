import { setTimeout as sleep } from 'node:timers/promises';
import type { BrowserContext, Request, Route } from 'playwright-core';
import type { Random } from './random';

type Sky = 'clear' | 'storm' | 'offline';

/** All but the server and the object store: the files of the application, which a phone has with it. */
const OTHERS = /^(?!.*\/(api|media)\/)/;

const REFUSAL = { status: 500, json: { code: 500, message: 'Please try again later.' } };

const files = new Map<string, { status: number; contentType: string; body: Buffer }>();

/** The connection of a pro in a basement: requests get lost, refused, or answered late or never. */
export class Weather {
  sky: Sky = 'clear';

  constructor(
    private readonly context: BrowserContext,
    private readonly random: Random,
  ) {}

  async begin(): Promise<void> {
    await this.context.route(/\/(api|media)\//, (route) =>
      // A request may outlive its page.
      this.carry(route).catch(() => {}),
    );
  }

  async change(sky: Sky = (['clear', 'storm', 'storm', 'offline'] as const)[this.random(4)]): Promise<void> {
    if (sky === this.sky) return;
    this.sky = sky;
    if (sky === 'offline') await this.context.route(OTHERS, fromPhone);
    await this.context.setOffline(sky === 'offline');
    if (sky !== 'offline') await this.context.unroute(OTHERS);
  }

  private async carry(route: Route): Promise<void> {
    const request = route.request();
    if (this.sky === 'offline') return route.abort('internetdisconnected');
    if (this.sky === 'clear') return route.continue();
    switch (this.random(12)) {
      case 0:
        return route.abort('connectionfailed');
      case 1:
        return route.fulfill(REFUSAL);
      case 2:
        await deliver(request);
        return route.abort('connectionreset');
      case 3: {
        const answer = await deliver(request);
        await sleep(this.random(1500));
        return route.fulfill(answer);
      }
      default:
        return route.continue();
    }
  }
}

async function fromPhone(route: Route): Promise<void> {
  const request = route.request();
  const file = files.get(request.url()) ?? (await deliver(request));
  files.set(request.url(), file);
  await route.fulfill(file).catch(() => {});
}

/** Takes a request to the server, whatever becomes of its page. */
async function deliver(request: Request) {
  const answer = await fetch(request.url(), {
    method: request.method(),
    headers: await request.allHeaders(),
    body: request.postDataBuffer() as BodyInit | null,
  });
  return {
    status: answer.status,
    contentType: answer.headers.get('content-type') ?? '',
    body: Buffer.from(await answer.arrayBuffer()),
  };
}
