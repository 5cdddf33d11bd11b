import type { Position } from 'geojson';

import type { CityPlan, MainRoad } from './cities.ts';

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
    city.longitude + x / (kilometresOfDegree * narrowingAt(city)),
    city.latitude + y / kilometresOfDegree,
  ];
}

interface Point {
  readonly latitude: number;
  readonly longitude: number;
}

/** Where in a city a place on the globe lies: `alongStreets` the other way round. */
export function placeOf(city: CityPlan, point: Point): Place {
  const [east, north] = roughPlaceOf(city, point);
  let place: Place = [east, north];
  for (let attempt = 0; attempt < 3; attempt += 1) {
    const [longitude = 0, latitude = 0] = alongStreets(city, place);
    const found = roughPlaceOf(city, { latitude, longitude });
    place = [place[0] + east - found[0], place[1] + north - found[1]];
  }
  return place;
}

/** As if the streets had no bends: up to half a kilometre beside. */
export function roughPlaceOf(city: CityPlan, point: Point): Place {
  const lean = (city.lean * Math.PI) / 180;
  const x = (point.longitude - city.longitude) * kilometresOfDegree * narrowingAt(city);
  const y = (point.latitude - city.latitude) * kilometresOfDegree;
  return [x * Math.cos(lean) + y * Math.sin(lean), y * Math.cos(lean) - x * Math.sin(lean)];
}

/** A degree of longitude is shorter than one of latitude, the more so further north. */
function narrowingAt({ latitude }: CityPlan): number {
  return Math.cos((latitude * Math.PI) / 180);
}

export function lineAlong(city: CityPlan, from: Place, to: Place): Position[] {
  const steps = Math.max(1, Math.ceil(Math.hypot(to[0] - from[0], to[1] - from[1]) / 0.6));
  return Array.from({ length: steps + 1 }, (_, index) => {
    const share = index / steps;
    return alongStreets(city, [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share]);
  });
}

/** An ellipse with a roundness of 2; the higher it is, the more it fills its corners. */
export function roundArea(city: CityPlan, middle: Place, [width, height]: Place, roundness = 2): Position[] {
  const softened = (value: number) => (Math.sign(value) * Math.abs(value) ** (2 / roundness)) / 2;
  return Array.from({ length: 41 }, (_, index): Position => {
    const angle = (index / 20) * Math.PI;
    const [x, y] = [softened(Math.cos(angle)), softened(Math.sin(angle))];
    return alongStreets(city, [middle[0] + width * x, middle[1] + height * y]);
  });
}

/** How far the houses reach in the direction of a place, before they get fewer: their edge is no circle. */
export function reachTowards(city: CityPlan, [east, north]: Place): number {
  const angle = Math.atan2(north, east);
  const longer = 1 - (city.length ?? 0) * Math.cos(angle * 2);
  return (
    city.reach * longer * (0.88 + 0.1 * Math.sin(angle * 3 + city.longitude) + 0.06 * Math.sin(angle * 7))
  );
}

/** How many times its reach the last houses of a city are away. */
export const outskirts = 1.45;

/** Where a road begins and ends. What leaves the city goes on from there, see country.ts. */
export function endsOfRoad(city: CityPlan, road: MainRoad): [from: number, to: number] {
  const { towards, kilometres } = road;
  const [from, to] = road.between;
  const reach = city.reach * (1.1 + (towards === 'north' ? (city.length ?? 0) : 0));
  const end = Math.sqrt(Math.max(reach ** 2 - kilometres ** 2, 1));
  return [Number.isFinite(from) ? from : -end, Number.isFinite(to) ? to : end];
}
