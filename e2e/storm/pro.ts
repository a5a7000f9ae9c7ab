import { appendFileSync } from 'node:fs';
import { setTimeout as sleep } from 'node:timers/promises';
import { isDeepStrictEqual } from 'node:util';
import { type CDPSession, errors, type Locator, type Page } from 'playwright-core';
import { expect } from 'vitest';
import type { DidToDos } from '@/workflow/progress';
import { at } from '../../local-server/clock';
import { home, job, picture } from '../on-site';
import { read, write } from '../store';
import { slide, tap, top, type App } from '../test';
import { type Card, readCards } from './cards';
import { type Change, mayHaveBecome } from './change';
import type { Random } from './random';
import type { Weather } from './weather';

const ANSWERS: [label: string, value: DidToDos][] = [
  ['Yes', 'yes'],
  ['No - To-Dos were not accurate', 'no_not_accurate'],
  ['No - Client asked for other things', 'no_client_asked_other_things'],
];

/** Notes a change just before it is made. */
type Begin = (change: Change) => unknown;

/** Works through a job whatever the weather, on a phone that may go off at any moment. */
export class Pro {
  /** What the list has shown as recorded. */
  readonly cards = new Map<string, Card>();
  /** The word on the job that is recorded, and those that may have been as the phone went off. */
  verdicts: { job_rating: number; did_to_dos: DidToDos }[] = [];
  /** The change that was under way when the phone went off: it may count or not. */
  private unsure?: { title: string; change: Change };
  private phone?: CDPSession;
  private toDo: number;
  private photos = 0;
  private surprises = 0;
  private finished = false;

  constructor(
    private readonly app: App,
    readonly jobId: number,
    private readonly weather: Weather,
    private readonly random: Random,
    /** Where the pro writes down what happens. */
    private readonly diary: string,
    public page: Page,
  ) {
    this.toDo = 12 + random(5);
  }

  async work(): Promise<void> {
    const context = this.page.context();
    const { latitude, longitude } = await home(this.app, this.jobId);
    await context.setGeolocation({ latitude, longitude });
    await this.switchOn();
    for (let step = 0; !this.finished; step++) {
      expect(step, 'steps').toBeLessThan(200);
      if (step > 80) await this.weather.change('clear');
      else if (!this.random(3)) await this.weather.change();
      const failure = !this.random(7) && sleep(this.random(900)).then(() => this.switchOff());
      context.setDefaultTimeout(this.patience);
      try {
        await this.goOn();
        this.surprises = 0;
      } catch (surprise) {
        await this.lookAgain(surprise);
      }
      if (!failure) continue;
      await failure;
      await this.switchOn();
    }
  }

  /** On a busy machine everything takes longer than the pro thinks at first. */
  private get patience(): number {
    return 4000 + 2000 * this.surprises;
  }

  /** Other screens and dialogs come up while the pro reaches for one. */
  private async lookAgain(surprise: unknown): Promise<void> {
    if (this.page.isClosed()) return this.tell('(the phone goes off)');
    if (surprise instanceof errors.TimeoutError && this.surprises++ < 10) {
      this.tell(surprise.message.split('\n', 3).join());
      // Who gets nowhere for a while looks for a signal and starts the phone anew.
      if (this.surprises % 3) return;
      await this.weather.change('clear');
      return this.switchOn();
    }
    this.tell(String(surprise));
    await this.page.screenshot({ path: this.diary.replace('txt', 'png') });
    throw surprise;
  }

  /** As after an empty battery: the application starts with the jobs. */
  private async switchOn(): Promise<void> {
    const context = this.page.context();
    await this.switchOff();
    this.page = await context.newPage();
    this.page.on('dialog', (dialog) => dialog.accept());
    this.phone = await context.newCDPSession(this.page);
    await this.weather.reach(this.phone);
    await this.page.goto(`${this.app.address}/#/jobs`, { waitUntil: 'commit' });
  }

  private async switchOff(): Promise<void> {
    const closed = this.page.close().then(() => true);
    // Chromium forgets to close a page that has just begun to load something else.
    while (!(await Promise.race([closed, sleep(3000)]))) await this.phone?.send('Page.close').catch(() => {});
  }

