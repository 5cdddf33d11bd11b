/*
 * Builds the app's small pictures as SVG text: line icons, round signals, brand marks, map pins
 * and walkthrough art. Icon bodies come from three Iconify sets that are read when the module
 * loads, and they pass through one lookup that throws on an unknown name. Line icons are then
 * recoloured and given a stroke width, placed among plain shapes and wrapped into a picture of a
 * given size. Parts are joined from back to front, since later SVG elements paint over earlier
 * ones. Nothing is written to disk here; callers get strings.
 */
import { createRequire } from 'node:module';

import { palette } from './palette.ts';
import { parcel, star } from './props.ts';
import { at, box, disc, line, picture, shape } from './svg.ts';
import { tovark } from './tovark.ts';

/**
 * Describes just the parts of a set that body() reads. An alias has no drawing of its own, merely
 * the name of the icon it stands for.
 */
type IconSet = { icons: Record<string, { body: string }>; aliases?: Record<string, { parent: string }> };
/**
 * Reading JSON through require spares the import attribute that Node asks of JSON imports in ES
 * modules. Package names are resolved from this module's place.
 */
const load = createRequire(import.meta.url);
const lucide: IconSet = load('@iconify-json/lucide/icons.json');
const logos: IconSet = load('@iconify-json/logos/icons.json');
const simpleIcons: IconSet = load('@iconify-json/simple-icons/icons.json');

function body(set: IconSet, name: string): string {
  // An alias is swapped for its parent first; other names are looked up as they are. One step is
  // followed, so a parent has to be a real icon.
  const icon = set.icons[set.aliases?.[name]?.parent ?? name];
  // Names are plain strings that the compiler can't check, so a misspelt one is reported here by
  // name.
  if (!icon) throw new Error(`The icon set has no "${name}"`);
  return icon.body;
}

/** A line icon of the set that the app's code uses too, on its grid of 24. */
export function glyph(name: string, colour: string, thickness = 2): string {
  // The colour is written into the text because an SVG shown as an image inherits none from the
  // page. The thickness counts on the grid of 24 and scales with the icon: 2.4 drawn at 22/24
  // comes out as 2.2.
  return body(lucide, name)
    .replaceAll('currentColor', colour)
    .replaceAll(/stroke-width="[^"]+"/g, `stroke-width="${thickness}"`);
}

/** What a sheet says first: a pale ring, a full disc, a white sign. */
function signal(size: number, colour: string, ring: string, sign: string): string {
  // The grid stays 56 whatever the size, so a signal of 38 is the same drawing scaled by 38/56.
  // The radii 28 and 19.3 leave 8.7 of the pale ring visible.
  return picture(size, size, disc(28, 28, 28, ring) + disc(28, 28, 19.3, colour) + sign, '0 0 56 56');
}

/**
 * The glyph is shrunk from 24 to 22 units and starts at 17, which puts its middle at 17 + 11 = 28,
 * the middle of the discs.
 */
function glyphSignal(size: number, colour: string, ring: string, name: string): string {
  return signal(
    size,
    colour,
    ring,
    at(28 - 11, 28 - 11, glyph(name, palette.white, 2.4), { scale: 22 / 24 }),
  );
}

const green = '#1F8A4C';

/**
 * An exclamation mark: the second stroke, from 36.6 to 36.7, is its dot.
 */
export const errorSignal = () =>
  signal(56, palette.error, '#FDE7E5', line('M28 18.6V29.8M28 36.6V36.7', palette.white, 4.8));
export const doneSignal = () =>
  signal(56, green, '#E3F2E9', line('M20.5 28.8L25.8 34L36 23', palette.white, 4.4));
export const infoSignal = () =>
  signal(38, palette.brand, palette.lightButton, line('M28 37.4V27.6M28 19.6V19.5', palette.white, 4.8));
/**
 * The keys are the kinds that sheetSignal accepts, so an entry added here can be used there at
 * once.
 */
