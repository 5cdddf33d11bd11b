import { type BrowserContext, expect, test as base } from '@playwright/test';

import { type OwnBackend, startOwnBackend } from './local_backend.ts';

export { expect };

interface Device {
  context?: BrowserContext;
}

/**
 * A journey through the built app. Each worker has a local back end of its own with a fresh market; what one journey
 * changes there, a later one may find. An error that nothing in the page caught fails the journey.
 *
 * The journeys of a worker take place on one device, emptied in between, since a browser that knows the app's files
 * opens it much sooner. A journey that changes the device itself, such as its clock, has the tag "@own-device".
 */
export const test = base.extend<{ backend: OwnBackend }, { workerBackend: OwnBackend; device: Device }>({
  device: [
    // oxlint-disable-next-line no-empty-pattern -- the runner reads the names out of this pattern
    async ({}, provide) => {
      const device: Device = {};
      await provide(device);
      await device.context?.close();
    },
    { scope: 'worker' },
  ],
  workerBackend: [
    // oxlint-disable-next-line no-empty-pattern -- the runner reads the names out of this pattern
    async ({}, provide) => {
      const backend = await startOwnBackend();
      await provide(backend);
      await backend.stop();
    },
    { scope: 'worker' },
  ],
  backend: async ({ workerBackend }, provide) => {
    await provide(workerBackend);
    await workerBackend.send('/stand-ins/back-end/reset');
  },
  baseURL: async ({ backend }, provide) => provide(backend.address),
  context: async ({ browser, device, baseURL }, provide, { tags }) => {
    if (tags.includes('@own-device')) {
      const own = await browser.newContext({ baseURL });
      await provide(own);
      await own.close();
      return;
    }
    if (!device.context) {
      device.context = await browser.newContext({ baseURL });
      // As long as one page of the site is open, the next ones start in its process.
      await (await device.context.newPage()).goto('/icon.svg');
    }
    await provide(device.context);
    const [kept, ...opened] = device.context.pages();
    await Promise.all(opened.map((page) => page.close()));
    await kept?.evaluate(() => localStorage.clear());
    await device.context.clearCookies();
  },
  page: async ({ context }, provide) => {
    const page = await context.newPage();
    const errors: Error[] = [];
    page.on('pageerror', (error) => errors.push(error));
    await provide(page);
    expect(errors, 'errors that nothing in the page caught').toEqual([]);
  },
});
