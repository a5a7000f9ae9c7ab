import type { AddressInfo } from 'node:net';
import { chromium, type Browser } from 'playwright-core';
import { startServer } from '../local-server/server';
import { browserPath } from './browser';

const RUNS = 7;
/** A cheap phone on a slow mobile connection. */
const SLOWER_PROCESSOR = 4;
const NETWORK = { offline: false, latency: 150, downloadThroughput: 200_000, uploadThroughput: 90_000 };

const server = await startServer(0);
const address = `http://localhost:${(server.address() as AddressInfo).port}`;
const browser = await chromium.launch({ executablePath: browserPath() });
const starts: { time: number; bytes: number }[] = [];
for (let run = 0; run < RUNS; run++) starts.push(await start(browser));
await browser.close();
server.closeAllConnections();
server.close();

const { time, bytes } = starts.sort((a, b) => a.time - b.time)[Math.floor(RUNS / 2)];
console.info(`Cold start to the first screen: ${Math.round(time)} ms (median of ${RUNS})`);
console.info(`Loaded before it: ${Math.round(bytes / 1000)} kB compressed`);

/** Opens the application with nothing cached, until its first texts are painted. */
async function start(browser: Browser) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  const devTools = await context.newCDPSession(page);
  await devTools.send('Network.enable');
  await devTools.send('Network.emulateNetworkConditions', NETWORK);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER_PROCESSOR });
  await page.goto(address);
  await page.locator('.ion-page:visible').getByText('Log In').first().waitFor();
  const measured = await page.evaluate(() => {
    const time = performance.getEntriesByName('first-contentful-paint')[0].startTime;
    const loads = [
      ...performance.getEntriesByType('navigation'),
      ...performance.getEntriesByType('resource'),
    ];
    const bytes = (loads as PerformanceResourceTiming[])
      .filter(({ responseEnd }) => responseEnd <= time)
      .reduce((sum, { transferSize }) => sum + transferSize, 0);
    return { time, bytes };
  });
  await context.close();
  return measured;
}
