import { once } from 'node:events';
import { createServer, request as forward, type IncomingMessage, type Server } from 'node:http';
import { buffer } from 'node:stream/consumers';
import { setTimeout as sleep } from 'node:timers/promises';

/** A slow mobile connection: 1.6 Mbit/s, and 150 ms for each round trip. */
export const BYTES_PER_SECOND = 200_000;
export const LATENCY = 150;
const PACKET = 4000;

/**
 * A proxy before the server at `target`, whose responses all share one slow line. The browser's own throttling
 * doesn't reach a service worker. `sent` holds the size of each response, by URL.
 */
export async function slowLine(target: string): Promise<{ proxy: Server; sent: [string, number][] }> {
  const sent: [string, number][] = [];
  let busyUntil = 0;
  const transmit = (bytes: number) => {
    busyUntil = Math.max(busyUntil, performance.now()) + (1000 * bytes) / BYTES_PER_SECOND;
    return sleep(busyUntil - performance.now());
  };

  const proxy = createServer(async (request, response) => {
    const { method, headers, url = '/' } = request;
    const forwarded = once(request.pipe(forward(target + url, { method, headers })), 'response');
    const [[answer]] = (await Promise.all([forwarded, sleep(LATENCY)])) as [IncomingMessage[], void];
    const body = await buffer(answer);
    const headerSize = answer.rawHeaders.join(': ').length;
    sent.push([url, headerSize + body.length]);
    await transmit(headerSize);
    response.writeHead(answer.statusCode!, answer.headers);
    for (let start = 0; start < body.length && !response.destroyed; start += PACKET) {
      const packet = body.subarray(start, start + PACKET);
      await transmit(packet.length);
      response.write(packet);
    }
    response.end();
  });
  await once(proxy.listen(0, '127.0.0.1'), 'listening');
  return { proxy, sent };
}
