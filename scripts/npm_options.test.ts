/*
 * Checks that options which npm has moved into the environment come back as arguments in front of
 * the words that are left. Each environment is a plain object made for the test, so the options of
 * the run itself play no part.
 */
import { expect, test } from 'vitest';

import { withOptionsThatNpmTook } from './npm_options.mjs';

// An empty value, as "--no-fresh" leaves it, is neither "true" nor a value, so nothing comes back.
test.each<[typed: string, words: string[], environment: Record<string, string>, options: string[]]>([
  ['-- --port 8080 --fresh', ['--port', '8080', '--fresh'], {}, ['--port', '8080', '--fresh']],
  ['--fresh', [], { fresh: 'true' }, ['--fresh']],
  ['--no-fresh', [], { fresh: '' }, []],
  ['--port 8080 --fresh', ['8080'], { port: 'true', fresh: 'true' }, ['--fresh', '--port', '8080']],
  ['--port=8080 --host ::', ['::'], { port: '8080', host: 'true' }, ['--port=8080', '--host', '::']],
  ['--host :: -- --port 80', ['::', '--port', '80'], { host: 'true' }, ['--host', '::', '--port', '80']],
])('what npm makes of "npm start %s" counts as it was typed', (_typed, words, taken, options) => {
  const environment = Object.fromEntries(
    Object.entries(taken).map(([name, value]) => [`npm_config_${name}`, value]),
  );
  expect(withOptionsThatNpmTook('start', words, environment)).toEqual(options);
});

test('values of which npm doesn’t tell whose they are are never mixed up', () => {
  // The message names the options in the order of the command's own list, port first, not in that
  // of this object.
  const environment = { npm_config_host: 'true', npm_config_port: 'true' };
  expect(() => withOptionsThatNpmTook('start', ['8080', '::'], environment)).toThrow('--port=… --host=…');
});

test.each([
  ['build', ['--settings=own.json']],
  ['journeys', []],
  ['bench', []],
])('a port that stands in somebody’s ".npmrc" keeps nobody from "npm run %s"', (command, options) => {
  // Both stand there for each command: "build" takes only its settings, and the other two have no
  // options listed.
  const environment = { npm_config_port: '8080', npm_config_settings: 'own.json' };
  expect(withOptionsThatNpmTook(command, [], environment)).toEqual(options);
});
