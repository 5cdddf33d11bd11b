import type { Polygon, Position } from 'geojson';

import type { CityPlan } from './cities.ts';

/** Kilometres along a city's streets, from its centre. */
export type Place = readonly [east: number, north: number];

const kilometresOfDegree = 111.2;

/** Where a place lies on the globe: the streets lean, and none is quite straight. */
export function alongStreets(city: CityPlan, [east, north]: Place): Position {
  const phase = city.longitude;
  const e = east + 0.35 * Math.sin(north * 0.19 + phase) + 0.07 * Math.sin(north * 0.9 + east * 0.3);
  const n = north + 0.3 * Math.sin(east * 0.21 + phase) + 0.06 * Math.sin(east * 1.1 - north * 0.3);
  const lean = (city.lean * Math.PI) / 180;
  const [x, y] = [e * Math.cos(lean) - n * Math.sin(lean), e * Math.sin(lean) + n * Math.cos(lean)];
  return [
    rounded(city.longitude + x / (kilometresOfDegree * narrowingAt(city))),
    rounded(city.latitude + y / kilometresOfDegree),
  ];
}

/** The other way round, without the bends. */
export function placeOf(city: CityPlan, point: { latitude: number; longitude: number }): Place {
  const lean = (city.lean * Math.PI) / 180;
  const x = (point.longitude - city.longitude) * kilometresOfDegree * narrowingAt(city);
  const y = (point.latitude - city.latitude) * kilometresOfDegree;
  return [x * Math.cos(lean) + y * Math.sin(lean), y * Math.cos(lean) - x * Math.sin(lean)];
}

/** A degree of longitude is shorter than one of latitude, the more so further north. */
function narrowingAt({ latitude }: CityPlan): number {
  return Math.cos((latitude * Math.PI) / 180);
}

/** A fifth digit is a metre. */
function rounded(degrees: number): number {
  return Math.round(degrees * 1e5) / 1e5;
}

export function lineAlong(city: CityPlan, from: Place, to: Place): Position[] {
  const steps = Math.max(1, Math.ceil(Math.hypot(to[0] - from[0], to[1] - from[1]) / 0.6));
  return Array.from({ length: steps + 1 }, (_, index) => {
    const share = index / steps;
    return alongStreets(city, [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share]);
  });
}

/** What lies between four streets. */
export function blockBetween(city: CityPlan, [west, south]: Place, [east, north]: Place): Position[] {
  return [
    ...lineAlong(city, [west, south], [east, south]),
    ...lineAlong(city, [east, south], [east, north]),
    ...lineAlong(city, [east, north], [west, north]),
    ...lineAlong(city, [west, north], [west, south]),
  ];
}

/** An ellipse with a roundness of 2; the higher it is, the more it fills its corners. */
export function roundArea(city: CityPlan, middle: Place, [width, height]: Place, roundness = 2): Polygon {
  const softened = (value: number) => (Math.sign(value) * Math.abs(value) ** (2 / roundness)) / 2;
  const edge = Array.from({ length: 41 }, (_, index): Position => {
    const angle = (index / 20) * Math.PI;
    const [x, y] = [softened(Math.cos(angle)), softened(Math.sin(angle))];
    return alongStreets(city, [middle[0] + width * x, middle[1] + height * y]);
  });
  return { type: 'Polygon', coordinates: [edge] };
}

/** How far the houses reach in the direction of a place: their edge is no circle. */
export function reachTowards(city: CityPlan, [east, north]: Place): number {
  const angle = Math.atan2(north, east);
  return city.reach * (0.88 + 0.1 * Math.sin(angle * 3 + city.longitude) + 0.06 * Math.sin(angle * 7));
}

/** How far a main road runs from the middle of its length to where the city ends. */
export function endOfRoad({ reach }: CityPlan, kilometresFromCentre: number): number {
  return Math.sqrt(Math.max(reach ** 2 - kilometresFromCentre ** 2, 1)) * 0.93;
}
