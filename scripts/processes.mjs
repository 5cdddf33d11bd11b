import { spawn } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { delimiter, dirname, join } from 'node:path';

import { findNode, projectFolder } from './install.mjs';

/** @type {Set<import('node:child_process').ChildProcess>} */
const running = new Set();
let isEnding = false;

function endAll() {
  isEnding = true;
  for (const child of running) child.kill('SIGTERM');
  process.exitCode = 1;
  if (running.size === 0) process.exit();
}

for (const signal of /** @type {const} */ (['SIGINT', 'SIGTERM', 'SIGHUP'])) process.on(signal, endAll);

// npm starts this process through a shell, which doesn't pass on that npm was ended.
const shell = process.ppid;
setInterval(() => {
  if (process.ppid !== shell) endAll();
}, 250).unref();

/**
 * Starts a script on the project's Node. It ends with this process.
 * @param {string[]} script the file and its arguments
 * @param {{ env?: Record<string, string>, input?: 'ignore' | 'inherit', output?: 'shown' | 'read' }} [options]
 */
export function startScript(script, { env = {}, input = 'ignore', output = 'shown' } = {}) {
  // Whoever has ended this process wants no further script to start.
  if (isEnding) throw new Error('Ended.');
  const node = findNode();
  const child = spawn(node, script, {
    cwd: projectFolder,
    env: { ...process.env, PATH: `${dirname(node)}${delimiter}${process.env['PATH']}`, ...env },
    stdio: [input, output === 'read' ? 'pipe' : 'inherit', output === 'read' ? 'pipe' : 'inherit'],
  });
  running.add(child);
  /** @type {Promise<number>} */
  const ended = new Promise((resolve, reject) => {
    child.once('error', reject);
    child.once('close', (code) => {
      running.delete(child);
      resolve(code ?? 1);
    });
  });
  return { child, ended };
}

/**
 * The script behind a package's command.
 * @param {string} name
 * @param {string} [command]
 */
export function toolScript(name, command = name) {
  const folder = join(projectFolder, 'node_modules', name);
  const { bin } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));
  return join(folder, typeof bin === 'string' ? bin : bin[command]);
}

/** @param {string} folder */
export function buildScript(folder) {
  return [
    toolScript('vite'),
    'build',
    '--outDir',
    folder,
    '--emptyOutDir',
    '--logLevel',
    'warn',
    '--bypass-lock',
  ];
}
