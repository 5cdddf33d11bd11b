// Gives the Arabic font the height that its letters have: node scripts/arabic_fonts.ts
//
// Tajawal tells the browser of a line that is lower than its letters, and sits too high on it: texts lose the tops of
// their أ and آ wherever they are cut, and stand above the middle of buttons and rows. Styles can't mend it, since
// Safari has no `ascent-override`.
import { copyFileSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { brotliCompressSync, brotliDecompressSync, constants } from 'node:zlib';

import { projectFolder } from './install.mjs';

/** Of a letter's size: room for hamza and tail, and the middle of the letters in the middle of the line. */
const ascent = 0.92;
const descent = 0.42;

/** The tables of interest, by their numbers in the format. */
const [headTable, horizontalTable, glyphTable, placesTable, metricsTable] = [1, 2, 10, 11, 6];
const ownName = 63;

/** A WOFF2 file holds its tables one after the other in one compressed stream. */
function raiseLine(font: Buffer): Buffer {
  const tableCount = font.readUInt16BE(12);
  let position = 48;

  function readLength(): number {
    let length = 0;
    for (;;) {
      const byte = font.readUInt8(position++);
      length = length * 128 + (byte & 127);
      if (byte < 128) return length;
    }
  }

  const places = new Map<number, number>();
  let place = 0;
  for (let count = 0; count < tableCount; count++) {
    const flags = font.readUInt8(position++);
    const table = flags & 63;
    if (table === ownName) position += 4;
    const length = readLength();
    places.set(table, place);
    // Glyphs and their places are packed unless they say otherwise, the other tables only when they say so.
    const version = flags >> 6;
    const isPacked = table === glyphTable || table === placesTable ? version !== 3 : version !== 0;
    place += isPacked ? readLength() : length;
  }

  const directoryEnd = position;
  const tables = brotliDecompressSync(font.subarray(directoryEnd, directoryEnd + font.readUInt32BE(20)));
  const unitsPerLetter = tables.readUInt16BE((places.get(headTable) ?? 0) + 18);
  const [above, below] = [ascent, descent].map((share) => Math.round(share * unitsPerLetter)) as [
    number,
    number,
  ];

  const horizontal = places.get(horizontalTable) ?? 0;
  for (const [offset, value] of [
    [4, above],
    [6, -below],
    [8, 0],
  ] as const) {
    tables.writeInt16BE(value, horizontal + offset);
  }
  const metrics = places.get(metricsTable) ?? 0;
  for (const [offset, value] of [
    [68, above],
    [70, -below],
    [72, 0],
    [74, above],
    [76, below],
  ] as const) {
    tables.writeInt16BE(value, metrics + offset);
  }

  const packed = brotliCompressSync(tables, {
    params: { [constants.BROTLI_PARAM_MODE]: constants.BROTLI_MODE_FONT },
  });
  const raised = Buffer.concat([
    font.subarray(0, directoryEnd),
    packed,
    Buffer.alloc(-(directoryEnd + packed.length) & 3),
  ]);
  raised.writeUInt32BE(raised.length, 8);
  raised.writeUInt32BE(packed.length, 20);
  return raised;
}

const source = join(projectFolder, 'node_modules/@fontsource/tajawal');
const target = join(projectFolder, 'src/ui_kit/styles/fonts');

copyFileSync(join(source, 'LICENSE'), join(target, 'LICENSE'));
for (const name of ['arabic-400', 'arabic-700', 'latin-400', 'latin-700']) {
  const file = `tajawal-${name}-normal.woff2`;
  writeFileSync(join(target, file), raiseLine(readFileSync(join(source, 'files', file))));
}
