/*
 * Looks up an article, a client and a section through one search field, then checks that the terms
 * return as recent searches, both on the screen and in the stored pastSearches. The second test
 * requests the same feature twice and expects a single stored wish.
 */
import { expect } from 'vitest';
import { failOnce } from './steps';
import { read } from './store';
import { test, top } from './test';

test('finds sections, clients and articles, and remembers what was sought', async ({ app }) => {
  const page = await app.signIn('search');
  // A locator is resolved at each use, so this one still works after going back and after the
  // reload.
  const field = top(page).getByLabel('Search');
  await top(page).getByText('Example Searches').waitFor();

  await field.fill('bookable');
  await top(page).getByText('How do I change my bookable hours?').waitFor();
  await field.fill('rosa jimenez');
  await top(page).getByRole('button', { name: 'Rosa Jimenez' }).waitFor();
  await field.fill('schedul');
  await top(page).getByRole('button', { name: 'Schedule', exact: true }).first().click();
  await page.waitForURL('**/#/bookable-hours');

  await page.goBack();
  await field.fill('');
  await top(page).getByText('Recent Searches').waitFor();
  await top(page).getByText('bookable', { exact: true }).click();
  await top(page).getByText('Help Center').waitFor();

  await failOnce(page, '**/searchable-resources');
  await page.reload();
  await top(page).getByText('Please wait a moment.').waitFor();
  await field.fill('schedule');
  // The newest term comes first. Tapping "bookable" among the recent searches neither moved it up
  // nor listed it twice, and "schedul" stays beside the longer "schedule".
  await expect
    .poll(() => read(page, 'pastSearches'))
    .toEqual(['schedule', 'schedul', 'rosa jimenez', 'bookable']);
});

test('takes one wish for a feature', async ({ app }) => {
  const page = await app.signIn('search');
  const wish = async () => {
    // As the screens that offer a feature open it.
    await page.evaluate(() =>
      history.replaceState({ navigationId: 1, feature: 'equipment' }, '', '#/upcoming-feature'),
    );
    await page.reload();
    await top(page).getByText('Equipment Tracking').waitFor();
    await top(page).getByRole('button', { name: 'Request this Feature' }).click();
    await page.waitForURL('**/#/success');
  };
  await wish();
  await top(page).getByText('Feature Requested').waitFor();
  await wish();
  await top(page).getByText('Feature Already Requested').waitFor();
  expect((await app.stored()).wishes).toEqual(['equipment']);
});
