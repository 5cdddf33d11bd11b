/*
 * Turns hand-drawn lines through landscapes into filled shapes on one tile, and tells how steep a
 * place is. For each tile, the stretches whose boxes meet it are picked first. Sand and farmland
 * come from nearness to their lines, roughened by noise, while mountain slopes come from the
 * difference between neighbouring heights. Heights and patches depend on the place in degrees and
 * not on the tile, so a landscape goes on across tile edges. Points of a stretch have the latitude
 * first, places on a sheet the longitude.
 */
import type { Position } from 'geojson';

import type { Point } from './coasts.ts';
import { areasAbove, cells, placesOn } from './contours.ts';
import { extent, mixed, type Sheet, softly, type Spot } from './drawing.ts';

/** A line through the middle of a landscape, and the kilometres from it to its edge. */
interface Stretch {
  readonly width: number;
  readonly by: readonly Point[];
  /** Nothing of it lies further out, in degrees. */
  readonly south: number;
  readonly north: number;
  readonly west: number;
  readonly east: number;
}

/**
 * The box uses the same 111 and 101 kilometres to a degree as distanceTo, so it leaves out no
 * place closer than the width. A width of 60 widens it by about 0.54 degrees to the north and
 * south and 0.59 to the west and east.
 */
function stretch(width: number, ...by: readonly Point[]): Stretch {
  const [latitudes, longitudes] = [by.map(([latitude]) => latitude), by.map(([, longitude]) => longitude)];
  return {
    width,
    by,
    south: Math.min(...latitudes) - width / 111,
    north: Math.max(...latitudes) + width / 111,
    west: Math.min(...longitudes) - width / 101,
    east: Math.max(...longitudes) + width / 101,
  };
}

const mountains = [
  // From Midian along the Red Sea to Yemen.
  stretch(60, [28.9, 35.2], [27.4, 36.2], [25.7, 37.6], [24.6, 38.7], [23.4, 39.7], [22.2, 40.2]),
  stretch(
    60,
    [22.2, 40.2],
    [21.3, 40.3],
    [20.1, 41.4],
    [19.1, 42.1],
    [18.2, 42.5],
    [17.3, 43.2],
    [16.7, 43.4],
  ),
  // Tuwaiq.
  stretch(26, [26.3, 44.9], [25.3, 45.75], [24.6, 46.3], [23.6, 46.45], [22.3, 46], [20.8, 45.5]),
  // East of Riyadh.
  stretch(13, [26.4, 46.5], [25.3, 47.05], [24.4, 47.3]),
  // Around Makkah, Madinah, AlUla, Hail and Najran.
  stretch(17, [21.55, 39.95], [21.3, 39.85]),
  stretch(15, [24.53, 39.6], [24.4, 39.45]),
  stretch(45, [26.5, 38], [25.7, 39.6]),
  stretch(38, [27.7, 41.2], [27.2, 42]),
  stretch(40, [17.7, 43.6], [17.8, 44.6]),
];

const sands = [
  stretch(12, [25.2, 46.5], [25.02, 46.95]),
  stretch(75, [28.2, 39.7], [28.5, 41], [28.3, 42.8]),
  stretch(24, [28.2, 43.6], [27.2, 45.7], [25.9, 47.1], [24.2, 48.2], [22.4, 48.6]),
  stretch(15, [26.2, 44.5], [25.2, 45.1], [24.2, 45.3]),
  stretch(190, [18.6, 47], [20.2, 50], [21.6, 53.6]),
  stretch(45, [25.3, 50], [23.8, 50.3]),
];

const farms = [
  stretch(22, [24.2, 47.25], [23.9, 47.5]),
  stretch(30, [26.5, 43.9], [26, 43.6]),
  stretch(11, [25.45, 49.62], [25.3, 49.7]),
  stretch(20, [28.55, 36.5], [28.3, 36.9]),
  stretch(20, [20.45, 44.6], [20.35, 45.2]),
  stretch(32, [30.6, 38.5], [30.2, 39.2]),
  stretch(18, [27.9, 41.6], [27.6, 42.2]),
  stretch(17, [17.2, 42.7], [16.8, 42.9]),
  stretch(6, [26.6, 49.98], [26.5, 50]),
];

