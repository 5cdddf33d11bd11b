/*
 * Plays the server and the browser's cache as two variables, and checks that a module is imported
 * only once its file has come as JavaScript.
 */
import { expect, test, vi } from 'vitest';

import { importOnceThere } from './code_files.ts';
import { answerRequestsWith } from './http.ts';

test('a page that a server has sent in place of code doesn’t keep that out for as long as the browser keeps it', async () => {
  vi.stubGlobal('document', { querySelector: () => null });
  let [onServer, inBrowser] = ['text/html', 'text/html'];
  vi.stubGlobal('fetch', async (_address: string, { cache }: RequestInit) => {
    // Only 'reload' copies the server's type into the cache, which is what every check reads: HTML
    // both times at first, code after one reload later.
    if (cache === 'reload') inBrowser = onServer;
  });
  answerRequestsWith(async () => ({ status: 200, headers: { 'content-type': inBrowser }, body: '' }));

  const load = vi.fn(async () => 'a page');
  await expect(importOnceThere(load, ['assets/page-1.js'])).rejects.toThrow('assets/page-1.js');
  // Nobody could import it again.
  expect(load).not.toHaveBeenCalled();
  onServer = 'text/javascript';
  expect(await importOnceThere(load, ['assets/page-1.js'])).toBe('a page');
});
