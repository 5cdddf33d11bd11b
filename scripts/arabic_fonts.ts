// Fits the Arabic font for the app: npx node scripts/arabic_fonts.ts
//
// Tajawal tells the browser of a line that is lower than its letters, and sits too high on it: texts lose the tops of
// their أ and آ wherever they are cut, and stand above the middle of buttons and rows. Styles can't mend it, since
// Safari has no `ascent-override`.
//
// Maps set their names letter by letter, each in the form that it has between its neighbours. Tajawal has all of them,
// but gives those that stand alone no character of their own.
import { copyFileSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { brotliCompressSync, brotliDecompressSync, constants } from 'node:zlib';

import { projectFolder } from './install.mjs';

/** Of a letter's size: room for hamza and tail, and the middle of the letters in the middle of the line. */
const ascent = 0.92;
const descent = 0.42;

/** The tables of interest, by their numbers in the format. */
const [charactersTable, headTable, horizontalTable, metricsTable, glyphTable, placesTable] = [
  0, 1, 2, 6, 10, 11,
];
const ownName = 63;

interface Table {
  /** The number, and how the table is packed. */
  readonly flags: number;
  readonly name: Buffer;
  length: number;
  readonly packedLength: number | null;
  data: Buffer;
}

/** A WOFF2 file: its head, its tables, and these one after the other in one compressed stream. */
function readTables(font: Buffer): Table[] {
  let position = 48;

  function readLength(): number {
    let length = 0;
    for (;;) {
      const byte = font.readUInt8(position++);
      length = length * 128 + (byte & 127);
      if (byte < 128) return length;
    }
  }

  const tables = Array.from({ length: font.readUInt16BE(12) }, (): Table => {
    const flags = font.readUInt8(position++);
    const table = flags & 63;
    const name = font.subarray(position, table === ownName ? (position += 4) : position);
    const length = readLength();
    // Glyphs and their places are packed unless they say otherwise, the other tables only when they say so.
    const version = flags >> 6;
    const isPacked = table === glyphTable || table === placesTable ? version !== 3 : version !== 0;
    return { flags, name, length, packedLength: isPacked ? readLength() : null, data: Buffer.alloc(0) };
  });

  const stream = brotliDecompressSync(font.subarray(position, position + font.readUInt32BE(20)));
  let place = 0;
  for (const table of tables) {
    const end = place + (table.packedLength ?? table.length);
    table.data = stream.subarray(place, end);
    place = end;
  }
  return tables;
}

function writeFont(head: Buffer, tables: readonly Table[]): Buffer {
  const directory = tables.map(({ flags, name, length, packedLength }) =>
    Buffer.concat([
      Buffer.of(flags),
      name,
      writeLength(length),
      packedLength === null ? Buffer.alloc(0) : writeLength(packedLength),
    ]),
  );
  const packed = brotliCompressSync(Buffer.concat(tables.map(({ data }) => data)), {
    params: { [constants.BROTLI_PARAM_MODE]: constants.BROTLI_MODE_FONT },
  });
  const font = Buffer.concat([head, ...directory, packed]);
  const whole = Buffer.concat([font, Buffer.alloc(-font.length & 3)]);
  whole.writeUInt32BE(whole.length, 8);
  whole.writeUInt32BE(packed.length, 20);
  return whole;
}

function writeLength(length: number): Buffer {
  const bytes = [length & 127];
  for (let rest = length >> 7; rest > 0; rest >>= 7) bytes.unshift((rest & 127) | 128);
  return Buffer.from(bytes);
}

function fit(font: Buffer): Buffer {
  const tables = readTables(font);
  const find = (number: number): Table => {
    const table = tables.find(({ flags }) => (flags & 63) === number);
    if (!table) throw new Error(`The font has no table ${number}.`);
    return table;
  };
  raiseLine(find(headTable).data, find(horizontalTable).data, find(metricsTable).data);

  const characters = find(charactersTable);
  characters.data = writeCharacters(withLettersAlone(readCharacters(characters.data)));
  characters.length = characters.data.length;
  // How large the font is without compression; only there to reserve room.
  const head = Buffer.from(font.subarray(0, 48));
  return writeFont(head, tables);
}

function raiseLine(head: Buffer, horizontal: Buffer, metrics: Buffer): void {
  const unitsPerLetter = head.readUInt16BE(18);
  const [above = 0, below = 0] = [ascent, descent].map((share) => Math.round(share * unitsPerLetter));
  horizontal.writeInt16BE(above, 4);
  horizontal.writeInt16BE(-below, 6);
  horizontal.writeInt16BE(0, 8);
  metrics.writeInt16BE(above, 68);
  metrics.writeInt16BE(-below, 70);
  metrics.writeInt16BE(0, 72);
  metrics.writeInt16BE(above, 74);
  metrics.writeInt16BE(below, 76);
}

/** The glyph of each character. */
type Characters = ReadonlyMap<number, number>;

/** Of the forms of the table, the one that this font has: runs of characters, each with its glyphs. */
function readCharacters(table: Buffer): Characters {
  const start = table.readUInt32BE(8);
  if (table.readUInt16BE(start) !== 4) throw new Error('The font lists its characters in another form.');
  const runCount = table.readUInt16BE(start + 6) / 2;
  const field = (number: number, run: number): number =>
    start + 14 + (number > 0 ? 2 : 0) + (number * runCount + run) * 2;
  const glyphs = new Map<number, number>();
  for (let run = 0; run < runCount; run++) {
    const [last, first, shift] = [0, 1, 2].map((number) => table.readUInt16BE(field(number, run)));
    const list = field(3, run);
    const listOffset = table.readUInt16BE(list);
    for (let character = first ?? 0; character <= (last ?? 0) && character < 0xffff; character++) {
      const listed = listOffset
        ? table.readUInt16BE(list + listOffset + (character - (first ?? 0)) * 2)
        : character;
      if (listed) glyphs.set(character, (listed + (shift ?? 0)) & 0xffff);
    }
  }
  return glyphs;
}

/** The characters for letters in a certain form; those for letters alone are the letters themselves. */
const formsOfLetters = { first: 0xfe80, last: 0xfefc };

function withLettersAlone(glyphs: Characters): Characters {
  const all = new Map(glyphs);
  for (let character = formsOfLetters.first; character <= formsOfLetters.last; character++) {
    const letter = glyphs.get(String.fromCharCode(character).normalize('NFKC').charCodeAt(0));
    if (!all.has(character) && letter !== undefined) all.set(character, letter);
  }
  return all;
}

/** Each character is a run of its own: compressed, that is hardly longer. */
function writeCharacters(glyphs: Characters): Buffer {
  const runs = [...glyphs].toSorted(([one], [other]) => one - other);
  runs.push([0xffff, 0]);
  const highest = 2 ** Math.floor(Math.log2(runs.length));
  const numbers = [
    // Two names for the one list that follows: by Unicode, and by Windows.
    ...[0, 2, 0, 3, 0, 20, 3, 1, 0, 20],
    ...[4, 16 + runs.length * 8, 0, runs.length * 2],
    ...[highest * 2, Math.log2(highest), (runs.length - highest) * 2],
    ...runs.map(([character]) => character),
    0,
    ...runs.map(([character]) => character),
    ...runs.map(([character, glyph]) => (glyph - character) & 0xffff),
    ...runs.map(() => 0),
  ];
  const table = Buffer.alloc(numbers.length * 2);
  numbers.forEach((number, index) => table.writeUInt16BE(number, index * 2));
  return table;
}

const source = join(projectFolder, 'node_modules/@fontsource/tajawal');
const target = join(projectFolder, 'src/ui_kit/styles/fonts');

copyFileSync(join(source, 'LICENSE'), join(target, 'LICENSE'));
for (const name of ['arabic-400', 'arabic-700', 'latin-400', 'latin-700']) {
  const file = `tajawal-${name}-normal.woff2`;
  writeFileSync(join(target, file), fit(readFileSync(join(source, 'files', file))));
}
