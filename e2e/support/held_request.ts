import type { Page } from '@playwright/test';

/** Keeps the next request to a path on its way, until the returned function is called. */
export async function holdNext(page: Page, path: string): Promise<() => void> {
  const line = Promise.withResolvers<void>();
  await page.route(
    `**/${path}`,
    async (route) => {
      await line.promise;
      await route.continue();
    },
    { times: 1 },
  );
  return line.resolve;
}
