/*
 * Checks the server's address, the secrets it keeps and its sense of date, partly in servers
 * started inside this process and partly through the shared app fixture. Servers started here ask
 * for port 0, so the real port has to be read from server.address(). Clock and environment are
 * changed for the whole process, so they are set before the server or the seed reads them.
 */
import type { AddressInfo } from 'node:net';
import { chromium } from 'playwright-core';
import { afterEach, expect, inject, vi } from 'vitest';
import { accountOf, nameFor } from '../local-server/accounts';
import { now } from '../local-server/clock';
import { seed } from '../local-server/seed/seed';
import { startServer } from '../local-server/server';
import { test } from './test';

// Without this, a later test would inherit the HOST or the date of an earlier one.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

/** Sets the clock of the server code in this process. */
function setServerTime(time: string): void {
  // Shifts Date by the gap between the wanted time and now(): if now() reads two days too early,
  // Date moves two days ahead. Timers stay real, so requests still run.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + Date.parse(time) - now().valueOf() });
}

test.for([
  [undefined, '127.0.0.1'],
  ['0.0.0.0', '0.0.0.0'],
])('with HOST %s listens on %s', async ([host, address]) => {
  // Undefined removes the variable, so the first row tests the default.
  vi.stubEnv('HOST', host);
  const server = await startServer(0);
  const listening = server.address() as AddressInfo;
  // The address was read first, since a closed server has none.
  server.close();
  expect(listening.address).toBe(address);
});

test('gives a phone in the same network what browsers keep for secure pages', async ({ onTestFinished }) => {
  vi.stubEnv('HOST', '0.0.0.0');
  const server = await startServer(0);
  onTestFinished(() => void server.close());
  // Browsers treat localhost as secure even over plain HTTP, so another host name has to lead to
  // this machine.
  const browser = await chromium.launch({
    executablePath: inject('browser'),
    args: ['--host-resolver-rules=MAP phone.test 127.0.0.1'],
  });
  onTestFinished(() => browser.close());
  const page = await browser.newPage({ ignoreHTTPSErrors: true });
  await page.goto(`https://phone.test:${(server.address() as AddressInfo).port}`);
  expect(await page.evaluate(() => isSecureContext)).toBe(true);
});

test('tells nobody the password of an account', async ({ app }) => {
  const body = JSON.stringify({ email: app.email, password: 'a secret of mine' });
  await fetch(`${app.address}/api/v1/ruzurozoro/sign-up`, { method: 'POST', body });
  expect(JSON.stringify(await app.stored())).not.toContain('a secret of mine');
});

test('keeps an uploaded page away from the token', async ({ app }) => {
  const url = `${app.address}/media/local/page.html`;
  // Had the script run, "Nothing" would be gone, even with no token stored.
  const body = `<p>Nothing</p><script>document.body.textContent = localStorage.dero_token</script>`;
  await fetch(url, { method: 'PUT', body, headers: { 'Content-Type': 'text/html' } });
  const page = await app.signIn('search');
  const response = await page.goto(url);
  expect(await page.locator('body').innerText()).toBe('Nothing');
  expect(response!.headers()['x-content-type-options']).toBe('nosniff');
  // The blocked script is an expected fault; others stay in the list.
  app.faults = app.faults.filter((fault) => !fault.includes('sandboxed'));
});

// Friday noon still counts for the same day, while Saturday waits six days for the next Friday.
test.for([
  ['2026-05-15T12:00', 'Friday 5/15'],
  ['2026-05-16T12:00', 'Friday 5/22'],
])('on %s expects the payout on %s', async ([time, estimated_arrival], { onTestFinished }) => {
  setServerTime(time);
  const server = await startServer(0);
  onTestFinished(() => void server.close());
  const address = `http://localhost:${(server.address() as AddressInfo).port}`;
  const token = nameFor(accountOf('payout@example.com'), 'token');
  const response = await fetch(`${address}/api/v1/ruzurozoro/payments/estimated-payment-snapshot`, {
    headers: { Authorization: `Bearer ${token}` },
  });
  expect(await response.json()).toMatchObject({ estimated_arrival });
});

test.for(['09:00', '16:00'])('gives "selfie+" a job that needs a selfie at %s', (time) => {
  setServerTime(`2026-05-13T${time}`);
  const today = seed('selfie+1@example.com').jobs.filter(({ date }) => date === '2026-05-13');
  expect(today.map(({ service_key }) => service_key)).toContain('dero');
});
