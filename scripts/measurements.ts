import { gzipSync } from 'node:zlib';

import type { Page } from '@playwright/test';

import { timeHomeFeed } from './home_feed.ts';

export interface Measurement {
  readonly name: string;
  readonly unit: 'ms' | 'KB' | 'rows';
  /** The most that is still good. */
  readonly limit: number;
  /** Gets a new page of its own, on a phone four times slower than this machine. Nothing is loaded yet. */
  measure(page: Page, address: string): Promise<number>;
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
    name: 'JavaScript until the first page stands still, gzip',
    unit: 'KB',
    limit: 150,
    async measure(page, address) {
      const sizes: Promise<number>[] = [];
      page.on('response', (response) => {
        if (!new URL(response.url()).pathname.endsWith('.js')) return;
        sizes.push(response.body().then((body) => gzipSync(body).length));
      });
      await page.goto(address, { waitUntil: 'networkidle' });
      return (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0) / 1024;
    },
  },
  {
    name: 'home feed’s first display',
    unit: 'ms',
    limit: 2000,
    measure: timeHomeFeed,
  },
];
