import type { Page } from 'playwright-core';
import { sees } from './steps';
import { tap, top } from './test';

/** Opens the first opportunity of that name on the Add tab. */
export async function openOffer(page: Page, name: RegExp): Promise<void> {
  await top(page).locator('opportunity-day').getByRole('button', { name }).first().click();
  await sees(page, 'to review.');
}

/** From the Add tab to "Job Added"; the tap waits for the end of the review. */
export async function claimJob(page: Page, name: RegExp): Promise<void> {
  await openOffer(page, name);
  await tap(page, 'Add Job');
  await sees(page, 'Job Added');
}
