import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { loadavg } from 'node:os';
import { chromium, type BrowserContextOptions, type Page } from 'playwright-core';
import { installed } from '../e2e/installed';
import { signedIn } from '../e2e/signed-in';
import { read, write } from '../e2e/store';
import { startServer } from '../local-server/server';
import { browserPath } from './browser';
import { BYTES_PER_SECOND, LATENCY, slowLine } from './slow-line';

/*
 * Measures the built application on a cheap phone with a slow mobile connection: the first screen, the time until
 * it opens without a signal, and what a full offline copy costs the dashboard.
 */

const RUNS = 5;
const SLOWER_PROCESSOR = 4;
const ANSWERS = 2000;
const ANSWER_SIZE = 2500;

const server = await startServer(0);
const address = addressOf(server);
const browser = await chromium.launch({ executablePath: browserPath() });
// The local server compresses a file when it is first asked for it, which a deployment has done beforehand.
const warmUp = await browser.newPage();
await warmUp.goto(address);
await installed(warmUp);
await warmUp.close();

const starts = [];
for (let run = 0; run < RUNS; run++) starts.push(await firstScreen());
const start = median(starts, ({ time }) => time);
console.info(
  `First screen, cold: ${seconds(start.time)}, ${kibibytes(start.bytes)} in ${start.requests} requests (at most 200 KiB in 10)`,
);

const ready = await readyWithoutSignal();
const lineTime = (1000 * ready.bytes) / BYTES_PER_SECOND;
console.info(
  `Ready without a signal: ${seconds(ready.time)}, ${(ready.time / lineTime).toFixed(1)} times the ${seconds(lineTime)} that the line needs for ${kibibytes(ready.bytes)} (at most 3);`,
  `${ready.requests} requests, every screen after ${seconds(ready.screens)}`,
);

const [empty, full] = await dashboards();
console.info(
  `Dashboard with ${ANSWERS} answers in the offline copy: ${seconds(full)}, ${(full / empty).toFixed(2)} times the ${seconds(empty)} with an empty one (at most 1.5)`,
);
console.info(`Load of this machine: ${loadavg()[0].toFixed(1)}`);
await browser.close();
stop(server);

/** Opens the application with nothing cached, until its first texts are painted. */
async function firstScreen() {
  const page = await slowPhone({}, { throttled: true });
  await page.goto(address);
  await page.locator('.ion-page:visible').getByText('Log In').first().waitFor();
  await page.waitForFunction(() => performance.getEntriesByName('first-contentful-paint').length);
  const measured = await page.evaluate(() => {
    const time = performance.getEntriesByName('first-contentful-paint')[0].startTime;
    const loads = ['navigation', 'resource']
      .flatMap((type) => performance.getEntriesByType(type) as PerformanceResourceTiming[])
      .filter(({ responseEnd }) => responseEnd <= time);
    const bytes = loads.reduce((sum, { transferSize }) => sum + transferSize, 0);
    return { time, bytes, requests: loads.length };
  });
  await page.context().close();
  return measured;
}

/** From the first visit until the service worker holds every file. */
async function readyWithoutSignal() {
  const { proxy, sent } = await slowLine(address);
  const page = await slowPhone();
  const origin = addressOf(proxy);
  await page.goto(origin);
  const screens = await page.evaluate(() => navigator.serviceWorker.ready.then(() => performance.now()));
  await installed(page);
  const time = await page.evaluate(() => performance.now());
  // The line needs each file once, however often it was fetched.
  const bytes = [...new Map(sent).values()].reduce((sum, size) => sum + size, 0);

  stop(proxy);
  await page.context().setOffline(true);
  await page.goto(`${origin}/?again#/login`);
  await page.getByText('Forgot Password').waitFor();
  await page.context().close();
  return { time, screens, bytes, requests: sent.length };
}

/** The start of the installed application with an empty and with a full copy, in turns so that both meet the same load. */
async function dashboards(): Promise<number[]> {
  const { proxy } = await slowLine(address);
  const origin = addressOf(proxy);
  const page = await slowPhone({ storageState: await signedIn(origin, 'bench@example.com') });
  await page.goto(`${origin}/#/dashboard`);
  await installed(page);
  while (!(await read(page, 'offline_cache'))) await page.waitForTimeout(500);
  const samples = Object.values((await read(page, 'offline_cache'))!).map(({ data }) => data);
  const copies = [{}, fullCopy(samples)];
  const times: number[][] = [[], []];
  for (let run = 0; run < 2 * RUNS; run++) {
    // A page of the same origin, where the application doesn't run.
    await page.goto(`${origin}/app-icon.svg`);
    await write(page, { offline_cache: copies[run % 2] });
    await page.goto(`${origin}/#/dashboard`);
    const shown = await page.waitForFunction(
      () => document.querySelector('link-card') && performance.now(),
      undefined,
      { timeout: 60_000 },
    );
    times[run % 2].push((await shown.jsonValue())!);
  }
  await page.context().close();
  stop(proxy);
  return times.map((runs) => median(runs, (time) => time));
}

/** Made of real answers, since reading the copy costs more for many small objects than for a few long strings. */
function fullCopy(samples: unknown[]) {
  const small = samples.map((sample) => JSON.stringify(sample)).filter(({ length }) => length < ANSWER_SIZE);
  const copy: Record<string, unknown> = {};
  for (let answer = 0, size = 0, next = 0; answer < ANSWERS; answer++) {
    const data: unknown[] = [];
    while (size < (answer + 1) * ANSWER_SIZE) {
      const sample = small[next++ % small.length];
      data.push(JSON.parse(sample));
      size += sample.length;
    }
    copy[`api/v2/ruzurozoro/jobs/${answer}`] = { data, lastUsed: new Date() };
  }
  return copy;
}

async function slowPhone(options: BrowserContextOptions = {}, { throttled = false } = {}): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, ...options });
  const page = await context.newPage();
  const devTools = await context.newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER_PROCESSOR });
  if (throttled) {
    await devTools.send('Network.enable');
    await devTools.send('Network.emulateNetworkConditions', {
      offline: false,
      latency: LATENCY,
      downloadThroughput: BYTES_PER_SECOND,
      uploadThroughput: 90_000,
    });
  }
  return page;
}

function addressOf(server: Server): string {
  return `http://localhost:${(server.address() as AddressInfo).port}`;
}

function stop(server: Server): void {
  server.closeAllConnections();
  server.close();
}

function median<T>(runs: T[], time: (run: T) => number): T {
  return runs.sort((a, b) => time(a) - time(b))[Math.floor(runs.length / 2)];
}

function seconds(milliseconds: number): string {
  return `${(milliseconds / 1000).toFixed(1)} s`;
}

function kibibytes(bytes: number): string {
  return `${Math.round(bytes / 1024)} KiB`;
}
