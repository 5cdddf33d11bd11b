import { gzipSync } from 'node:zlib';

import type { Page, Response } from '@playwright/test';

import { timeHomeFeed } from './home_feed.ts';
import { timeItemOpening } from './item_opening.ts';
import { findLongList } from './long_list.ts';

export interface Measurement {
  readonly name: string;
  readonly unit: 'ms' | 'KB' | 'MB' | 'rows';
  /** The most that is still good. */
  readonly limit: number;
  /** How often it is measured; 5 times when absent. */
  readonly rounds?: number;
  /** Gets a new page of its own, on a phone four times slower than this machine. Nothing is loaded yet. */
  measure(page: Page, address: string): Promise<number>;
}

export function median(values: readonly number[]): number {
  return values.toSorted((one, other) => one - other)[Math.floor(values.length / 2)] ?? Number.NaN;
}

/** A new installation starts with the set-up, and that is there when "Go!" can be pressed. */
async function timeFirstPage(page: Page, address: string): Promise<number> {
  await page.goto(address);
  const time = await page.waitForFunction(() => {
    const go = [...document.querySelectorAll('button')].find((button) => button.textContent === 'GO!');
    const { x, y } = go?.getBoundingClientRect() ?? {};
    return x && y && document.elementFromPoint(x + 30, y + 10) === go && performance.now();
  });
  return Number(await time.jsonValue());
}

export const measurements: readonly Measurement[] = [
  {
    name: 'first paint',
    unit: 'ms',
    limit: 1000,
    async measure(page, address) {
      await page.goto(address);
      return page.evaluate(
        () =>
          new Promise<number>((resolve) => {
            new PerformanceObserver((list) => {
              const [first] = list.getEntriesByName('first-contentful-paint');
              if (first) resolve(first.startTime);
            }).observe({ type: 'paint', buffered: true });
          }),
      );
    },
  },
  {
    name: 'first usable page, after the three seconds of the splash',
    unit: 'ms',
    limit: 1000,
    measure: async (page, address) => (await timeFirstPage(page, address)) - 3000,
  },
  {
    name: 'JavaScript until the first usable page, gzip',
    unit: 'KB',
    limit: 150,
    async measure(page, address) {
      const scripts: Response[] = [];
      page.on('response', (response) => {
        if (new URL(response.url()).pathname.endsWith('.js')) scripts.push(response);
      });
      await timeFirstPage(page, address);
      const bodies = await Promise.all(scripts.map((script) => script.body()));
      return bodies.reduce((sum, body) => sum + gzipSync(body).length, 0) / 1024;
    },
  },
  {
    name: 'home feed’s first display',
    unit: 'ms',
    limit: 2000,
    measure: timeHomeFeed,
  },
  {
    name: 'scrolling through 5000 items, longest frame of a fling',
    unit: 'ms',
    limit: 50,
    rounds: 1,
    measure: async (page) => median((await findLongList(page)).longestFrames),
  },
  {
    name: 'scrolling through 5000 items, rows alive',
    unit: 'rows',
    limit: 16,
    rounds: 1,
    measure: async (page) => (await findLongList(page)).mostRows,
  },
  {
    name: 'scrolling through 5000 items, memory kept by the closed page',
    unit: 'MB',
    // The items alone would be several times as much; the browser notes the requests.
    limit: 2,
    rounds: 1,
    measure: async (page) => (await findLongList(page)).megabytesKept,
  },
  {
    name: 'opening an item, from the tap to its page',
    unit: 'ms',
    limit: 100,
    measure: timeItemOpening,
  },
];
