import type { Locator } from '@playwright/test';

import { opened } from '../e2e/support/open_app.ts';
import { openWholeMarket } from '../e2e/support/open_list.ts';
import type { Phone } from './phone.ts';

/**
 * The longest that the app's own code keeps a map from moving, while it is dragged and zoomed. How fast the library draws
 * is left out: this browser has no graphics card.
 */
export async function timeMapPanning({ page, session, slowDown }: Phone): Promise<number> {
  await openWholeMarket(page);
  await opened(page, 'ProductsScreen').getByRole('button', { name: 'Map' }).click();
  const map = page.locator('[data-map=open]');
  await map.waitFor();
  await page.waitForTimeout(3000);

  await session.send('Profiler.enable');
  await session.send('Profiler.setSamplingInterval', { interval: 500 });
  await slowDown();
  await session.send('Profiler.start');
  await dragAndZoom(map);
  const { profile } = await session.send('Profiler.stop');
  return longestOwnWork(profile);
}

async function dragAndZoom(map: Locator): Promise<void> {
  const { mouse } = map.page();
  for (const [x, y] of [
    [45, 350],
    [345, 250],
    [195, 150],
  ] as const) {
    await mouse.move(195, 300);
    await mouse.down();
    await mouse.move(x, y, { steps: 20 });
    await mouse.up();
  }
  for (const distance of [-300, -300, 300, 300]) {
    await mouse.wheel(0, distance);
    await map.page().waitForTimeout(500);
  }
}

interface Profile {
  nodes: readonly { id: number; callFrame: { url: string }; children?: number[] }[];
  samples?: readonly number[];
  timeDeltas?: readonly number[];
}

/** Milliseconds without a break in which a function of ours ran, or one that it had called. */
function longestOwnWork({ nodes, samples = [], timeDeltas = [] }: Profile): number {
  const own = new Set<number>();
  // Callers come before what they call.
  for (const { id, callFrame, children = [] } of nodes) {
    if (/\/assets\/(?!map_engine)/.test(callFrame.url)) own.add(id);
    if (own.has(id)) for (const child of children) own.add(child);
  }
  let [longest, current] = [0, 0];
  samples.forEach((sample, index) => {
    current = own.has(sample) ? current + (timeDeltas[index] ?? 0) / 1000 : 0;
    longest = Math.max(longest, current);
  });
  return longest;
}
