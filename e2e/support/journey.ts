import { type Page, expect, test as base } from '@playwright/test';

import { type OwnBackend, startOwnBackend } from './local_backend.ts';
import { forgetDevice } from './open_app.ts';
import { buildForPhones } from './played_phone.ts';

export { expect };

interface Device {
  page?: Page;
}

/**
 * A journey through the built app. Each worker has a local back end of its own, and each journey finds the market as it
 * was at first. An error that nothing in the page caught fails the journey.
 *
 * The journeys of a worker take place in one page, emptied in between, since a browser that knows the app's files
 * opens it much sooner. A journey that changes the device itself, such as its clock or its size, has the tag
 * "@own-device". `otherPage` is the device of a second member, `phoneClient` the folder of the client built for phones.
 */
export const test = base.extend<
  { backend: OwnBackend; otherPage: Page },
  { workerBackend: OwnBackend; device: Device; phoneClient: string }
>({
  device: [
    // oxlint-disable-next-line no-empty-pattern -- the runner reads the names out of this pattern
    async ({}, provide) => {
      const device: Device = {};
      await provide(device);
      await device.page?.context().close();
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
  // It stands here, where only a journey that asks for it has it built: a worker with parts of its own comes last and alone.
  phoneClient: [
    // oxlint-disable-next-line no-empty-pattern -- the runner reads the names out of this pattern
    async ({}, provide) => {
      const build = await buildForPhones();
      await provide(build.folder);
      build.remove();
    },
    { scope: 'worker' },
  ],
  backend: async ({ workerBackend }, provide) => {
    await workerBackend.send('/stand-ins/back-end/restore');
    await provide(workerBackend);
  },
  baseURL: async ({ backend }, provide) => provide(backend.address),
  page: async ({ browser, device, baseURL }, provide, { tags }) => {
    const isShared = !tags.includes('@own-device');
    const page = (isShared && device.page) || (await browser.newPage({ baseURL }));
    if (isShared) device.page = page;
    const errors = errorsOf(page);
    await provide(page);
    await (isShared ? empty(page) : page.context().close());
    expect(errors, 'errors that nothing in the page caught').toEqual([]);
  },
  otherPage: async ({ browser, baseURL }, provide) => {
    const page = await browser.newPage({ baseURL });
    const errors = errorsOf(page);
    await provide(page);
    await page.context().close();
    expect(errors, 'errors that nothing in the other page caught').toEqual([]);
  },
});

function errorsOf(page: Page): Error[] {
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));
  return errors;
}

/** Leaves nothing of a journey but the files that the browser has loaded. */
async function empty(page: Page): Promise<void> {
  const others = page
    .context()
    .pages()
    .filter((other) => other !== page);
  await Promise.all(others.map((other) => other.close()));
  page.removeAllListeners();
  await page.unrouteAll({ behavior: 'ignoreErrors' });
  await forgetDevice(page);
  await page.goto('/icon.svg');
  await page.evaluate(() => {
    localStorage.clear();
    sessionStorage.clear();
  });
  await page.context().clearCookies();
  const browser = await page.context().newCDPSession(page);
  // What a member hasn't sent yet lies there.
  const { origin } = new URL(page.url());
  await browser.send('Storage.clearDataForOrigin', { origin, storageTypes: 'indexeddb' });
  // A browser keeps no more than 50 pages to go back to.
  await browser.send('Page.resetNavigationHistory');
  await browser.detach();
}
