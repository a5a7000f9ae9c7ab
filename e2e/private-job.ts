import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { tap, top } from './test';

/** Waits for a text on the screen or dialog on top. */
export const sees = (page: Page, text: string | RegExp) => top(page).getByText(text).first().waitFor();

export async function choose(page: Page, label: string, option: string): Promise<void> {
  await top(page).getByRole('combobox', { name: label }).click();
  await page.getByRole('option', { name: option, exact: true }).click();
  await page.getByRole('listbox').waitFor({ state: 'detached' });
}

export async function addNote(page: Page, label: string, text: string): Promise<void> {
  await top(page).getByLabel(label).fill(text);
  await tap(page, 'Send');
  await top(page).locator('message', { hasText: text }).waitFor();
}

/** The server takes the next POST to this URL, but its response gets lost. */
export async function loseResponse(page: Page, url: string): Promise<void> {
  let lost = false;
  await page.context().route(url, async (route) => {
    if (lost || route.request().method() !== 'POST') return route.fallback();
    lost = true;
    await route.fetch();
    await route.abort();
  });
}

/** Opens a screen with the parameters that another would hand to it. */
export async function openWith(page: Page, route: string, params: object): Promise<void> {
  await page.evaluate(
    ({ route, state }) => {
      history.pushState(state, '', `#/${route}`);
      dispatchEvent(new PopStateEvent('popstate', { state }));
    },
    { route, state: params },
  );
}

/** The field's mask loads late, and drops the selection that `fill` is about to type over. */
export async function fillPrice(page: Page, label: string, dollars: string): Promise<void> {
  const field = top(page).getByLabel(label);
  await expect
    .poll(async () => {
      await field.fill(dollars);
      return field.inputValue();
    })
    .toBe(dollars && `$${dollars}`);
}