const SIGNALS = {
  brand: { colour: palette.brand, ring: palette.lightButton },
  error: { colour: palette.error, ring: '#FDE7E5' },
  done: { colour: green, ring: '#E3F2E9' },
  accent: { colour: palette.accent, ring: palette.peach },
};

/** A sheet's sign with a white glyph. */
export const sheetSignal = (name: string, kind: keyof typeof SIGNALS = 'brand', size = 56) =>
  glyphSignal(size, SIGNALS[kind].colour, SIGNALS[kind].ring, name);

/** A padlock that wonders: 40 wide, 50 high. */
export function forgotPassword(): string {
  // The shackle comes first: its ends reach down to 22, and the body, which starts at 20, covers
  // them.
  return picture(
    40,
    50,
    line('M10 22V14a10 10 0 0 1 20 0v8', palette.softPurple, 5) +
      box(1, 20, 38, 29, 8, palette.brand) +
      line('M15.8 31.2a4.3 4.3 0 1 1 6.3 3.8c-1.4 .8 -2.1 1.5 -2.1 2.9M20 42.4v.1', palette.white, 2.8),
  );
}

/** A telephone with a closed lock. */
export function mobileLock(): string {
  // The white disc is painted over the telephone and under the lock, to set the lock apart. It
  // reaches 39 + 17 = 56, exactly the right edge.
  return picture(
    56,
    64,
    box(4, 1, 36, 62, 8, palette.brand) +
      box(8, 8, 28, 44, 3, palette.lightButton) +
      line('M19 57.5H25', palette.lightPurple, 2.6) +
      disc(39, 42, 17, palette.white) +
      line('M33.5 40V36.5a5.5 5.5 0 0 1 11 0V40', palette.warmOrange, 3.2) +
      box(29.5, 39, 19, 14.5, 4, palette.accent) +
      line('M39 44.6V47.6', palette.white, 2.8),
  );
}

/** A white glyph on a disc, for pages on the brand's ground. */
export const onBrand = (name: string) =>
  picture(44, 44, disc(22, 22, 22, palette.softPurple) + at(10, 10, glyph(name, palette.white, 2)));

/**
 * The size changes the outer measures alone, so strokes grow with it: thickness 2 at size 28 is
 * 2.33 wide on the page.
 */
export const lineIcon = (name: string, colour: string = palette.brand, size = 24, thickness = 2.2) =>
  picture(size, size, glyph(name, colour, thickness), '0 0 24 24');

/** Marks of other houses, in their own colours. */
export function houseMark(
  name: 'google' | 'facebook' | 'apple' | 'instagram' | 'tiktok' | 'whatsapp',
  colour?: string,
): string {
  // This mark keeps the colours of its own body, so a colour passed in has no effect. It also
  // needs its own scale, as it is not drawn on the grid of 24.
  if (name === 'google')
    return picture(
      24,
      24,
      `<g transform="translate(2.5 2.2) scale(.0742)">${body(logos, 'google-icon')}</g>`,
    );
  // A colour passed in wins over the table. After the return above the compiler knows that google
  // is ruled out, so the table needs the other five names, and a name added to the union needs an
  // entry too.
  const fill =
    colour ??
    {
      facebook: '#1877F2',
      apple: '#111111',
      instagram: palette.brand,
      tiktok: palette.brand,
      whatsapp: palette.brand,
    }[name];
  // Scaled to 20 units and moved by 2, the mark keeps a margin of 2 on each side.
  return picture(
    24,
    24,
    at(2, 2, body(simpleIcons, name).replaceAll('currentColor', fill), { scale: 20 / 24 }),
  );
}

/** A card house's name on a card 48 wide. */
export const houseLogo = (name: 'visa', colour: string) =>
  at(10, 2, body(simpleIcons, name).replaceAll('currentColor', colour), { scale: 28 / 24 });

/** The wallet's own word mark. */
export const applePay = () => picture(56, 23, body(logos, 'apple-pay'), '0 0 512 211');

/**
 * A closing sign is the opening one turned half round about 18.75, 14.75, the middle of the grid,
 * so it stays inside the picture. The width is 23 + 14.5 = 37.5: the second stroke's offset plus
 * its own width.
 */
