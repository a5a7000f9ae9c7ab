import { createServer, request as send, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { buffer } from 'node:stream/consumers';
import { setTimeout as sleep } from 'node:timers/promises';
import type { CDPSession } from 'playwright-core';
import type { Random } from './random';

type Sky = 'clear' | 'storm' | 'offline';

/** The server and the object store; the rest are files of the application, which a phone has with it. */
const FAR_AWAY = /\/(api|media)\//;

const REFUSAL = JSON.stringify({ code: 500, message: 'Please try again later.' });

/** The connection of a pro in a basement: requests get lost, refused, or answered late or never. */
export class Weather {
  sky: Sky = 'clear';
  private phone?: CDPSession;
  private readonly connection = createServer((request, response) => {
    // Either side may be gone before the other.
    this.carry(request, response).catch(() => response.destroy());
  });

  constructor(
    private readonly server: string,
    private readonly random: Random,
  ) {}

  /** Begins with a clear sky, at the address that leads through it to the server. */
  async begin(): Promise<string> {
    await new Promise<void>((resolve) => this.connection.listen(0, resolve));
    return `http://localhost:${(this.connection.address() as AddressInfo).port}`;
  }

  end(): void {
    this.connection.close();
    this.connection.closeAllConnections();
  }

  /** Each page has to be told whether it is online. */
  async reach(phone: CDPSession): Promise<void> {
    this.phone = phone;
    await this.report();
  }

  async change(sky: Sky = (['clear', 'storm', 'storm', 'offline'] as const)[this.random(4)]): Promise<void> {
    this.sky = sky;
    await this.report();
  }

  private async report(): Promise<void> {
    const state = {
      offline: this.sky === 'offline',
      latency: 0,
      downloadThroughput: -1,
      uploadThroughput: -1,
    };
    // The phone may have just gone off.
    await this.phone?.send('Network.overrideNetworkState', state).catch(() => {});
  }

  private async carry(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const body = await buffer(request);
    const isExposed = this.sky !== 'clear' && FAR_AWAY.test(request.url!);
    const fate = isExposed ? this.random(12) : Infinity;
    if (fate === 0 || (isExposed && this.sky === 'offline')) return void response.destroy();
    if (fate === 1) {
      return void response.writeHead(500, { 'Content-Type': 'application/json' }).end(REFUSAL);
    }
    const answer = await this.deliver(request, body);
    if (fate === 2) return void response.destroy();
    if (fate === 3) await sleep(this.random(1500));
    response.writeHead(answer.statusCode!, answer.headers);
    answer.pipe(response);
  }

  private deliver({ headers, method, url }: IncomingMessage, body: Buffer): Promise<IncomingMessage> {
    return new Promise((resolve, reject) => {
      send(this.server + url, { headers, method }, resolve)
        .on('error', reject)
        .end(body);
    });
  }
}
