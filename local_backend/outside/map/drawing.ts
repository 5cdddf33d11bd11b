import type { Feature as TileFeature } from '@maplibre/vt-pbf';
import type { Feature, Geometry, Position } from 'geojson';

import type { Named } from './cities.ts';

/** Closer tiles are cut out of these. */
export const closestTile = 15;

/** What the style draws each in its own way. */
export type Kind =
  | 'sea'
  | 'coast'
  | 'border'
  | 'sand'
  | 'farm'
  | 'field'
  | 'light slope'
  | 'dark slope'
  | 'darkest slope'
  | 'wadi'
  | 'sparse'
  | 'built'
  | 'shaded'
  | 'green'
  | 'park'
  | 'path'
  | 'lake'
  | 'site'
  | 'runway'
  | 'hall'
  | 'building'
  | 'lane'
  | 'street'
  | 'avenue'
  | 'main'
  | 'highway'
  | 'long road'
  | 'causeway'
  | 'country'
  | 'region'
  | 'sea name'
  | 'bay'
  | 'city'
  | 'town'
  | 'district'
  | 'landmark';

export type Names = Pick<Named, 'name' | 'arabicName'>;

type Properties = Partial<Names> & Readonly<Record<string, string | number>>;

export function feature(kind: Kind, geometry: Geometry, properties?: Properties): Feature {
  return { type: 'Feature', properties: { kind, ...properties }, geometry };
}

/** A place on a sheet, in its own units. */
export type Spot = [x: number, y: number];

/** Units from one side of a tile to the other. */
export const extent = 4096;

/** One tile, and what is drawn on it. Shapes may stick out: they are cut off when they are shown. */
export class Sheet {
  readonly features: TileFeature[] = [];

  readonly zoom: number;
  readonly #column: number;
  readonly #row: number;

  constructor(zoom: number, column: number, row: number) {
    this.zoom = zoom;
    this.#column = column;
    this.#row = row;
  }

  /** Where a place is on the sheet; on it both numbers are from 0 to 4096. */
  spot([longitude = 0, latitude = 0]: Position): Spot {
    const tiles = 2 ** this.zoom;
    const y = 0.5 - Math.asinh(Math.tan((latitude * Math.PI) / 180)) / (2 * Math.PI);
    return [
      Math.round(((longitude / 360 + 0.5) * tiles - this.#column) * extent),
      Math.round((y * tiles - this.#row) * extent),
    ];
  }

  /** The place of a spot. */
  placeOf([x, y]: Readonly<Spot>): Position {
    const tiles = 2 ** this.zoom;
    const north = (0.5 - (this.#row + y / extent) / tiles) * 2 * Math.PI;
    return [((this.#column + x / extent) / tiles - 0.5) * 360, (Math.atan(Math.sinh(north)) * 180) / Math.PI];
  }

  /** Whether some of a shape may be on the sheet. */
  touches(shape: readonly Position[], margin?: number): boolean {
    return this.covers(
      shape.map((place) => this.spot(place)),
      margin,
    );
  }

  covers(shape: readonly Spot[], margin = 100): boolean {
    let [west, north, east, south] = [Infinity, Infinity, -Infinity, -Infinity];
    for (const [x, y] of shape) {
      west = Math.min(west, x);
      north = Math.min(north, y);
      east = Math.max(east, x);
      south = Math.max(south, y);
    }
    return west < extent + margin && north < extent + margin && east > -margin && south > -margin;
  }

  areas(kind: Kind, edges: readonly (readonly Position[])[]): void {
    this.fill(
      kind,
      this.#spotsOf(edges).map((edge) => {
        const closed = [...edge, ...edge.slice(0, 1)];
        return isClockwise(closed) ? closed : closed.toReversed();
      }),
    );
  }

  lines(kind: Kind, courses: readonly (readonly Position[])[], properties?: Properties): void {
    this.stroke(kind, this.#spotsOf(courses), properties);
  }

  /** Each edge ends where it begins, and all go around clockwise: others would count as holes. */
  fill(kind: Kind, geometry: Spot[][]): void {
    if (geometry.length > 0) this.features.push({ type: 3, tags: { kind }, geometry });
  }

  stroke(kind: Kind, geometry: Spot[][], properties?: Properties): void {
    if (geometry.length > 0) this.features.push({ type: 2, tags: { kind, ...properties }, geometry });
  }

  #spotsOf(shapes: readonly (readonly Position[])[]): Spot[][] {
    return shapes.map((shape) => shape.map((place) => this.spot(place)));
  }
}

function isClockwise(edge: readonly Spot[]): boolean {
  let area = 0;
  let [fromX, fromY] = edge[0] ?? [0, 0];
  for (const [toX, toY] of edge) {
    area += fromX * toY - toX * fromY;
    [fromX, fromY] = [toX, toY];
  }
  return area > 0;
}

/** A number from 0 to 1 that looks like chance and is always the same for the same place. */
export function mixed(one: number, two = 0, three = 0): number {
  let state = Math.imul(0x9e3779b9 ^ Math.round(one), 0x85ebca6b);
  state = Math.imul(state ^ (state >>> 13) ^ Math.round(two), 0xc2b2ae35);
  state = Math.imul(state ^ (state >>> 16) ^ Math.round(three), 0x27d4eb2f);
  state = Math.imul(state ^ (state >>> 15), 0x85ebca6b);
  return ((state ^ (state >>> 13)) >>> 0) / 0x1_0000_0000;
}

/** Chance without jumps: from one whole number to the next it rises or falls softly. */
export function softly(x: number, y: number): number {
  const [column, row] = [Math.floor(x), Math.floor(y)];
  const [right, down] = [soft(x - column), soft(y - row)];
  const top = mixed(column, row) * (1 - right) + mixed(column + 1, row) * right;
  const bottom = mixed(column, row + 1) * (1 - right) + mixed(column + 1, row + 1) * right;
  return top * (1 - down) + bottom * down;
}

function soft(share: number): number {
  return share * share * (3 - 2 * share);
}
