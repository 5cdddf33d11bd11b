import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { installChromium, installPackages } from './install.mjs';
import { buildScript, startScript, toolScript } from './processes.mjs';
import { testEverything } from './test.mjs';

/**
 * @param {string[]} script
 * @param {Record<string, string>} [env]
 */
async function succeed(script, env = {}) {
  if ((await startScript(script, { env }).ended) !== 0) process.exit(1);
}

/**
 * A build of its own, so that two runs at the same time don't disturb each other.
 * @param {(folder: string) => Promise<number>} action
 */
async function withOwnBuild(action) {
  const folder = mkdtempSync(join(tmpdir(), 'zumbal-build-'));
  try {
    await succeed(buildScript(folder), { GALLERY: 'yes' });
    return await action(folder);
  } finally {
    rmSync(folder, { recursive: true, force: true });
  }
}

/** @type {Record<string, (options: string[]) => Promise<number>>} */
const tasks = {
  async start(options) {
    await succeed(buildScript('dist'));
    return startScript(['local_backend/server.ts', '--dist', 'dist', ...options]).ended;
  },

  /** "--port" is the page's; every other option goes to the local back end, which takes a free port. */
  async dev(options) {
    const place = options.indexOf('--port');
    const port = place < 0 ? [] : options.splice(place, 2);
    const backend = startScript(['local_backend/server.ts', '--port', '0', ...options], { output: 'read' });
    backend.child.stderr?.pipe(process.stderr);
    backend.child.stdout?.on('data', (/** @type {Buffer} */ text) => {
      process.stdout.write(text);
      const address = /https?:\/\/[^\s/]+/.exec(String(text))?.[0];
      if (!address || page) return;
      // Each has its own cache, so that several can run at once.
      const env = { BACKEND: address, CACHE: `node_modules/.vite/dev-${port[1] ?? 'server'}` };
      page = startScript([toolScript('vite'), '--bypass-lock', ...port], { env });
    });
    /** @type {ReturnType<typeof startScript> | undefined} */
    let page;
    const code = await backend.ended;
    page?.child.kill();
    return code;
  },

  async build() {
    return startScript(buildScript('dist')).ended;
  },

  async test() {
    installChromium();
    return testEverything();
  },

  async journeys(options) {
    installChromium();
    return withOwnBuild(
      (dist) =>
        startScript([toolScript('@playwright/test', 'playwright'), 'test', ...options], {
          env: { DIST: dist },
        }).ended,
    );
  },

  async bench(options) {
    installChromium();
    return withOwnBuild(
      (dist) => startScript(['scripts/bench.ts', ...options], { env: { DIST: dist } }).ended,
    );
  },
};

const [name = '', ...options] = process.argv.slice(2);
const task = tasks[name];
if (!task) throw new Error(`There is no "${name}". Choose one of: ${Object.keys(tasks).join(', ')}.`);
try {
  installPackages();
  process.exitCode = await task(options);
} catch (failure) {
  console.error(failure instanceof Error ? failure.message : failure);
  process.exitCode = 1;
}
