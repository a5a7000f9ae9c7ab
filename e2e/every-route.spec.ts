// The route table is loaded without a build, so its classes are compiled as they load.
import '@angular/compiler';
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import type { RouteEntry } from '@/core/navigation/route-entry';
import { nameFor, type Account } from '../local-server/accounts';
import { arrive, openJob, startWork } from './on-site';
import { open, problemsOf, routeOf, watchLoading } from './screen-checks';
import { slide, test, type App } from './test';

/*
 * Opens every route of the route table on a narrow phone. A screen that leaves for lack of handed-over
 * parameters must do so without an error. `ROUTES='^(team|proposal)' npm run e2e -- every-route` opens only
 * the paths that match.
 */

// Not imported by name, which would make the whole application part of the tests' type check.
const table = '@/app/routes';
const { routes } = (await import(/* @vite-ignore */ table)) as { routes: RouteEntry[] };

/** Who opens a route: the first whose pattern matches its path. */
const VISITORS: { name: string; paths: RegExp; begin: (app: App) => Promise<Page> }[] = [
  {
    name: 'a guest',
    paths: /^(introduction|login|forgot-password|create-account|shared-|complete-to-do-list)|:token|:uuid/,
    begin: (app) => app.visit('login'),
  },
  { name: 'a pro who must check in', paths: /^check-in/, begin: signIn('checkin') },
  { name: 'a pro before a job', paths: /^ready-to-leave/, begin: openJob },
  {
    name: 'a pro on the way',
    paths: /^(on-the-way|cancel-job|learn-about-teams|job-messages)/,
    begin: setOut,
  },
  { name: 'a pro at the door', paths: /^(arrived-at-job|cant-access|client-refused)/, begin: arrive },
  { name: 'a pro at work', paths: /^(to-dos|finish-|exit-job|other-job-in-progress)/, begin: startWork },
  {
    name: 'a new pro',
    paths: /^((new|existing)-clients|account-info|background-check|receive-payments|start-earning)|community/,
    begin: signIn('new'),
  },
  { name: 'a pro', paths: /./, begin: signIn() },
];

function signIn(variant?: string) {
  return (app: App) => app.signIn('search', { variant });
}

async function setOut(app: App): Promise<Page> {
  const page = await openJob(app);
  await slide(page, "Tell Client I'm On the Way");
  await page.waitForURL('**/#/on-the-way');
  return page;
}

/** Values of the seed for a path's parameters, by "<first segment>:<name>" or else by ":<name>". */
function seedValues(account: Account): Record<string, string | number | undefined> {
  const disputed = account.jobs.find(({ dispute }) => dispute);
  return {
    ':addressId': 21,
    ':cancelType': 'job',
    ':clientId': 21,
    ':conciergeItemId': account.tickets[0]?.id,
    ':destination': 'google_places',
    ':disputeItemId': disputed?.dispute?.concierge_item_id,
    ':email': 'newcomer@example.com',
    ':hkJobId': 601,
    ':jobId': 101,
    ':pageTitle': 'locations-i-serve',
    ':paymentId': account.payouts[0]?.id,
    ':proposalId': account.proposals[0]?.id,
    ':redirectJobId': 124,
    ':requirement': 'existing_clients',
    ':srcId': 204,
    ':uuid': nameFor(account, 'job-203'),
    'password-update:token': nameFor(account, 'password'),
    'private-change-status:jobId': 202,
    'private-job-messages:jobId': 203,
    'private-job:jobId': 203,
    'shared-job:uuid': nameFor(account, 'job-111'),
    'shared-to-do-list:uuid': nameFor(account, 'list-21'),
    'to-do-list:uuid': nameFor(account, 'list-1'),
    'undo-cancellation:jobId': 123,
  };
}

const wanted = new RegExp(process.env['ROUTES'] ?? '');
const allPaths = routes.flatMap(({ path, redirectTo }) =>
  path && !redirectTo && wanted.test(path) ? path : [],
);

const ROUTES_PER_BROWSER = 25;
const rounds = VISITORS.flatMap((visitor) => {
  const own = allPaths.filter((path) => VISITORS.find(({ paths }) => paths.test(path)) === visitor);
  return Array.from({ length: Math.ceil(own.length / ROUTES_PER_BROWSER) }, (_, index) => {
    const paths = own.slice(index * ROUTES_PER_BROWSER, (index + 1) * ROUTES_PER_BROWSER);
    return { ...visitor, paths, first: paths[0] };
  });
});

test.concurrent.for(rounds)(
  'shows $name sound screens, from $first on',
  { timeout: 300_000 },
  async ({ name, begin, paths }, { app }) => {
    // Wider than the screen.
    app.email = app.email.replace('@', '.with.a.long.address@');
    const page = await begin(app);
    await page.setViewportSize({ width: 320, height: 640 });
    await page.emulateMedia({ reducedMotion: 'reduce' });
    const loaded = watchLoading(page);
    const values = seedValues(await app.stored());
    const left: string[] = [];

    async function check(url: string): Promise<string[]> {
      await open(page, url);
      const shown = await loaded();
      if (name !== 'a guest' && /^(introduction|login)$/.test(shown)) return ['the pro was signed out'];
      // The two that screens fall back to have their own turn.
      const hasLeft = (now: string) => now !== url && /^(dashboard|jobs)$/.test(now);
      const found = hasLeft(shown) ? [] : await problemsOf(page);
      if (routeOf(page) !== url) left.push(url);
      // On a busy machine a screen may leave only now.
      return hasLeft(routeOf(page)) ? [] : found;
    }

    await loaded();
    const problems: string[] = [];
    for (const path of paths) {
      const url = path.replace(/:\w+/g, (key) => `${values[path.split('/')[0] + key] ?? values[key] ?? 1}`);
      const found = await check(url).catch((failure) => [String(failure)]);
      problems.push(...[...found, ...app.faults.splice(0)].map((problem) => `${url}: ${problem}`));
    }
    if (process.env['ROUTES'] && left.length) console.info(`Left at once, so not seen: ${left.join(', ')}`);
    expect(problems).toEqual([]);
  },
);