  /** Takes the next step that the screen offers. */
  private async goOn(): Promise<void> {
    const { page } = this;
    const screen = top(page);
    await screen.waitFor();
    if (await page.locator('complete-job-modal').isVisible()) return this.complete();
    const onward = this.onward();
    if (await onward.isVisible()) {
      // Without a signal the way leads back to the work, if there is any yet.
      if (!(await read(page, 'toDos'))) await this.weather.change('clear');
      return onward.click();
    }
    this.tell(`${new URL(page.url()).hash} ${this.weather.sky}`);
    switch (new URL(page.url()).hash) {
      case '#/ready-to-leave':
        return this.slide("Tell Client I'm On the Way");
      case '#/on-the-way':
        return this.slide("Tell Client I've Arrived");
      case '#/arrived-at-job':
        return this.slide("I'm Inside - Start Job");
      case '#/to-dos':
        return this.clean();
      case '#/finish-job':
        return this.judge();
      case '#/success':
        return page.locator('success-page').getByRole('button', { disabled: false }).last().click();
      case '#/jobs':
        return this.openJob();
      default:
        await sleep(300);
        throw new errors.TimeoutError('There is nothing to do here');
    }
  }

  /** Of the dialog that comes up in the place of the jobs while there is no signal, or of a failed load. */
  private onward(): Locator {
    return top(this.page)
      .getByRole('button', {
        name: /Continue Job Offline|^Try Again/,
        // One that is just closing doesn't count.
        disabled: false,
      })
      .first();
  }

  /** The list of jobs leads to the step that the job has reached. */
  private async openJob(): Promise<void> {
    const { app, jobId, page } = this;
    const { date, start_time, status } = await job(app, jobId);
    if (status === 'completed' && !(await read(page, 'jobId'))) {
      this.finished = true;
      return;
    }
    const { customer_id } = await home(app, jobId);
    const { first_name, last_name } = (await app.stored()).customers.find(({ id }) => id === customer_id)!;
    const start = at(date, start_time).format('h:mma');
    const card = top(page)
      .locator('job-entry')
      .filter({ hasText: `${first_name} ${last_name[0]}.` })
      .filter({ hasText: start });
    // A week that couldn't be refreshed shows both.
    await card.or(this.onward()).first().waitFor();
    if (await this.onward().isVisible()) return;
    await card.click();
    await this.until(async () => !page.url().endsWith('#/jobs'), this.patience);
  }

  private async slide(name: string): Promise<void> {
    const { page } = this;
    const address = page.url();
    const slider = top(page).getByRole('slider', { name, disabled: false });
    await slide(page, name);
    await sleep(200);
    // Until the next screen or dialog, or the reason why there is none.
    const over = async () =>
      page.url() !== address || (await slider.isVisible()) || (await page.locator('ion-modal').isVisible());
    await this.until(over, 40_000);
  }

  /** Ends with the page, unlike Vitest's own waiting. */
  async until(condition: () => Promise<boolean>, timeout = 20_000): Promise<void> {
    const end = Date.now() + timeout;
    while (!(await condition())) {
      if (Date.now() > end) throw new errors.TimeoutError(`Waited ${timeout} ms`);
      await sleep(100);
    }
  }

  private async clean(): Promise<void> {
    const { page } = this;
    await top(page).getByText('Final Steps').waitFor();
    await this.compare();
    if (this.toDo-- <= 0) {
      await write(page, { timer: new Date(0).toISOString() });
      return this.slide('Finish Job');
    }
    const cards = await top(page).locator('task-card, dero-before-after').all();
    await this.change(cards[this.toDo % cards.length]);
  }

  /** Everything that was shown as recorded is still there. */
  private async compare(): Promise<void> {
    let shown = await this.look();
    const isKept = ([title, card]: [string, Card]) =>
      title in shown &&
      (title === this.unsure?.title
        ? mayHaveBecome(card, this.unsure.change, shown[title])
        : isDeepStrictEqual(card, shown[title]));
    const lost = () => [...this.cards].filter((card) => !isKept(card));
    // Photos come up a little later than their cards.
    await this.until(async () => {
      shown = await this.look();
      const photos = Object.values(shown).flatMap(({ photos }) => photos);
      return !lost().length && !photos.includes('none') && photos.length === (await this.countStoredPhotos());
    }).catch((failure) => {
      if (!(failure instanceof errors.TimeoutError)) throw failure;
      expect(shown).toMatchObject(Object.fromEntries(lost()));
      throw failure;
    });
    for (const [title, card] of Object.entries(shown)) this.cards.set(title, card);
    this.unsure = undefined;
  }

