import { setTimeout as sleep } from 'node:timers/promises';
import type { Page } from 'playwright-core';

/**
 * `LAG=network`, `processor` or `hand` slows one side down, so that a test that passes only because
 * that side was quick enough fails here and not once in a while on a busy machine.
 */
const lag = process.env['LAG'];

/** Between the steps of a test. */
export const handDelay = lag === 'hand' ? 400 : 0;

export async function slowDown(page: Page): Promise<void> {
  if (lag === 'network') {
    await page.context().route('**/{api,media}/**', async (route) => {
      await sleep(300 + Math.random() * 700);
      await route.fallback();
    });
  }
  if (lag === 'processor') {
    const session = await page.context().newCDPSession(page);
    await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  }
}
