import { slide, tap, test, top } from './test';

test('leads a pro from the log-in through the check-in into the day’s first job', async ({ app }) => {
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
  await page.waitForURL('**/#/jobs');

  await top(page).getByText('Dana W.').click();
  await slide(page, "Tell Client I'm On the Way");
  await slide(page, "Tell Client I've Arrived");
  await slide(page, "I'm Inside - Start Job");
  await page.waitForURL('**/#/to-dos');
});
