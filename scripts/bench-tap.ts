/*
 * Starts a local server and a browser, brings a pro to a running job, fills its list and prints
 * the median time of the taps. The helpers prepare the application through its store, so the
 * entries they write must keep the shape that the application reads. The order matters: the job
 * has to run before its list can be copied, and the reload makes the application start from the
 * filled store.
 */
import type { AddressInfo } from 'node:net';
import { chromium, type Page } from 'playwright-core';
import { signedIn } from '../e2e/signed-in';
import { read, write } from '../e2e/store';
import type { Account } from '../local-server/accounts';
import { startServer } from '../local-server/server';
import { browserPath } from './browser';

/*
 * Measures how long a tap on "Done" takes to show, stored by then, on a slow phone with a long list and many photos.
 */

const ROOMS = 10;
const TASKS_PER_ROOM = 30;
const PHOTOS = 60;
/**
 * An odd number, so the median is one measured tap: index 10 of the 21 sorted times.
 */
const TAPS = 21;
const SLOWER_PROCESSOR = 4;
const JOB = 111;

// With it the server would speak https.
delete process.env['HOST'];
const server = await startServer(0);
const address = `http://localhost:${(server.address() as AddressInfo).port}`;
const browser = await chromium.launch({ executablePath: browserPath() });
const page = await startWork();
await fillList(page);

const devTools = await page.context().newCDPSession(page);
// Set after the preparation, which therefore runs at full speed; the reload and the taps are
// slowed.
await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER_PROCESSOR });
await page.reload();
// Numbers start at 0, so the last of the 300 tasks is "Task 299".
await page.getByText(`Task ${ROOMS * TASKS_PER_ROOM - 1}`, { exact: true }).waitFor({ timeout: 60_000 });
// The photos are uploaded first, which is another matter.
while (Object.keys((await read(page, 'syncData'))!.data.uploads).length < PHOTOS) {
  await page.waitForTimeout(500);
}
const times: number[] = [];
// Taps the cards 3, 10, 17 and so on up to 143. None comes twice, since a mark already set would
// end its measurement at once.
for (let tap = 0; tap < TAPS; tap++) times.push(await measure(page, tap * 7 + 3));
times.sort((a, b) => a - b);
console.info(`"Done" shows after ${Math.round(times[Math.floor(TAPS / 2)])} ms (median of ${TAPS})`);
await browser.close();
// Connections still open would hold up `close`.
server.closeAllConnections();
server.close();

/** Signs a pro in and brings them to the to-do list of today's job. */
async function startWork(): Promise<Page> {
  const email = 'bench@example.com';
  const storageState = await signedIn(address, email);
  const account = (await (await fetch(`${address}/local/accounts/${email}`)).json()) as Account;
  const job = account.jobs.find(({ id }) => id === JOB)!;
  const home = account.addresses.find(({ id }) => id === job.address_id)!;
  // The phone stands at the address of the job, and without a service worker its requests go to
  // the server.
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    permissions: ['geolocation'],
    geolocation: { latitude: home.latitude, longitude: home.longitude },
    serviceWorkers: 'block',
    storageState,
  });
  // The compiler names functions with a helper that the page doesn't have.
  await context.addInitScript('globalThis.__name = (value) => value');
  const page = await context.newPage();
  await page.goto(`${address}/#/exit-job`);
  await page.getByText('Resume Job').waitFor();
  const startTime = `${job.date} ${job.start_time}`;
  await write(page, {
    job: { id: JOB, startTime, endTime: `${job.date} 23:59`, routeAddress: home.address },
    phoneNumber: '2015550100',
  });
  // Changing only the hash moves to the next screen without loading the page again.
  await page.evaluate(() => void (location.hash = '#/ready-to-leave'));
  // The End key takes a slider to its far end. The steps follow the course of a job, and each
  // press waits for its slider to appear.
  for (const step of ["Tell Client I'm On the Way", "Tell Client I've Arrived", "I'm Inside - Start Job"]) {
    await page.getByRole('slider', { name: step }).press('End');
  }
  await page.getByText('Final Steps').waitFor();
  return page;
}

async function fillList(page: Page): Promise<void> {
  // The first room serves as the pattern for all others and needs at least three tasks, which are
  // repeated in turn.
  const [room] = (await read(page, 'toDos'))!.rooms;
  const rooms = Array.from({ length: ROOMS }, (_, place) => ({
    ...room,
    id: place + 1,
    tasks: Array.from({ length: TASKS_PER_ROOM }, (_, index) => {
      // Runs on across rooms: place 2 and index 5 give 65, so titles and `job_task_id` stay
      // unique.
      const number = place * TASKS_PER_ROOM + index;
      return {
        ...room.tasks[index % 3],
        job_task_id: 5000 + number,
        title: `Task ${number}`,
        photo_notes: [],
      };
    }),
  }));
  const record = (await read(page, 'syncData'))!;
  const uuids = Array.from({ length: PHOTOS }, (_, index) => `photo-${index}`);
  // The record lists only the identifiers. The picture itself goes under a `media/syncData/` key
  // with the same `uuid`, and all 60 share one.
  record.data.beforePhotos = uuids.map((uuid) => ({
    uuid,
    media_format: 'photo',
    category: 'before_job',
  }));
  const photo = await page.evaluate(() => {
    const canvas = document.createElement('canvas');
    canvas.width = 1080;
    canvas.height = 810;
    const context = canvas.getContext('2d')!;
    // Scattered patches give the JPEG detail, as a plain area would shrink to very little. The
    // remainders keep them on the canvas: patch 1 lands at 359, 239 with hue 47.
    for (let patch = 0; patch < 9000; patch++) {
      context.fillStyle = `hsl(${(patch * 47) % 360} 50% 50%)`;
      context.fillRect((patch * 7919) % 1080, (patch * 104729) % 810, 30, 30);
    }
    return canvas.toDataURL('image/jpeg', 0.5);
  });
  await write(page, {
    toDos: { rooms, allRoomsAreEmpty: false },
    syncData: record,
    ...Object.fromEntries(uuids.map((uuid) => [`media/syncData/${uuid}`, photo])),
  });
}

/** From the click to the painted mark. */
async function measure(page: Page, place: number): Promise<number> {
  const done = page.locator('task-card').nth(place).locator('performance-choice label').last();
  await done.scrollIntoViewIfNeeded();
  // Not awaited here, because the promise resolves only after the click below. The listener has to
  // be in place before that click.
  const shown = done.evaluate(
    (label) =>
      new Promise<number>((resolve) => {
        const radio = label.querySelector('input')!;
        // Looks again and again until the radio button is checked. The timeout inside the
        // animation frame then runs after that frame is painted, so the result includes the
        // painting.
        const look = (start: number) => {
          if (!radio.checked) setTimeout(look, 0, start);
          else requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - start)));
        };
        // A click on a label causes a second one on its input, which passes the label too; `once`
        // keeps that from starting another measurement. The time starts at the event's own stamp,
        // on the same clock as `performance.now`.
        label.addEventListener('click', ({ timeStamp }) => setTimeout(look, 0, timeStamp), {
          once: true,
          capture: true,
        });
      }),
  );
  const { x, y } = (await done.boundingBox())!;
  // The button is held for 50 ms, but the click event comes at its release, so the hold isn't
  // counted.
  await page.mouse.click(x + 20, y + 20, { delay: 50 });
  return shown;
}
