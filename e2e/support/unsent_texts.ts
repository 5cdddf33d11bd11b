import type { Page } from '@playwright/test';

/** What the device keeps of texts that were begun, once all that was typed so far has been written. */
export const unsentTexts = (page: Page): Promise<string> =>
  page.evaluate(async () => {
    const answerOf = <Answer>(request: IDBRequest<Answer>) =>
      new Promise<Answer>((resolve) => {
        request.onsuccess = () => resolve(request.result);
      });
    const database = await answerOf(indexedDB.open('zumbal.private'));
    const [store = ''] = database.objectStoreNames;
    const texts = await answerOf(database.transaction(store).objectStore(store).getAll());
    database.close();
    return JSON.stringify(texts);
  });

/** The phone ends the app, and the member opens it again. A busy machine loses what was typed in the last moment before. */
export async function restartApp(page: Page): Promise<void> {
  await unsentTexts(page);
  await page.reload();
}
