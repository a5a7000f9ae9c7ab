import { expect } from 'vitest';
import { test } from './test';

test('starts on the day of the tests', async ({ app }) => {
  const page = await app.visit('');
  await page.locator('ion-router-outlet').waitFor({ state: 'attached' });
  expect(await page.evaluate(() => new Date().toDateString())).toBe('Wed May 13 2026');
});