/** Mountains with their shadows, sands and farmland: real in their place and made up in their shape. */
export function drawGround(sheet: Sheet): void {
  // In degrees of longitude: about 1.41 at zoom 8.
  const width = 360 / 2 ** sheet.zoom;
  for (const [kind, stretches] of [
    ['sand', sands],
    ['farm', farms],
  ] as const) {
    // Noise is costly to work out for a whole tile, so a tile without such a landscape ends here.
    const near = nearOnes(stretches, sheet);
    if (near.length === 0) continue;
    const places = placesOn(sheet);
    const swing = kind === 'farm' ? 1.5 : 0.9;
    const found = places.map((place) => {
      const within = nearness(near, place);
      // A nearness of 0 stays 0, so noise can't make sand or farmland beyond the edge. With farms,
      // a nearness of 0.5 and a patch of 0.8 give 0.95, which is above the 0.42 below; a patch of
      // 0.3 gives 0.2 and leaves a gap. The larger swing lets farmland have gaps even in its
      // middle.
      return within && within + (patchesAt(place) - 0.5) * swing;
    });
    sheet.fill(kind, areasAbove(found, 0.42));
    if (kind === 'farm' && sheet.zoom > 8) drawFields(sheet, near);
  }

  const near = nearOnes(mountains, sheet);
  if (near.length === 0) return;
  const places = placesOn(sheet);
  const within = places.map((place) => nearness(near, place));
  // The slope of a place needs the heights on both sides of it, so heights are also worked out one
  // place beyond the mountains. At zoom 8 the limits are about 0.044 and 0.28 degrees, which lets
  // in the ridges of 0.16 and 0.08: coarser ones would hardly show as slopes, finer ones would be
  // lost.
  const heights = places.map((place, index) =>
    within[index - 1] || within[index] || within[index + 1] ? heightAt(place, width / 32, width / 5) : 0,
  );
  // The light comes from the west.
  const slopes = within.map((share, index) => {
    const [before, after] = [heights[index - 1] ?? 0, heights[index + 1] ?? 0];
    // Heights and the tile's width are both in degrees, so the same limits serve at different
    // zooms. The first factor lets mountains fade out towards their edge: it is 1 from a nearness
    // of 0.4 on, 0.5 at 0.2 and 0 outside.
    return Math.min(share * 2.5, 1) * (((after - before) * cells) / width);
  });
  // areasAbove finds high values only, so falling slopes are turned round. The darkest areas lie
  // within the dark ones and have to be filled after them.
  const shadows = slopes.map((slope) => -slope);
  sheet.fill('light slope', areasAbove(slopes, 2.4));
  sheet.fill('dark slope', areasAbove(shadows, 1.8));
  sheet.fill('darkest slope', areasAbove(shadows, 4));
}

/** Round ones, as far as the arm of a sprinkler reaches. */
function drawFields(sheet: Sheet, near: readonly Stretch[]): void {
  // In degrees of longitude and latitude: both are about 1.3 kilometres here, so the grid is
  // nearly square.
  const [apart, high] = [0.013, 0.012];
  const [west = 0, north = 0] = sheet.placeOf([0, 0]);
  const [east = 0, south = 0] = sheet.placeOf([extent, extent]);
  const radius = (extent / (east - west)) * apart * 0.46;
  const fields: Spot[][] = [];
  // Columns and rows are counted from 0 degrees and not from the tile's corner. A field that
  // crosses an edge therefore gets the same numbers in both tiles, and each draws its part.
  for (let column = Math.floor(west / apart); column <= Math.ceil(east / apart); column += 1) {
    for (let row = Math.floor(south / high); row <= Math.ceil(north / high); row += 1) {
      const chance = mixed(column, row);
      // One number decides whether there is a field, where it is and how large. A chance of 0.4
      // stays where softly gives at least 0.5; it moves the field by 0.12 of a column and 0.18 of
      // a row, and makes it 0.92 of the full radius.
      if (chance > softly(column / 5, row / 5) * 0.8) continue;
      const place = [(column + chance * 0.3) * apart, (row + ((chance * 9) % 1) * 0.3) * high];
      // Keeps fields off the outermost edge: with a width of 22, they end about 20.2 kilometres
      // from the line.
      if (nearness(near, place) < 0.08) continue;
      const [x, y] = sheet.spot(place);
      const size = radius * (0.6 + ((chance * 17) % 1) * 0.4);
      fields.push(
        Array.from({ length: 17 }, (_, index) => {
          // Sixteen steps make a full turn, so the seventeenth point falls on the first and closes
          // the ring.
          const angle = (index / 8) * Math.PI;
          return [Math.round(x + size * Math.cos(angle)), Math.round(y + size * Math.sin(angle))];
        }),
      );
    }
  }
  sheet.fill('field', fields);
}

