import type { Feature, Geometry } from 'geojson';

import type { Named } from './cities.ts';

/** From here on cities have streets; before, they are only outlined. */
export const firstZoomOfStreets = 7;
/** Closer tiles are cut out of these. */
export const closestTile = 13;

/** What the style draws each in its own way. */
export type Kind =
  | 'sea'
  | 'border'
  | 'long road'
  | 'town'
  | 'city'
  | 'quarter'
  | 'green'
  | 'park'
  | 'lake'
  | 'street'
  | 'avenue'
  | 'main'
  | 'highway'
  | 'district';

export function feature(
  kind: Kind,
  geometry: Geometry,
  named?: Omit<Named, 'latitude' | 'longitude'>,
): Feature {
  const names = named && { name: named.name, arabicName: named.arabicName };
  return { type: 'Feature', properties: { kind, ...names }, geometry };
}

/** A number from 0 to 1 that looks like chance and is always the same for the same place. */
export function mixed(...numbers: readonly number[]): number {
  let state = 0x9e3779b9;
  for (const number of numbers) {
    state = Math.imul(state ^ Math.round(number), 0x85ebca6b);
    state = Math.imul(state ^ (state >>> 13), 0xc2b2ae35);
    state ^= state >>> 16;
  }
  return (state >>> 0) / 0x1_0000_0000;
}
