import { expect } from 'vitest';
import { go, home } from './on-site';
import { read } from './store';
import { slide, tap, test, top } from './test';

test('works a job while the question for the position stays open, and asks again where that helps', async ({
  app,
}) => {
  const page = await app.signIn('jobs', { geolocation: await home(app) });
  await page.evaluate(() => (navigator.geolocation.getCurrentPosition = () => {}));
  await top(page).getByText('Dana W.').click();
  const directions = page.context().waitForEvent('request', (request) => /maps\?daddr=/.test(request.url()));
  await tap(page, 'Get Directions');
  await directions;
  await slide(page, "Tell Client I'm On the Way");
  await slide(page, "Tell Client I've Arrived");
  await slide(page, "I'm Inside - Start Job");
  await page.waitForURL('**/#/to-dos');
  expect((await read(page, 'syncData'))?.data.moments).toMatchObject([{ moment: 'started_far_from_home' }]);

  await go(page, 'finish-far-from-client');
  await page.reload();
  await tap(page, "I'm Here - Try GPS Again");
  await top(page).getByText('Location Found').waitFor();
});

test('says when the browser can show no map', async ({ app }) => {
  const page = await app.signIn('dashboard');
  await page.evaluate(() => (HTMLCanvasElement.prototype.getContext = () => null));
  await go(page, 'profile/location');
  await top(page).getByText("The map can't be shown in this browser.").waitFor();
});