/** From 0 to 1, large patches with smaller ones in them. */
function patchesAt([x = 0, y = 0]: Position): number {
  // The shares add up to 1, which keeps the sum in the range of softly.
  return softly(x * 3, y * 3) * 0.5 + softly(x * 13, y * 13) * 0.3 + softly(x * 60, y * 60) * 0.2;
}

/** From 0 to 1: where it is high, no city has streets. */
export function steepnessAt(place: Position): number {
  const within = nearness(mountains, place);
  // The limits are fixed, unlike those in drawGround, so the answer is the same at every zoom.
  // Only the ridges of 0.08 and 0.04 count, which makes 0.12 the greatest height and 0.6 the
  // greatest result. Heights up to 0.072 give 0. A height of 0.1 at a nearness of 0.5 gives 0.8 *
  // 0.35 = 0.28.
  return within && Math.max(0, Math.min(within * 1.6, 1) * (heightAt(place, 0.02, 0.1) / 0.08 - 0.9));
}

/** Ridges upon ridges, each half as wide and half as high, along the Red Sea. In degrees, like the widths. */
function heightAt([x = 0, y = 0]: Position, narrowest: number, widest: number): number {
  let height = 0;
  // Halving from a fixed start gives the same ridges at each zoom, so mountains keep their place
  // when the map is enlarged and only gain or lose detail.
  for (let ridge = 2.56; ridge > narrowest; ridge /= 2) {
    if (ridge > widest) continue;
    // These are the axes of the map turned to run along the coast and across it. The noise changes
    // faster across than along, which draws the ridges out; the sine bends them, each width in its
    // own way.
    const along = (y * 0.9 - x * 0.44) / ridge;
    const across = (x * 0.9 + y * 0.44) / ridge + Math.sin(along * 1.7 + ridge * 99) * 0.35;
    // The crest is where softly gives 0.5, and the foot where it gives 0 or 1. A ridge of 0.16 is
    // 0.16 high at 0.5 and 0.08 at 0.25.
    height += ridge * (1 - Math.abs(2 * softly(across * 2, along * 0.9) - 1));
  }
  return height;
}

function nearOnes(stretches: readonly Stretch[], sheet: Sheet): readonly Stretch[] {
  const [left = 0, top = 0] = sheet.placeOf([0, 0]);
  const [right = 0, bottom = 0] = sheet.placeOf([extent, extent]);
  // Compares boxes only, so a stretch may pass though its landscape misses the tile. That costs
  // time but draws nothing wrong, as nearness measures again.
  return stretches.filter(
    ({ south, north, west, east }) => west < right && east > left && south < top && north > bottom,
  );
}

/** 1 in the middle of a landscape, 0 from its edge on. */
function nearness(stretches: readonly Stretch[], place: Position): number {
  let most = 0;
  const [x = 0, y = 0] = place;
  for (const { width, by, south, north, west, east } of stretches) {
    if (x < west || x > east || y < south || y > north) continue;
    const distance = distanceTo(by, place);
    // Where landscapes overlap the nearer middle counts; adding them up could exceed 1. With a
    // width of 60, a place 15 kilometres from the line gets 0.75.
    if (distance < width) most = Math.max(most, 1 - distance / width);
  }
  return most;
}

/** In kilometres, near enough for landscapes this far north. */
function distanceTo(by: readonly Point[], [x = 0, y = 0]: Position): number {
  let nearest = Infinity;
  for (let index = 0; index < by.length; index += 1) {
    const [toY, toX] = by[index] as Point;
    // The first point is joined to itself, so a line of a single point works too. Its length of 0
    // is why the division below falls back to 1.
    const [fromY, fromX] = by[Math.max(index - 1, 0)] as Point;
    const width = toX - fromX;
    const height = toY - fromY;
    const share = ((x - fromX) * width + (y - fromY) * height) / (width * width + height * height || 1);
    // Beyond either end of a piece, the end itself is the nearest point.
    const along = Math.min(Math.max(share, 0), 1);
    const across = (x - fromX - width * along) * 101;
    const up = (y - fromY - height * along) * 111;
    // Squares are enough for comparing, so the root is taken once at the end.
    nearest = Math.min(nearest, across * across + up * up);
  }
  return Math.sqrt(nearest);
}
