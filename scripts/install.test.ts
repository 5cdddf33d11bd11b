/*
 * Checks the installer against the project's own lock file and against a small made-up project.
 * For the latter, a copy of the script runs in a temporary folder, in a process of its own and
 * with a fake npm, and all that it prints is compared. The other tests look at single rules of the
 * installer and of the lock file.
 */
import { execFile } from 'node:child_process';
import {
  copyFileSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  realpathSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { promisify } from 'node:util';

import { expect, test, vi } from 'vitest';

import { broughtNode, installChromium, projectFolder } from './install.mjs';

const run = promisify(execFile);
const lock = readFileSync(join(projectFolder, 'package-lock.json'), 'utf8');

interface LockedPackage {
  bin?: Record<string, string>;
  os?: string;
  cpu?: string;
}

test('every Node among the packages is found on its own kind of machine', () => {
  const { packages } = JSON.parse(lock) as { packages: Record<string, LockedPackage> };
  const nodes = Object.entries(packages).flatMap(([place, { bin, os, cpu }]) =>
    bin?.['node'] && os && cpu ? [{ program: join(projectFolder, place, bin['node']), os, cpu }] : [],
  );
  // `broughtNode` knows five machines. Without this count, a lock file in which no entry matches
  // would pass, since the loop below would have nothing to check.
  expect(nodes).toHaveLength(5);
  for (const { program, os, cpu } of nodes) expect(broughtNode({ platform: os, arch: cpu })).toBe(program);
});

/** Notes down what was installed, as npm does at its end. It makes no link to Node, as many versions don't. */
const npm = `require('node:fs').cpSync('package-lock.json', 'node_modules/.package-lock.json');`;

const native = { 'node_modules/native': { optional: true, os: [process.platform] } };
const foreign = { 'node_modules/foreign': { optional: true, os: ['another'] } };

// An empty list lacks `native`, which fits this machine, so npm is called. A list with `native`
// lacks only `foreign`, whose system is `another`, so nothing is installed and only the path of
// Node is printed.
test.each([
  ['was ended is done by the next start', undefined, 'Installing the packages…\n'],
  ['lacks what was too new for another Node is done again', {}, 'Installing the packages…\n'],
  ['lacks only what other machines need is whole', native, ''],
])('an installation that %s', async (_condition, installed, printed) => {
  // The script derives its folder from its own real path. If the temporary folder were reached by
  // a link, the printed path would differ from the expected one.
  const folder = realpathSync(mkdtempSync(join(tmpdir(), 'zumbal-install-')));
  mkdirSync(join(folder, 'scripts'));
  mkdirSync(join(folder, 'node_modules', '.bin'), { recursive: true });
  copyFileSync(join(import.meta.dirname, 'install.mjs'), join(folder, 'scripts', 'install.mjs'));
  writeFileSync(join(folder, 'package-lock.json'), JSON.stringify({ packages: { ...native, ...foreign } }));
  if (installed)
    writeFileSync(
      join(folder, 'node_modules', '.package-lock.json'),
      JSON.stringify({ packages: installed }),
    );
  writeFileSync(join(folder, 'npm-cli.js'), npm);
  const node = broughtNode(process);
  const ownNode = node?.replace(projectFolder, folder) ?? process.execPath;
  if (node) symlinkSync(dirname(dirname(node)), dirname(dirname(ownNode)), 'junction');
  // Whoever was ended may have had the same number.
  const start = `
    require('node:fs').writeFileSync('.installing', String(process.pid));
    import('./scripts/install.mjs').then(async ({ installPackages, findNode }) => {
      await installPackages();
      console.log(findNode());
    });`;
  // `runNpm` takes this pair only because the second ends with `npm-cli.js`; otherwise it would
  // start the machine's npm.
  const env = {
    ...process.env,
    npm_node_execpath: process.execPath,
    npm_execpath: join(folder, 'npm-cli.js'),
  };
  const { stdout } = await run(process.execPath, ['-e', start], { cwd: folder, env, timeout: 10_000 });
  expect(stdout).toBe(`${printed}${ownNode}\n`);
  rmSync(folder, { recursive: true });
});

test('a variable CHROMIUM that names no program is told before any journey starts', async () => {
  // A folder can pass the check for the right to execute, but it is no file, so `isProgram`
  // refuses it.
  vi.stubEnv('CHROMIUM', projectFolder);
  await expect(installChromium()).rejects.toThrow(projectFolder);
});

test('npm 10 leaves the list of packages as it is', () => {
  // It takes these entries out with each "npm install", and newer ones write them for new packages: delete them.
  expect(lock).not.toContain('"libc"');
});
