import axe from 'axe-core';
import type { Page, Request } from 'playwright-core';
import { expect } from 'vitest';

const WCAG_AA = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'];
/** How long nothing may have happened for a screen to count as loaded. */
const QUIET_MS = 250;

export const routeOf = (page: Page): string => new URL(page.url()).hash.slice(2);

/** Goes to a route within the running application, which is far quicker than a new start. */
export async function open(page: Page, route: string): Promise<void> {
  const isCovered = await page.evaluate((route) => {
    if (location.hash === `#/${route}`) return false;
    document.querySelectorAll('ion-router-outlet > .ion-page').forEach((screen) => {
      screen.setAttribute('data-left-for', `#/${route}`);
    });
    location.hash = `#/${route}`;
    return !!document.querySelector('ion-alert, ion-modal, ion-toast');
  }, route);
  // What the screen before has laid over the page would be blamed on this one.
  if (isCovered) await page.reload();
}

/** Gives a function that waits until the page has its answers and has stopped changing, and gives its route. */
export function watchLoading(page: Page): () => Promise<string> {
  const pending = new Set<Request>();
  page.on('request', (request) => {
    if (['fetch', 'script'].includes(request.resourceType())) pending.add(request);
  });
  page.on('requestfinished', (request) => pending.delete(request));
  page.on('requestfailed', (request) => pending.delete(request));
  page.on('domcontentloaded', () => pending.clear());

  return async () => {
    const deadline = Date.now() + 30_000;
    for (let before = ''; Date.now() < deadline; await page.waitForTimeout(QUIET_MS)) {
      const now = pending.size ? '' : await page.evaluate(restingState);
      if (now && now === before) return routeOf(page);
      before = now;
    }
    throw new Error(`The screen does not finish loading ${[...pending].map((request) => request.url())}`);
  };
}

/** What is wrong with the screen as it stands: stray values, overflow and barriers. */
export async function problemsOf(page: Page): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(axe.source);
  return [
    ...(await page.evaluate(strayValues)),
    ...(await page.evaluate(overflow)),
    ...(await page.evaluate(brokenWords)),
    ...(await page.evaluate(barriers, WCAG_AA)),
  ];
}

/** Fails for the problems of the screen on top, once it has come to rest. */
export async function expectSound(page: Page): Promise<void> {
  await watchLoading(page)();
  expect(await problemsOf(page)).toEqual([]);
}

// The functions below run in the page.

/** The URL and the text of a screen at rest; nothing while it loads or moves. */
function restingState(): string {
  const shown = (selector: string) =>
    [...document.querySelectorAll(selector)].some((element) => element.checkVisibility());
  const moving = document
    .getAnimations()
    .some(({ playState, effect }) => playState === 'running' && effect?.getTiming().iterations !== Infinity);
  const busy = moving || shown('ion-loading, placeholder-line, .ion-page-invisible');
  const hasArrived = shown(`ion-router-outlet > .ion-page:not([data-left-for="${location.hash}"])`);
  return busy || !hasArrived ? '' : location.hash + document.body.innerText;
}

function strayValues(): string[] {
  const texts: string[] = [document.title];
  for (const element of document.body.querySelectorAll('*')) {
    if (!element.checkVisibility()) continue;
    for (const node of element.childNodes) if (node instanceof Text) texts.push(node.data);
    for (const name of ['alt', 'aria-label', 'placeholder']) texts.push(element.getAttribute(name) ?? '');
    if (element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement)
      texts.push(element.value);
  }
  return texts
    .filter((text) => /undefined|\bnull\b|NaN|\[object Object]|Invalid Date|<\/?\w+>|&\w+;/.test(text))
    .map((text) => `stray value in "${text.trim()}"`);
}

/** What sticks out of the window, other than within something narrower that is meant to scroll or clip it. */
function overflow(): string[] {
  const sticksOut = (element: Element) => {
    const range = document.createRange();
    range.selectNodeContents(element);
    const boxes = [element.getBoundingClientRect()];
    if (!element.children.length) boxes.push(range.getBoundingClientRect());
    return boxes.some(({ left, right, width }) => width > 1 && (left < -1 || right > innerWidth + 1));
  };
  const isHeld = (element: Element | null): boolean => {
    if (!element || element.matches('.ion-page, ion-content, body')) return false;
    const { overflowX } = getComputedStyle(element);
    const isPageFrame = element.clientHeight > innerHeight / 2 && element.clientWidth >= innerWidth;
    return (overflowX !== 'visible' && !isPageFrame && !sticksOut(element)) || isHeld(element.parentElement);
  };
  const found = [...document.querySelectorAll('.ion-page *')].filter(
    (element) =>
      element.checkVisibility({ visibilityProperty: true }) &&
      sticksOut(element) &&
      !(
        getComputedStyle(element).overflowX !== 'visible' &&
        element.getBoundingClientRect().right <= innerWidth
      ) &&
      !isHeld(element.parentElement),
  );
  return found
    .filter((element) => !found.includes(element.parentElement!))
    .map((element) => `overflow of <${element.localName}> "${element.textContent.trim().slice(0, 40)}"`);
}

/** Words that go on in the next line for want of room, as only addresses may. */
function brokenWords(): string[] {
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  const range = document.createRange();
  const found: string[] = [];
  for (let node = texts.nextNode() as Text | null; node; node = texts.nextNode() as Text | null) {
    if (!node.parentElement!.checkVisibility()) continue;
    for (const { 0: word, index } of node.data.matchAll(/[^\s-]+/g)) {
      range.setStart(node, index);
      range.setEnd(node, index + word.length);
      const lines = new Set(Array.from(range.getClientRects(), ({ top }) => top));
      if (lines.size > 1 && !/[@/]/.test(word)) found.push(`broken word "${word}"`);
    }
  }
  return found;
}

async function barriers(tags: string[]): Promise<string[]> {
  const checker = (window as unknown as { axe: typeof axe }).axe;
  const { violations } = await checker.run({ runOnly: tags, resultTypes: ['violations'], iframes: false });
  return violations.map(({ id, nodes: [{ target, failureSummary }, ...more] }) => {
    const reason = failureSummary?.split('\n')[1].trim();
    return `${id} at ${target.join(' ')}${more.length ? ` and ${more.length} more` : ''}: ${reason}`;
  });
}
