import type { Position } from 'geojson';

import { extent, type Sheet, type Spot } from './drawing.ts';

/** Of a sheet, in each direction. Within one, the edge of an area is straight. */
export const cells = 64;

const size = extent / cells;
/** Corners of cells in a row, with one more at each end. */
const side = cells + 3;

const knownPlaces = new WeakMap<Sheet, readonly Position[]>();

/** The corners of all cells, and one more around them, row by row. */
export function placesOn(sheet: Sheet): readonly Position[] {
  const known = knownPlaces.get(sheet);
  if (known) return known;
  const places = Array.from({ length: side ** 2 }, (_, index) =>
    sheet.placeOf([((index % side) - 1) * size, (Math.floor(index / side) - 1) * size]),
  );
  knownPlaces.set(sheet, places);
  return places;
}

/** The areas where what is known of `placesOn` is above a limit. Cells that lie in them are joined row by row. */
export function areasAbove(values: ArrayLike<number>, limit: number): Spot[][] {
  const areas: Spot[][] = [];
  for (let row = 0; row < cells; row += 1) {
    let start = -1;
    for (let column = 0; column <= cells; column += 1) {
      const index = (row + 1) * side + column + 1;
      const a = (values[index] ?? 0) - limit;
      const b = (values[index + 1] ?? 0) - limit;
      const c = (values[index + side + 1] ?? 0) - limit;
      const d = (values[index + side] ?? 0) - limit;
      const count = column === cells ? 0 : Number(a > 0) + Number(b > 0) + Number(c > 0) + Number(d > 0);
      if (count === 4) {
        if (start < 0) start = column;
        continue;
      }
      if (start >= 0) areas.push(rectangle(start * size, row * size, column * size, (row + 1) * size));
      start = -1;
      if (count > 0) areas.push(partOfCell(column, row, [a, b, c, d]));
    }
  }
  return areas;
}

function rectangle(west: number, north: number, east: number, south: number): Spot[] {
  return [
    [west, north],
    [east, north],
    [east, south],
    [west, south],
    [west, north],
  ];
}

/** The part of a cell where the values at its corners are above 0, from the upper left one clockwise. */
function partOfCell(
  column: number,
  row: number,
  [a, b, c, d]: readonly [number, number, number, number],
): Spot[] {
  const [west, north, east, south] = [column * size, row * size, (column + 1) * size, (row + 1) * size];
  /** Where the value between two corners is 0. */
  const between = (value: number, next: number) => Math.round((value / (value - next)) * size);
  const edge: Spot[] = [];
  if (a > 0) edge.push([west, north]);
  if (a > 0 !== b > 0) edge.push([west + between(a, b), north]);
  if (b > 0) edge.push([east, north]);
  if (b > 0 !== c > 0) edge.push([east, north + between(b, c)]);
  if (c > 0) edge.push([east, south]);
  if (c > 0 !== d > 0) edge.push([east - between(c, d), south]);
  if (d > 0) edge.push([west, south]);
  if (d > 0 !== a > 0) edge.push([west, south - between(d, a)]);
  edge.push(edge[0] as Spot);
  return edge;
}
