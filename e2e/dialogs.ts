import type { Page } from 'playwright-core';
import { tap } from './test';

/** Presses a button of the confirmation dialog, which may still have to open. */
export async function confirm(page: Page, button: string): Promise<void> {
  await page.locator('confirm-page').getByRole('button', { name: button, exact: true }).click();
}

/** Waits for the result screen with that text and presses its button. */
export async function acknowledge(page: Page, result: string): Promise<void> {
  await page.locator('success-page').getByText(result).waitFor();
  await tap(page, 'Ok');
}
