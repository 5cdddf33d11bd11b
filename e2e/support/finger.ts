import type { Page } from '@playwright/test';

interface Point {
  x: number;
  y: number;
}

/** Draws a finger across the screen, slowly enough to be no flick. */
export const drag = (page: Page, from: Point, to: Point): Promise<void> => draw(page, from, to, 25);

/** What was flung still moves when the finger has gone. */
export const fling = (page: Page, from: Point, to: Point): Promise<void> => draw(page, from, to, 0);

async function draw(page: Page, from: Point, to: Point, stepMilliseconds: number): Promise<void> {
  // A sheet that has just been closed, or a page on its way in, still lies between the finger and what it means.
  await page.waitForFunction(
    ({ x, y }) => document.elementFromPoint(x, y)?.closest('main, [role="dialog"]') != null,
    from,
  );
  const client = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: Point[]) =>
    client.send('Input.dispatchTouchEvent', { type, touchPoints });
  const steps = 8;
  await touch('touchStart', [from]);
  for (let step = 1; step <= steps; step += 1) {
    const part = step / steps;
    await touch('touchMove', [{ x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part }]);
    await page.waitForTimeout(stepMilliseconds);
  }
  await page.waitForTimeout(stepMilliseconds * 2);
  await touch('touchEnd', []);
  await client.detach();
}
