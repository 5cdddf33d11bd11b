import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { constants, setPriority, tmpdir } from 'node:os';
import { join, resolve } from 'node:path';

import { installChromium } from './install.mjs';
import { hasRoomForBoth } from './machine.mjs';
import { buildScript, startScript, toolScript } from './processes.mjs';

/** @typedef {{ passed: number, failed: number }} Count */

/** @type {Map<string, string>} What is being checked, and how far it has come where that is known. */
const running = new Map();
const isTerminal = process.stdout.isTTY;

/** @param {string} line */
function print(line) {
  process.stdout.write(`${isTerminal ? '\r\x1b[K' : ''}${line}\n`);
}

/** In a terminal the last line tells it, again and again; in a log there is a line now and then. */
function showRunning() {
  const begin = Date.now();
  const show = () => {
    const checks = [...running].map(([title, progress]) => title + progress).join(', ');
    const line = `… ${Math.round((Date.now() - begin) / 1000)} s: ${checks}`;
    if (isTerminal) process.stdout.write(`\r\x1b[K${line.slice(0, process.stdout.columns - 1)}`);
    else print(line);
  };
  return setInterval(show, isTerminal ? 1000 : 20_000);
}

/**
 * Runs one check and shows its output only when it fails.
 * @param {string} title
 * @param {string[]} script
 * @param {{ env?: Record<string, string>, count?: () => Count, waitsForJourneys?: boolean }} [options]
 * @returns {Promise<Count>}
 */
async function check(title, script, { env = {}, count, waitsForJourneys = false } = {}) {
  const begin = Date.now();
  running.set(title, '');
  /** @type {Record<string, string>} */
  const common = {
    // Hundreds of threads and back ends begin with the same code: only the first one has to read it.
    NODE_COMPILE_CACHE: resolve('node_modules/.cache/compiled'),
    ...(process.stdout.isTTY && { FORCE_COLOR: '1' }),
  };
  const { child, ended } = startScript(script, { env: { ...common, ...env }, output: 'read' });
  // The journeys take longest: the others get what they leave of the processor.
  if (waitsForJourneys && child.pid) setPriority(child.pid, constants.priority.PRIORITY_BELOW_NORMAL);
  /** @type {Buffer[]} */
  const output = [];
  child.stdout?.on('data', (text) => {
    output.push(text);
    const [, progress] = /\[(\d+\/\d+)\]/.exec(String(text)) ?? [];
    if (progress) running.set(title, ` ${progress}`);
  });
  child.stderr?.on('data', (text) => output.push(text));
  const isFine = (await ended) === 0;
  running.delete(title);
  const { passed, failed } = count?.() ?? { passed: 0, failed: 0 };
  const seconds = ((Date.now() - begin) / 1000).toFixed(1);
  if (!isFine) print(`\n${Buffer.concat(output).toString()}`);
  print(
    `${isFine ? '✓' : '✗'} ${title}${count ? `: ${passed} passed, ${failed} failed` : ''} (${seconds} s)`,
  );
  // A runner that ends badly without a failed test, or a check without tests, is one failure itself.
  return { passed, failed: isFine ? failed : Math.max(failed, 1) };
}

/** @param {string} file */
function readReport(file) {
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : undefined;
}

export async function testEverything() {
  /** @type {string | undefined} Why there are no journeys; all else needs no browser. */
  const lack = await installChromium().catch(({ message }) => message);
  const folder = mkdtempSync(join(tmpdir(), 'zumbal-test-'));
  const dist = join(folder, 'dist');
  const unitReport = join(folder, 'unit.json');
  const journeyReport = join(folder, 'journeys.json');

  const unitTests = [toolScript('vitest'), 'run', '--reporter=default', '--reporter=json'];
  const journeys = [toolScript('@playwright/test', 'playwright'), 'test', '--reporter=line,json'];

  async function buildAndTravel() {
    const built = await check('build', buildScript(dist), { env: { GALLERY: 'yes' } });
    if (built.failed > 0 || lack) return [built];
    const travelled = await check('journeys', journeys, {
      env: { DIST: dist, PLAYWRIGHT_JSON_OUTPUT_FILE: journeyReport },
      count() {
        const stats = readReport(journeyReport)?.stats;
        return { passed: stats?.expected ?? 0, failed: (stats?.unexpected ?? 0) + (stats?.flaky ?? 0) };
      },
    });
    return [built, travelled];
  }

  function testUnits() {
    return check('unit tests', [...unitTests, `--outputFile.json=${unitReport}`], {
      env: { BESIDE_JOURNEYS: 'yes' },
      waitsForJourneys: hasRoomForBoth,
      count() {
        const report = readReport(unitReport);
        return { passed: report?.numPassedTests ?? 0, failed: report?.numFailedTests ?? 0 };
      },
    });
  }

  const showing = showRunning();
  try {
    const journeysEnd = buildAndTravel();
    const counts = await Promise.all([
      journeysEnd,
      hasRoomForBoth ? testUnits() : journeysEnd.then(testUnits),
      check('format', [toolScript('oxfmt'), '--check']),
      check('lint', [toolScript('oxlint')]),
      check('types', [toolScript('typescript', 'tsc')]),
      // The client may use less of the language than what runs on Node.
      check('types of the client', [toolScript('typescript', 'tsc'), '--project', 'src']),
    ]);
    if (lack) {
      print(`✗ ${lack}`);
      counts.push({ passed: 0, failed: 1 });
    }
    const passed = counts.flat().reduce((sum, count) => sum + count.passed, 0);
    const failed = counts.flat().reduce((sum, count) => sum + count.failed, 0);
    print(`\n${passed} passed, ${failed} failed`);
    return failed === 0 ? 0 : 1;
  } finally {
    clearInterval(showing);
    rmSync(folder, { recursive: true, force: true });
  }
}
