/*
 * Lists what is measured of the app, with the most that each figure may reach, and holds the
 * measurements of its start. An entry's `measure` takes a phone and gives one number in the
 * entry's unit. Times of the start come from the page's own clock, which begins with the
 * navigation, so the phone is slowed down before the page is opened. The three figures about 5000
 * items come from one scroll that they share.
 */
import { gzipSync } from 'node:zlib';

import type { Response } from '@playwright/test';

import { openApp, settled, signIn } from '../e2e/support/open_app.ts';
import { findLongList, timeChatScrolling, timeReadingOn } from './long_list.ts';
import { timeMapPanning } from './map_panning.ts';
import type { Phone } from './phone.ts';
import {
  timeFreezing,
  timeGoingBack,
  timeItemDetails,
  timeItemOpening,
  timeListOpening,
  timePhotos,
  timeSignIn,
  timeTab,
  timeTyping,
} from './reactions.ts';

export interface Measurement {
  readonly name: string;
  readonly unit: 'ms' | 'KB' | 'MB' | 'rows';
  /** The most that is still good. */
  readonly limit: number;
  /** How often it is measured; 5 times when absent. */
  readonly rounds?: number;
  /** Gets a phone on which nothing is loaded yet, and slows it down for what counts. */
  measure(phone: Phone): Promise<number>;
}

/**
 * Sorts a copy and takes the middle: 90, 300 and 80 give 90, so one slow round does no harm. Of an
 * even number it takes the upper of the middle two, and of none it gives NaN.
 */
export function median(values: readonly number[]): number {
  return values.toSorted((one, other) => one - other)[Math.floor(values.length / 2)] ?? Number.NaN;
}

async function timeFirstPaint({ page, slowDown }: Phone): Promise<number> {
  await slowDown();
  await page.goto('/');
  return page.evaluate(
    () =>
      new Promise<number>((resolve) => {
        // `buffered` also hands over a paint that came before the observer; without it, the
        // promise might never resolve.
        new PerformanceObserver((list) => {
          const [first] = list.getEntriesByName('first-contentful-paint');
          if (first) resolve(first.startTime);
        }).observe({ type: 'paint', buffered: true });
      }),
  );
}

/** A new installation starts with the set-up, and that is there when "Go!" can be pressed. */
async function timeFirstPage({ page, slowDown }: Phone): Promise<number> {
  await slowDown();
  await page.goto('/');
  const time = await page.waitForFunction(() => {
    const go = [...document.querySelectorAll('button')].find((button) => button.textContent === 'GO!');
    const { x, y } = go?.getBoundingClientRect() ?? {};
    // The button counts once a point 30 to the right of its corner and 10 below hits the button
    // itself, and nothing that covers it. Until there is a button, `x` is undefined and the wait
    // goes on.
    return x && y && document.elementFromPoint(x + 30, y + 10) === go && performance.now();
  });
  return Number(await time.jsonValue());
}

async function weighFirstPage(phone: Phone): Promise<number> {
  // What was fetched is imported from the browser's cache, and weighs nothing there.
  const scripts = new Map<string, Response>();
  // Listens before the page is opened, or the first scripts would be missed. With the address as
  // key, a script that is answered twice is weighed once.
  phone.page.on('response', (response) => {
    if (new URL(response.url()).pathname.endsWith('.js')) scripts.set(response.url(), response);
  });
  await timeFirstPage(phone);
  const bodies = await Promise.all([...scripts.values()].map((script) => script.body()));
  // Each script is compressed by itself: two that shrink to 51,200 bytes each make 100 KB.
  return bodies.reduce((sum, body) => sum + gzipSync(body).length, 0) / 1024;
}

const homeCard = '[data-page=MainShell][data-sight=shown] article';

/** A back end that is far away, or has much to do, answers so much later. */
const slowAnswer = { path: '*', delay: 450, times: 1000 };

