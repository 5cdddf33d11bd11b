/*
 * Reads the style sheets as text, finds the colour behind each text style and checks its contrast
 * with white.
 */
import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';

import { expect, test } from 'vitest';

const read = (file: string): string => readFileSync(resolve(import.meta.dirname, file), 'utf8');

const tokens = new Map(
  [...read('tokens.css').matchAll(/(--[\w-]+): (#\w{6});/g)].map(([, name = '', color = '']) => [
    name,
    color,
  ]),
);
/** Each colour that words are written in, by the name of its text style. */
const wordColors = [...read('text.module.css').matchAll(/\.(\w+) \{\s+color: var\((--[\w-]+)\);/g)].map(
  ([, style = '', token = '']): [string, string] => [style, tokens.get(token) ?? ''],
);

/** How bright a colour looks, from 0 to 1. */
function brightness(color: string): number {
  // "#767676" gives 118 three times, a share of 0.463 and a brightness of 0.181.
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map((start) => {
    const share = Number.parseInt(color.slice(start, start + 2), 16) / 255;
    return share <= 0.03928 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

test.each(wordColors)('small words in "%s" can be read on white', (_style, color) => {
  // White has brightness 1, hence 1.05 above the line; "#767676" just passes with 4.54. A token
  // that wasn't found gives NaN, which fails.
  expect(1.05 / (brightness(color) + 0.05)).toBeGreaterThan(4.5);
});