export const quotation = (closing = false) => {
  const stroke = 'M0 29.5V15C0 6 6 0 14.5 0V6.3C10.5 6.8 8.2 9.5 8 13.5H14.5V29.5Z';
  const marks = shape(stroke, palette.warmOrange) + at(23, 0, shape(stroke, palette.warmOrange));
  return picture(
    18,
    14,
    closing ? `<g transform="rotate(180 18.75 14.75)">${marks}</g>` : marks,
    '0 0 37.5 29.5',
  );
};

export const ratingStar = (colour: string) => picture(24, 24, at(12, 12.6, star(11.5, colour)));

/** The favourites' button: a white disc with a heart, its soft shadow inside the picture. */
export function heartButton(filled: boolean): string {
  const colour = filled ? palette.accent : palette.brand;
  const heart = glyph('heart', colour, 2.2);
  // The shadow is a faint disc one unit lower and half a unit larger, reaching 39.5 of 40. Filling
  // works by replacing the body's own fill="none"; the outline keeps the same colour.
  return picture(
    40,
    40,
    disc(20, 21, 18.5, palette.brand, 0.06) +
      disc(20, 20, 18, palette.white) +
      at(10.4, 10.6, filled ? heart.replaceAll('fill="none"', `fill="${colour}"`) : heart, { scale: 0.8 }),
  );
}

/** Pins on maps: the tip is the bottom's middle. */
export function mapPin(width = 36): string {
  // The height follows the width at 46 to 36, so 30 wide gives 38.33 high. On the grid the tip
  // lies at 18, 43; the shadow takes the space below it, down to 45.5.
  return picture(
    width,
    (width * 46) / 36,
    `<ellipse cx="18" cy="43.5" rx="7" ry="2" fill="${palette.ink}" opacity=".2"/>` +
      shape('M18 43C9 32.5 2 26 2 17.5a16 16 0 0 1 32 0C34 26 27 32.5 18 43Z', palette.brand) +
      disc(18, 17.5, 7, palette.white) +
      disc(18, 17.5, 3.2, palette.accent),
    '0 0 36 46',
  );
}

/** A place that is only known roughly. */
export const locationArea = () =>
  picture(
    120,
    120,
    disc(60, 60, 59, palette.brand, 0.12) +
      `<circle cx="60" cy="60" r="58" fill="none" stroke="${palette.brand}" stroke-width="1.5" opacity=".5"/>` +
      disc(60, 60, 7, palette.white) +
      disc(60, 60, 5, palette.brand),
  );

/** The walkthrough's drawings, 60 high, on a nearly black page. */
export function tourSearch(): string {
  // The handle is drawn before the rim, which hides its upper end. Radii 10.5 and 7 leave a rim of
  // 3.5.
  return picture(
    72,
    60,
    at(4, 2, tovark({ eyes: 'open', leftArm: 'waving', shadow: false }), { scale: 0.27 }) +
      line('M58 41L66 50', palette.warmOrange, 5) +
      disc(52, 34, 10.5, palette.warmOrange) +
      disc(52, 34, 7, '#EDF1FF'),
  );
}

/** Tovark has an idea. */
export function tipsTour(): string {
  return picture(
    72,
    60,
    at(4, 2, tovark({ eyes: 'happy', mouth: 'laugh', leftArm: 'waving', shadow: false }), { scale: 0.27 }) +
      at(44, 6, glyph('lightbulb', palette.coin, 2.4), { scale: 26 / 24 }),
  );
}

export function tourCategory(): string {
  // Four tiles of 26 with a gap of 4 and a margin of 2 fill the 60. Each glyph is 14 wide and sits
  // 6 inside its tile.
  return picture(
    60,
    60,
    box(2, 2, 26, 26, 7, palette.warmOrange) +
      box(32, 2, 26, 26, 7, palette.softPurple) +
      box(2, 32, 26, 26, 7, palette.softPurple) +
      box(32, 32, 26, 26, 7, palette.accent) +
      at(8, 8, glyph('camera', palette.white, 2.2), { scale: 14 / 24 }) +
      at(38, 8, glyph('tent', palette.white, 2.2), { scale: 14 / 24 }) +
      at(8, 38, glyph('gamepad-2', palette.white, 2.2), { scale: 14 / 24 }) +
      at(38, 38, glyph('guitar', palette.white, 2.2), { scale: 14 / 24 }),
  );
}

