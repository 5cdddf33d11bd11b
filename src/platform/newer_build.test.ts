/*
 * Checks the build comparison with a page whose script is known and a played server, once with a
 * newer page and once with an error.
 */
import { expect, test, vi } from 'vitest';

import { answerRequestsWith } from './http.ts';
import { serverHasNewerBuild } from './newer_build.ts';

test('the server itself is asked for its build, not the browser, which has kept the old one', async () => {
  const [running, newer] = ['/assets/index-1.js', '/assets/index-2.js'];
  vi.stubGlobal('document', { querySelector: () => ({ getAttribute: () => running }) });
  // Names the newer script only if the request refuses kept copies; without that header the answer
  // would match the running build.
  answerRequestsWith(async ({ headers }) => ({
    status: 200,
    headers: {},
    body: `<script src="${headers['cache-control'] === 'no-cache' ? newer : running}">`,
  }));
  expect(await serverHasNewerBuild()).toBe(true);
  // What the server says while it is being renewed is no build.
  answerRequestsWith(async () => ({ status: 503, headers: {}, body: 'Back soon' }));
  expect(await serverHasNewerBuild()).toBe(false);
});