/** A member comes back to the app, whose files the device has. */
async function timeReturn(
  { page, slowDown }: Phone,
  { path = '/', shown = homeCard, isFar = false } = {},
): Promise<number> {
  const device = { splashMilliseconds: 3000 };
  // This first opening signs the member in and lets the device fetch the files; only the second
  // one, below, is timed.
  await openApp(page, { preferences: settled, token: await signIn(page), device, path });
  await page.locator(shown).first().waitFor();
  await page.waitForTimeout(3000);
  if (isFar) await page.request.post('/stand-ins/back-end/next', { data: slowAnswer });
  await slowDown();
  // Goes on as soon as the page begins to arrive. After a wait for its `load` event, the card
  // might have been there for a while, and the time would be too long.
  await page.goto(path, { waitUntil: 'commit' });
  const time = await page.waitForFunction(
    (selector) => document.querySelector(selector) && performance.now(),
    shown,
  );
  // Late answers end before the back end does.
  await page.waitForLoadState('networkidle');
  // The time was taken inside the page before, so neither this nor the wait above adds to it.
  await page.request.post('/stand-ins/back-end/reset', { data: {} });
  return Number(await time.jsonValue());
}

const orderLink = {
  path: '/en/orderdetails?orderId=order-pendingapproval-zoom-lens-70-200-mm-faisal',
  shown: '[data-page=RequestDetailsScreen][data-sight=shown] h2',
};

export const measurements: readonly Measurement[] = [
  { name: 'first paint', unit: 'ms', limit: 1000, measure: timeFirstPaint },
  { name: 'first usable page, with its splash', unit: 'ms', limit: 4000, measure: timeFirstPage },
  { name: 'JavaScript until the first usable page, gzip', unit: 'KB', limit: 150, measure: weighFirstPage },
  {
    name: 'home page of a returning member, with its splash',
    unit: 'ms',
    limit: 3300,
    measure: (phone) => timeReturn(phone),
  },
  {
    name: 'the same, with a back end that answers 450 ms later',
    unit: 'ms',
    limit: 3300,
    measure: (phone) => timeReturn(phone, { isFar: true }),
  },
  {
    name: 'an order by its link, with such a back end',
    unit: 'ms',
    limit: 3500,
    measure: (phone) => timeReturn(phone, { ...orderLink, isFar: true }),
  },
  { name: 'from signing in to the home page', unit: 'ms', limit: 1300, measure: timeSignIn },
  { name: 'from a tap to an item’s page', unit: 'ms', limit: 100, measure: timeItemOpening },
  { name: 'from a tap to an item’s details', unit: 'ms', limit: 400, measure: timeItemDetails },
  { name: 'from a tap to the page before', unit: 'ms', limit: 100, measure: timeGoingBack },
  { name: 'from a tap to another tab', unit: 'ms', limit: 100, measure: timeTab },
  { name: 'from a tap to a list', unit: 'ms', limit: 100, measure: timeListOpening },
  { name: 'from a tap to a list full of members’ photos', unit: 'ms', limit: 2000, measure: timePhotos },
  { name: 'from a tap on a day to freeze to its mark', unit: 'ms', limit: 100, measure: timeFreezing },
  { name: 'panning a map, longest work of our own', unit: 'ms', limit: 50, measure: timeMapPanning },
  { name: 'from a key to its letter', unit: 'ms', limit: 100, measure: timeTyping },
  {
    name: 'from the return to a list of 240 items to its next page',
    unit: 'ms',
    limit: 1000,
    measure: (phone) => timeReadingOn(phone, 240),
  },
  {
    name: 'scrolling through 200 messages, longest frame',
    unit: 'ms',
    limit: 50,
    rounds: 1,
    measure: timeChatScrolling,
  },
  {
    name: 'scrolling through 5000 items, longest frame',
    unit: 'ms',
    limit: 50,
    rounds: 1,
    // Whichever of the three entries asks first scrolls on its phone. The others get the same
    // findings, as a second round would. The worst fling counts: 20, 35, 28, 41 and 22 give 41.
    measure: async (phone) => Math.max(...(await findLongList(phone)).longestFrames),
  },
  {
    name: 'scrolling through 5000 items, rows alive',
    unit: 'rows',
    limit: 16,
    rounds: 1,
    // Two tiles count as one row, so 32 tiles at once are 16 rows, just within the limit.
    measure: async (phone) => (await findLongList(phone)).mostRows,
  },
  {
    name: 'scrolling through 5000 items, memory kept by the closed page',
    unit: 'MB',
    // The items alone would be several times as much; the browser notes the requests.
    limit: 2,
    rounds: 1,
    measure: async (phone) => (await findLongList(phone)).megabytesKept,
  },
];