export function tourPost(): string {
  return picture(
    64,
    60,
    at(32, 14, parcel(), { scale: 1.2 }) +
      disc(53, 14, 11, palette.white) +
      line('M53 9V19M48 14H58', palette.accent, 3.4),
  );
}

export function tourRental(): string {
  // The head's upper corners have the same radius of 10 as the white sheet, so no white shows
  // around them.
  return picture(
    60,
    60,
    box(4, 8, 52, 48, 10, palette.white) +
      `<path d="M4 24V18A10 10 0 0 1 14 8H46A10 10 0 0 1 56 18V24Z" fill="${palette.accent}"/>` +
      line('M18 4V13M42 4V13', palette.warmOrange, 5) +
      line('M20 40L27 47L41 33', palette.brand, 5),
  );
}

export function calendarCoachMark(): string {
  // Three rows of five days. Index 7 gives x = 25 + 2 * 17.5 = 60 and y = 62 + 17 = 79, the middle
  // of the second row.
  const days = Array.from({ length: 15 }, (_, index) => {
    const x = 25 + (index % 5) * 17.5;
    const y = 62 + Math.floor(index / 5) * 17;
    // 6 to 8 are neighbours within the second row. A range over 9 and 10 would break across two
    // rows.
    const chosen = index >= 6 && index <= 8;
    return disc(x, y, chosen ? 7.5 : 4, chosen ? palette.accent : palette.lightPurple);
  }).join('');
  return picture(
    176,
    124,
    box(4, 14, 112, 104, 16, palette.white) +
      `<path d="M4 44V30A16 16 0 0 1 20 14H100A16 16 0 0 1 116 30V44Z" fill="${palette.softPurple}"/>` +
      line('M32 7V22M88 7V22', palette.warmOrange, 7) +
      days +
      at(88, 32, tovark({ eyes: 'happy', mouth: 'laugh', leftArm: 'waving', shadow: false }), {
        scale: 0.42,
      }),
  );
}

/** Hand-drawn pointers: the page mirrors them in Arabic. */
export function pointer(path: string, head: string, width: number, height: number): string {
  // The head is a separate, solid line, so that the dashes can't tear it. Round caps add 1.5 at
  // both ends of a dash, so 9 and 8 look like 12 drawn and 5 empty.
  return picture(
    width,
    height,
    `<path d="${path}" fill="none" stroke="#FFFFFF" stroke-width="3" stroke-linecap="round" stroke-dasharray="9 8"/>` +
      line(head, palette.white, 3),
  );
}

/** An empty wallet of cards. */
export function noCards(): string {
  // The tilted card lies at the back. The white disc under the badge leaves a rim of 2.5 that
  // parts it from the front card.
  return picture(
    120,
    92,
    `<g transform="rotate(-8 60 46)">${box(12, 14, 88, 58, 9, palette.lightPurple)}</g>` +
      box(18, 22, 88, 58, 9, palette.brand) +
      box(18, 34, 88, 11, 0, palette.softPurple) +
      line('M28 66H52', palette.lightPurple, 5) +
      disc(94, 66, 14, palette.white) +
      disc(94, 66, 11.5, palette.accent) +
      line('M94 60.5V71.5M88.5 66H99.5', palette.white, 3),
  );
}

export const bullet = (colour: string) => picture(8, 8, disc(4, 4, 3.5, colour));

/**
 * The mark keeps its full 24 units here: 10.5 + 24 + 10.5 = 45 centres it.
 */
export const chatDisc = () =>
  picture(
    45,
    45,
    disc(22.5, 22.5, 22.5, '#25D366') +
      at(10.5, 10.5, body(simpleIcons, 'whatsapp').replaceAll('currentColor', palette.white)),
  );
