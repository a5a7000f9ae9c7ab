/*
 * Works through the to-dos of a job on site and checks that answers survive a reload and reach the
 * server. The first test fills in several kinds of answers, restarts the page, finishes the job
 * and compares what the server has stored. The second changes the to-dos stored in the page to
 * make an answer required, and follows both ways out of the question that this raises.
 */
import { expect } from 'vitest';
import { choice, isDone, job, mark, moments, picture, startWork, task } from './on-site';
import { read, write } from './store';
import { slide, tap, test, top } from './test';

test('keeps what is done through a restart and brings it to the client', async ({ app }) => {
  const page = await startWork(app);
  await mark(page, 'Wipe the counters');
  await task(page, 'Clean the oven')
    .locator('input[type=file]')
    .setInputFiles(await picture(page, 'red'));
  await task(page, 'Clean the oven').getByRole('img', { name: 'Photo:' }).waitFor();
  await mark(page, 'Clean the oven');
  await choice(page, 'Check the supplies').click();
  // Counters, oven and supplies make up the three. The room is then expanded, as the text for the
  // supplies is still to be entered.
  await top(page).getByText('3 of 3 done').waitFor();
  await tap(page, 'Expand');
  // As slowly as people type: the room must not close before they are done.
  await task(page, 'Check the supplies').getByRole('textbox').pressSequentially('12', { delay: 300 });
  await task(page, 'Refill').getByRole('checkbox', { name: 'Soap' }).check();
  await task(page, 'Make the bed').getByRole('radio', { name: 'Blue' }).check();
  const before = top(page).locator('dero-before-after').filter({ hasText: 'Before Photos' });
  await before
    .locator('input[type=file]')
    .setInputFiles([await picture(page, 'blue'), await picture(page, 'green')]);
  // Index 1 is the second photo. Without waiting for it, the count of 1 below could be met before
  // anything was removed.
  await before.getByRole('img', { name: 'Photo:' }).nth(1).waitFor();
  await before.getByRole('button', { name: 'Remove' }).first().click();
  await page.locator('ion-alert').getByRole('button', { name: 'Remove' }).click();
  await expect.poll(() => before.getByRole('img', { name: 'Photo:' }).count()).toBe(1);

  // Drops all that the page held in memory, so whatever shows up afterwards was stored.
  await page.reload();
  await expect.poll(() => isDone(page, 'Check the supplies')).toBe(true);
  // Can be read once, because the poll before has shown that the list is back.
  expect(await isDone(page, 'Scrub the shower')).toBe(false);
  expect(await task(page, 'Check the supplies').getByRole('textbox').inputValue()).toBe('12');
  expect(await task(page, 'Refill').getByRole('checkbox', { name: 'Soap' }).isChecked()).toBe(true);
  await task(page, 'Clean the oven').getByRole('img', { name: 'Photo:' }).waitFor();
  await expect.poll(() => before.getByRole('img', { name: 'Photo:' }).count()).toBe(1);

  // Puts the stored timer at 1970, so no wait measured from it can still be running when the job
  // is finished.
  await write(page, { timer: new Date(0).toISOString() });
  await slide(page, 'Finish Job');
  await tap(page, '5 stars');
  await top(page).getByRole('radio', { name: 'Yes', exact: true }).check();
  await slide(page, 'Save & Finish Job');
  // The server is asked only after this message; earlier, it might not have everything yet.
  await page.getByText('All updates have been saved.').waitFor();

  const { tasks, medias, report, status } = await job(app);
  expect(status).toBe('completed');
  expect(report).toMatchObject({ job_rating: 5, did_to_dos: 'yes' });
  // The pro isn't kept waiting for the last one.
  await expect
    .poll(() => moments(app))
    .toEqual([
      'viewed_cleaning',
      'on_the_way',
      'arrived_at_home',
      'start',
      'finished_to_dos',
      'end',
      'job_synced',
    ]);
  // Gives undefined for a task without options, so a missing answer fails the comparison instead
  // of throwing.
  const answer = (taskId: number) => tasks[taskId].task_options[0]?.json_value;
  expect([1, 2, 3].map((taskId) => tasks[taskId].performance)).toEqual(Array(3).fill('performed'));
  expect([answer(3), answer(6), answer(7)]).toEqual(['12', 'Soap', 'Blue']);
  expect(answer(2)).toEqual([expect.stringContaining('/mw-job-to-dos/111/address-task/111001/')]);
  // The removed photo stays on record, marked as deleted. `!!` turns a missing mark into false.
  expect(Object.values(medias).map(({ category, deleted }) => [category, !!deleted])).toEqual([
    ['before_job', true],
    ['before_job', false],
  ]);
});

test('asks before required answers are skipped', async ({ app }) => {
  const page = await startWork(app);
  const toDos = (await read(page, 'toDos'))!;
  // Changes only the copy in hand; it takes effect once it is written back and the page is loaded
  // anew.
  toDos.rooms[2].tasks[1].options![0].required = true;
  await write(page, { toDos, timer: new Date(0).toISOString() });
  await page.reload();
  await slide(page, 'Finish Job');
  await tap(page, 'Go Back & Finish To-Dos');
  await task(page, 'Look under the bed').getByText('Please enter an answer.').waitFor();
  // Going back has left the answer empty, so the second slide has to ask again before it can be
  // skipped.
  await slide(page, 'Finish Job');
  await tap(page, 'Skip To-Dos');
  await page.waitForURL('**/#/finish-job');
});
