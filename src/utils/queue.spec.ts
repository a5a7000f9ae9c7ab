/*
 * Checks order, sharing and survival of a failure on one queue, with timed work that logs its name
 * as it ends.
 */
import { sleep } from './async-helpers';
import { Queue } from './queue';

it('runs work in its order, and shares what has not begun', async () => {
  const queue = new Queue();
  const log: string[] = [];
  const work = (name: string, ms: number) => async () => {
    await sleep(ms);
    log.push(name);
    return name;
  };
  const slow = queue.share('list', work('slow', 5));
  const failing = queue.add(() => Promise.reject(new Error()));
  // Lets "slow" begin, which frees the name "list"; otherwise the next call would get the promise
  // of "slow".
  await sleep(1);
  const [next, shared] = [queue.share('list', work('next', 1)), queue.share('list', work('dropped', 1))];
  await expect(failing).rejects.toThrow();
  expect(await Promise.all([slow, next, shared])).toEqual(['slow', 'next', 'next']);
  await queue.idle();
  expect(log).toEqual(['slow', 'next']);
});
