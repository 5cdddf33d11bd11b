import { expect, test as base } from '@playwright/test';

import { type OwnBackend, startOwnBackend } from './local_backend.ts';

export { expect };

/**
 * A journey through the built app. Each worker has a local back end of its own with a fresh market; what one journey
 * changes there, a later one may find. An error that nothing in the page caught fails the journey.
 */
export const test = base.extend<{ backend: OwnBackend }, { workerBackend: OwnBackend }>({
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
  page: async ({ page }, provide) => {
    const errors: Error[] = [];
    page.on('pageerror', (error) => errors.push(error));
    await provide(page);
    expect(errors, 'errors that nothing in the page caught').toEqual([]);
  },
});
