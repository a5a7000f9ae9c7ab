import { mkdirSync, rmSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { home, job, JOB, openJob } from './on-site';
import { read } from './store';
import { type Card, coloursAt } from './storm/cards';
import { Pro } from './storm/pro';
import { randomNumbers } from './storm/random';
import { Weather } from './storm/weather';
import { setClock, test, type App } from './test';

const EVENING_JOB = 112;

/** Of requests that were lost or refused where nobody waits for them. */
const EXPECTED = /Something went wrong|Please try again later|ConnectionError|dynamically imported module/;

const seed = Number(process.env['SEED']);
const count = Number(process.env['STORMS'] ?? 3);
const seeds = seed ? [seed] : Array.from({ length: count }, (_, index) => index + 1);

test.concurrent.for(seeds)(
  'loses nothing in storm %i',
  // Work that is lost once in two storms is lost all the same.
  { timeout: 900_000, retry: 0 },
  async (seed, { app, onTestFinished }) => {
    const diary = `test-results/storm-${seed}.txt`;
    mkdirSync('test-results', { recursive: true });
    rmSync(diary, { force: true });
    const weather = new Weather(app.address, randomNumbers(seed));
    app.address = await weather.begin();
    onTestFinished(() => weather.end());
    const otherJobs = async () =>
      (await app.stored()).jobs.filter(({ id }) => id !== JOB && id !== EVENING_JOB);
    const untouched = await otherJobs();
    const page = await openJob(app);
    const morning = new Pro(app, JOB, weather, randomNumbers(-seed), diary, page);
    await morning.work();

    await page.context().addInitScript(setClock, 8.5 * 60 * 60 * 1000);
    const evening = new Pro(app, EVENING_JOB, weather, randomNumbers(-2 * seed), diary, morning.page);
    await evening.work();

    await weather.change('clear');
    // A moment that the storm kept back is tried again after half a minute.
    await evening.until(async () => !(await read(evening.page, 'unsentMoments'))?.length, 45_000);
    app.faults = app.faults.filter((fault) => !EXPECTED.test(fault));
    expect(await otherJobs()).toEqual(untouched);
    await compare(app, morning, evening.page);
    await compare(app, evening, evening.page);
  },
);

/** The server has what the pro was shown as recorded, and has it once. */
async function compare(app: App, { cards, jobId, verdicts }: Pro, page: Page): Promise<void> {
  const { tasks, medias, moments, report, status, ruzurozoro_job_id } = await job(app, jobId);
  const { rooms, customer_id, latitude, longitude } = await home(app, jobId);
  expect(status).toBe('completed');
  const { job_rating, did_to_dos } = report as Pro['verdicts'][number];
  expect(verdicts).toContainEqual({ job_rating, did_to_dos });

  const steps = Object.values(moments).map(({ moment }) => moment);
  for (const step of ['on_the_way', 'arrived_at_home', 'start', 'finished_to_dos', 'end']) {
    expect(steps.filter((moment) => moment === step)).toEqual([step]);
  }
  // Each job has a home of its own, so this also finds the moments of one filed under the other.
  for (const moment of Object.values(moments)) {
    expect([moment.latitude, moment.longitude], moment.moment).toEqual([latitude, longitude]);
  }

  const folder = `/customers/${customer_id}/jobs/${jobId}/ruzurozoro-jobs/${ruzurozoro_job_id}/`;
  for (const { media_url } of Object.values(medias)) expect(media_url).toContain(folder);

  const present = (address: string) => !address.includes('deleted=true');
  const sent: Record<string, Card> = {};
  for (const { id, title } of rooms.flatMap((room) => room.tasks)) {
    const answer = tasks[id]?.task_options[0]?.json_value ?? '';
    const photos = Array.isArray(answer) ? answer.filter(present) : [];
    for (const address of photos) expect(address).toContain(`/mw-job-to-dos/${jobId}/`);
    sent[title] = {
      done: tasks[id]?.performance === 'performed',
      answer: Array.isArray(answer) ? '' : `${answer}`,
      photos: await coloursAt(page, photos),
    };
  }
  for (const [title, category] of [
    ['Before Photos', 'before_job'],
    ['After Photos', 'after_job'],
  ]) {
    const kept = Object.values(medias).filter((media) => media.category === category && !media.deleted);
    const photos = await coloursAt(
      page,
      kept.map(({ media_url }) => media_url),
    );
    sent[title] = { answer: '', photos };
  }
  // The photos of a field come in the order in which they were uploaded.
  const sorted = (card: Card) => ({ ...card, photos: card.photos.toSorted() });
  for (const [title, card] of cards) expect(sorted(sent[title]), title).toEqual(sorted(card));
}
