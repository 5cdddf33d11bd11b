import type { CDPSession } from '@playwright/test';

import { openApp, settled, signIn } from '../e2e/support/open_app.ts';
import { openWholeMarket, viewWholeMarket } from '../e2e/support/open_list.ts';
import type { Phone } from './phone.ts';

/** Of the large market that `npm run bench` starts. */
export const itemCount = 5000;

interface Findings {
  /** Of each of five flings on the way to the end. */
  longestFrames: number[];
  mostRows: number;
  megabytesKept: number;
}

/** Pixels, and pixels a second. The browser scrolls by itself, as under a finger; a finger's own way is too short. */
const strongFling = {
  x: 195,
  y: 700,
  yDistance: -8000,
  speed: 8000,
  gestureSourceType: 'mouse',
  preventFling: true,
} as const;

let findings: Promise<Findings> | undefined;

/** Scrolls through the list of all items to its end and closes it. Done once for all that ask. */
export function findLongList(phone: Phone): Promise<Findings> {
  findings ??= scrollLongList(phone);
  return findings;
}

async function scrollLongList({ page, session, slowDown, speedUp }: Phone): Promise<Findings> {
  const tiles = page.locator('[data-page=ProductsScreen] li');
  const close = async (): Promise<void> => {
    await page.getByRole('button', { name: 'Back' }).click();
    await tiles.first().waitFor({ state: 'detached' });
  };

  // The second opening counts: the first one loads the page's code, which stays.
  await openWholeMarket(page);
  await tiles.first().waitFor();
  await close();
  const before = await usedMegabytes(session);
  await viewWholeMarket(page);
  await tiles.first().waitFor();

  const flings: Frames[] = [];
  for (const start of [0, 0.25, 0.5, 0.75, 0.98]) {
    await speedUp();
    await page.evaluate(jumpTo, start * itemCount);
    await slowDown();
    const [frames] = await Promise.all([
      page.evaluate(watchFrames, '[data-page=ProductsScreen] ul'),
      session.send('Input.synthesizeScrollGesture', strongFling),
    ]);
    flings.push(frames);
  }
  await speedUp();
  // A few items of the market aren't for rent.
  await page.evaluate(jumpTo, 0.99 * itemCount);
  await close();
  return {
    longestFrames: flings.map(({ longestFrame }) => longestFrame),
    mostRows: Math.max(...flings.map(({ mostTiles }) => mostTiles)) / 2,
    megabytesKept: (await usedMegabytes(session)) - before,
  };
}

/** Flings from the newest of many messages to the older ones. Gives the longest frame. */
export async function timeChatScrolling({ page, session, slowDown }: Phone): Promise<number> {
  const orderId = 'order-pendingapproval-zoom-lens-70-200-mm-faisal';
  const lender = await signIn(page, 'lender');
  for (let count = 1; count <= 200; count += 1) {
    const data = { OrderId: orderId, Message: `${count} `.repeat(1 + ((count * 7) % 60)) };
    await page.request.post('/api/Order/SendMessage', { headers: { token: lender }, data });
  }
  const path = `/en/orderdetails?orderId=${orderId}`;
  await openApp(page, { preferences: settled, token: await signIn(page), path });
  await page.getByRole('button', { name: 'SEND MESSAGE' }).click();
  await page.locator('[data-page=ChatPage]').getByRole('listitem').last().waitFor();
  await page.waitForTimeout(500);
  await slowDown();
  const [{ longestFrame }] = await Promise.all([
    page.evaluate(watchFrames, '[data-page=ChatPage] ul'),
    session.send('Input.synthesizeScrollGesture', { ...strongFling, y: 400, yDistance: 8000 }),
  ]);
  return longestFrame;
}

/** A member who has read so far comes back to the app and reads on: until the next page is there. */
export async function timeReadingOn({ page, slowDown }: Phone, items: number): Promise<number> {
  await openWholeMarket(page);
  await page.locator('[data-page=ProductsScreen] li').first().waitFor();
  await page.evaluate(jumpTo, items);
  await slowDown();
  return page.evaluate(readOn);
}

async function usedMegabytes(session: CDPSession): Promise<number> {
  await session.send('HeapProfiler.collectGarbage');
  const { usedSize } = await session.send('Runtime.getHeapUsage');
  return usedSize / 1024 / 1024;
}

// The next three run inside the page, so that they can use nothing from here.

/** Loads page after page until so many items are there, as whoever drags the list along does. */
async function jumpTo(items: number): Promise<void> {
  const list = document.querySelector('[data-page=ProductsScreen] ul');
  const isThere = (): boolean => Number(list?.lastElementChild?.getAttribute('aria-posinset')) >= items;
  while (list?.parentElement && !isThere()) {
    list.parentElement.scrollTop = list.parentElement.scrollHeight;
    await new Promise(requestAnimationFrame);
  }
  await new Promise((resolve) => setTimeout(resolve, 500));
}

async function readOn(): Promise<number> {
  const list = document.querySelector('[data-page=ProductsScreen] ul');
  const before = list?.clientHeight;
  const begin = performance.now();
  document.dispatchEvent(new Event('visibilitychange'));
  while (list?.parentElement && list.clientHeight === before) {
    list.parentElement.scrollTop = list.parentElement.scrollHeight;
    await new Promise(requestAnimationFrame);
  }
  return performance.now() - begin;
}

interface Frames {
  longestFrame: number;
  mostTiles: number;
}

/** For a second. */
async function watchFrames(selector: string): Promise<Frames> {
  const list = document.querySelector(selector);
  const nextFrame = () => new Promise<number>(requestAnimationFrame);
  const begin = await nextFrame();
  let [longestFrame, mostTiles, last] = [0, 0, begin];
  while (last - begin < 1000) {
    const now = await nextFrame();
    longestFrame = Math.max(longestFrame, now - last);
    mostTiles = Math.max(mostTiles, list?.childElementCount ?? 0);
    last = now;
  }
  return { longestFrame, mostTiles };
}
