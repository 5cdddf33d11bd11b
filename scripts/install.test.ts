import { execFile } from 'node:child_process';
import { copyFileSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';

import { expect, test } from 'vitest';

/** Notes down what was installed, as npm does at its end. */
const npm = `require('node:fs').cpSync('package-lock.json', 'node_modules/.package-lock.json')`;

test('an installation that was ended is done by the next start, also by one with the same number', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'zumbal-install-'));
  mkdirSync(join(folder, 'scripts'));
  copyFileSync(join(import.meta.dirname, 'install.mjs'), join(folder, 'scripts', 'install.mjs'));
  writeFileSync(join(folder, 'package-lock.json'), '{ "packages": {} }');
  writeFileSync(join(folder, 'npm.cjs'), npm);
  const start = `
    require('node:fs').writeFileSync('.installing', String(process.pid));
    import('./scripts/install.mjs').then(({ installPackages }) => installPackages());`;
  const env = { ...process.env, npm_node_execpath: process.execPath, npm_execpath: join(folder, 'npm.cjs') };
  const options = { cwd: folder, env, timeout: 10_000 };
  const { stdout } = await promisify(execFile)(process.execPath, ['-e', start], options);
  expect(stdout).toBe('Installing the packages…\n');
  rmSync(folder, { recursive: true });
});
