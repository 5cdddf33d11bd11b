import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { parseArgs } from 'node:util';

import { installChromium, installPackages, installWebKit } from './install.mjs';
import { withOptionsThatNpmTook } from './npm_options.mjs';
import { buildScript, startScript, toolScript } from './processes.mjs';
import { readSettings, tellMissingSettings } from './settings.mjs';
import { testEverything } from './test.mjs';

/**
 * A build of its own, so that two runs at the same time don't disturb each other.
 * @param {(folder: string) => Promise<number>} action
 * @param {Record<string, string>} [env]
 */
async function withOwnBuild(action, env) {
  const folder = mkdtempSync(join(tmpdir(), 'zumbal-build-'));
  try {
    const built = await startScript(buildScript(folder), env ? { env } : {}).ended;
    return built === 0 ? await action(folder) : built;
  } finally {
    rmSync(folder, { recursive: true, force: true });
  }
}

/**
 * Both "--port 8080" and "--port=8080".
 * @param {string[]} options
 */
function divideOptions(options) {
  const separate = options.flatMap((option) => {
    const [name = '', value] = option.split(/=(.*)/s);
    return option.startsWith('--') && value !== undefined ? [name, value] : [option];
  });
  /** @type {{ page: string[], others: string[] }} */
  const divided = { page: [], others: [] };
  for (let index = 0; index < separate.length; index += 1) {
    const option = separate[index] ?? '';
    if (option === '--port' || option === '--host') divided.page.push(option, separate[++index] ?? '');
    else divided.others.push(option);
  }
  return divided;
}

/** @type {Record<string, (options: string[]) => Promise<number>>} */
const tasks = {
  async start(options) {
    return withOwnBuild((dist) => startScript(['local_backend/server.ts', '--dist', dist, ...options]).ended);
  },

  /** "--port" and "--host" are the page's; every other option goes to the local back end, which takes a free port. */
  async dev(options) {
    const { page: ofPage, others } = divideOptions(options);
    const isQuiet = others.includes('--quiet');
    // What it prints is needed here all the same.
    const spoken = others.filter((option) => option !== '--quiet');
    const backend = startScript(['local_backend/server.ts', '--port', '0', ...spoken], { output: 'read' });
    backend.child.stderr?.pipe(process.stderr);
    backend.child.stdout?.on('data', (/** @type {Buffer} */ text) => {
      if (!isQuiet) process.stdout.write(text);
      const address = /https?:\/\/[^\s/]+/.exec(String(text))?.[0];
      if (!address || page) return;
      // Each has its own cache, so that several can run at once.
      const port = ofPage[ofPage.indexOf('--port') + 1] ?? 'server';
      const env = { BACKEND: address, CACHE: `node_modules/.vite/dev-${port}` };
      page = startScript([toolScript('vite'), '--bypass-lock', ...ofPage], { env });
    });
    /** @type {ReturnType<typeof startScript> | undefined} */
    let page;
    const code = await backend.ended;
    page?.child.kill();
    return code;
  },

  async build(options) {
    const { settings } = parseArgs({ args: options, options: { settings: { type: 'string' } } }).values;
    // The build would tell what is wrong with the file, too, among a lot else.
    readSettings(settings ?? 'settings/local.json');
    const built = await startScript(buildScript('dist'), settings ? { env: { SETTINGS: settings } } : {})
      .ended;
    if (settings && built === 0) tellMissingSettings(settings);
    return built;
  },

  async 'check-backend'(options) {
    // It asks for a password.
    return startScript(['scripts/check_backend.ts', ...options], { input: 'inherit' }).ended;
  },

  async pictures() {
    await installChromium();
    return startScript(['scripts/phone_pictures.ts']).ended;
  },

  test: () => testEverything(),

  async journeys(options) {
    await installChromium();
    return withOwnBuild(
      (dist) =>
        startScript([toolScript('@playwright/test', 'playwright'), 'test', ...options], {
          env: { DIST: dist },
        }).ended,
      { GALLERY: 'yes' },
    );
  },

  async webkit() {
    installWebKit();
    return withOwnBuild((dist) => startScript(['scripts/webkit.ts'], { env: { DIST: dist } }).ended);
  },

  async bench(options) {
    await installChromium();
    return withOwnBuild(
      (dist) => startScript(['scripts/bench.ts', ...options], { env: { DIST: dist } }).ended,
      { GALLERY: 'yes' },
    );
  },
};

const [name = '', ...options] = process.argv.slice(2);
const task = tasks[name];
if (!task) throw new Error(`There is no "${name}". Choose one of: ${Object.keys(tasks).join(', ')}.`);
try {
  await installPackages();
  process.exitCode = await task(withOptionsThatNpmTook(name, options, process.env));
} catch (failure) {
  console.error(failure instanceof Error ? failure.message : failure);
  process.exitCode = 1;
}
