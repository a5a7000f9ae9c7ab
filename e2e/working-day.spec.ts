/*
 * Walks one page through a working day against the local server: log-in, check-in, the first job,
 * and the earnings shown for it. The steps build on one another and cannot be reordered, as the
 * job's sliders, the closing questions and the 'Past Job' view follow from what was done before.
 */
import { slide, tap, test, top } from './test';

test('leads a pro from the log-in through the check-in and the day’s first job to what it earned', async ({
  app,
}) => {
  // Log-in creates an account for an address it has not seen, with the password 'password', so
  // this address needs no sign-up.
  app.email = app.email.replace('pro', 'checkin');
  const { addresses } = await app.stored();
  const page = await app.visit('login', { geolocation: addresses[0] });
  await top(page).getByLabel('Email', { exact: true }).fill(app.email);
  await top(page).getByLabel('Password').fill('password');
  await tap(page, 'Log In');

  await tap(page, 'I Will Go to All My Jobs Today');
  await tap(page, 'Ok');
  await top(page).getByText('Next Job').waitFor();
  await page.locator('dero-bottom-nav:visible').getByText('Jobs').click();
  // The route has to change before 'Dana W.' is looked for on the list.
  await page.waitForURL('**/#/jobs');

  await top(page).getByText('Dana W.').click();
  await slide(page, "Tell Client I'm On the Way");
  await slide(page, "Tell Client I've Arrived");
  await slide(page, "I'm Inside - Start Job");
  await top(page).getByText('Done', { exact: true }).first().click();
  await slide(page, 'Finish Job');
  await tap(page, 'Client Told Me to Leave');
  await tap(page, 'They Did Not Want the Full Time');
  await tap(page, 'Confirm');
  await tap(page, '5 stars');
  await slide(page, 'Save & Finish Job');
  await tap(page, 'Ok');

  await page.waitForURL('**/#/jobs');
  await top(page).getByText('Dana W.').click();
  await top(page).getByText('Past Job').waitFor();
  await top(page).getByText('On Time: $85.50').waitFor();
  await top(page).getByText('Completed job').waitFor();
});
