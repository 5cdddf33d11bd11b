/*
 * Starts a local back end and Vite's development server, asks for the home page's data through the
 * latter, and expects the picture links in the answer to lead to the address that was asked.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { createServer } from 'vite';
import { expect, test } from 'vitest';

import { startLocalBackend } from '../local_backend/start.ts';

test('a phone that opens the page with live reload gets its pictures from there', async () => {
  const backend = await startLocalBackend({ data: ':memory:' });
  // Set before `createServer`, since that call loads the Vite configuration.
  process.env['BACKEND'] = backend.url;
  const cacheDir = mkdtempSync(join(tmpdir(), 'zumbal-cache-'));
  const page = await createServer({
    cacheDir,
    logLevel: 'silent',
    optimizeDeps: { noDiscovery: true, include: [] },
    server: { port: 0, ws: false, watch: null },
  });
  await page.listen();
  // Port 0 lets the system choose, so the address is known only after `listen`.
  const [address = ''] = page.resolvedUrls?.local ?? [];
  const home = await fetch(`${address}api/Product/Home`, { method: 'POST' });
  const [picture] = /http:[^"]*pictures[^"]*/.exec(await home.text()) ?? [];
  expect(picture).toContain(address);
  await page.close();
  await backend.close();
  rmSync(cacheDir, { recursive: true });
});