  private async countStoredPhotos(): Promise<number> {
    const { todos, beforePhotos, afterPhotos } = (await read(this.page, 'syncData'))!.data;
    const answers = todos.flatMap(({ options }) => options.map(({ value }) => value));
    const medias = [...beforePhotos, ...afterPhotos].filter(({ deleted }) => !deleted);
    return medias.length + answers.filter(Array.isArray).flat().length;
  }

  private async look(): Promise<Record<string, Card>> {
    for (const room of await top(this.page).getByText('Expand').all()) await room.click();
    return readCards(this.page);
  }

  private async change(card: Locator): Promise<void> {
    const { page, random } = this;
    // What is off screen has no inner text.
    const title = (await card.locator('.body-text').first().textContent())!;
    const before = this.cards.get(title)!;
    const begin = (change: Change) => (this.unsure = { title, change });
    const fields = card.locator(
      'input[type=file], custom-field :is(textarea, input:not([type=radio]:checked))',
    );
    const remove = card.getByRole('button', { name: 'Remove' });
    const kinds = [
      before.done !== undefined && (() => this.mark(card, !before.done, begin)),
      (await fields.count()) && (async () => this.fill(fields.nth(random(await fields.count())), begin)),
      (await remove.count()) && (() => this.remove(remove.first(), before.photos[0], begin)),
    ].filter((kind) => !!kind);

    this.tell(`  ${title} ${JSON.stringify(before)}`);
    // Each field gets something to lose before a mark or another answer has its turn.
    const isEmpty = !before.answer && !before.photos.length;
    await (isEmpty ? kinds.at(-1)! : kinds[random(kinds.length)])();
    await this.until(async () => !isDeepStrictEqual((await this.look())[title], before));
    this.cards.set(title, (await this.look())[title]);
    this.unsure = undefined;
    if (!random(3)) await write(page, { lastStoreToDosAndSyncJobTime: 0 });
  }

  private mark(card: Locator, done: boolean, begin: Begin): Promise<void> {
    begin({ done });
    return card.getByRole('radio', { name: done ? 'Done' : 'Not Done', exact: true }).click();
  }

  private async fill(field: Locator, begin: Begin): Promise<void> {
    const { page, random } = this;
    const type = await field.getAttribute('type');
    if (type === 'file') {
      const colours = Array.from({ length: 1 + random(2) }, () => `rgb(${this.jobId}, ${++this.photos}, 0)`);
      begin({ addedPhotos: colours.length });
      await field.setInputFiles(await Promise.all(colours.map((colour) => picture(page, colour))));
    } else if (type === 'radio' || type === 'checkbox') {
      const label = await field.evaluate((input) =>
        input.closest('mat-radio-button, mat-checkbox')!.textContent.trim(),
      );
      begin(type === 'radio' ? { answer: label } : { box: label });
      await field.click();
    } else {
      const text = `${random(1e6)}`;
      begin({ answer: text });
      await field.fill(text);
      // Text shows before it is stored.
      await this.until(async () => JSON.stringify(await read(page, 'syncData')).includes(text));
    }
  }

  private async remove(button: Locator, removedPhoto: string, begin: Begin): Promise<void> {
    begin({ removedPhoto });
    await button.click();
    if (this.weather.sky === 'offline') return;
    await this.page.locator('ion-alert').getByRole('button', { name: 'Remove' }).click();
  }

  private async judge(): Promise<void> {
    const rating = 1 + this.random(5);
    await tap(this.page, rating === 1 ? '1 star' : `${rating} stars`);
    const [name, did_to_dos] = ANSWERS[this.random(ANSWERS.length)];
    await top(this.page).getByRole('radio', { name, exact: true }).check();
    const verdict = { job_rating: rating, did_to_dos };
    this.verdicts.push(verdict);
    await this.slide('Save & Finish Job');
    this.verdicts = [verdict];
  }

  private async complete(): Promise<void> {
    const dialog = this.page.locator('complete-job-modal');
    const ok = dialog.getByRole('button', { name: 'Ok' });
    const again = dialog.getByRole('button', { name: 'Try Sync Again' });
    await ok.or(again).waitFor({ timeout: 60_000 });
    if (await again.isVisible()) return again.click();
    await dialog.getByText('All updates have been saved.').waitFor();
    await ok.click();
    this.finished = true;
  }

  private tell(text: string): void {
    appendFileSync(this.diary, `${Math.round(performance.now() / 1000)} ${text}\n`);
  }
}
