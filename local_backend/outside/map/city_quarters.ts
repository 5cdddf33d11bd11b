import type { Position } from 'geojson';

import { isOnAirfield } from './airfields.ts';
import type { CityPlan, MainRoad } from './cities.ts';
import { alongStreets, outskirts, type Place, reachTowards, roughPlaceOf, roundArea } from './city_grid.ts';
import { isInKingdom } from './coasts.ts';
import { softly } from './drawing.ts';
import { steepnessAt } from './ground.ts';

/** In kilometres. */
const widestQuarter = 1.9;

/** What lies between main roads, and how much of it is built on: all from a density of 1 on. */
export interface Quarter {
  readonly west: number;
  readonly south: number;
  readonly east: number;
  readonly north: number;
  readonly density: number;
  readonly isAtShore: boolean;
  readonly corners: readonly Position[];
}

const knownQuarters = new WeakMap<CityPlan, readonly Quarter[]>();

/** The lattice of a city's main roads, as far as anything is built in it. */
export function quartersOf(city: CityPlan): readonly Quarter[] {
  const known = knownQuarters.get(city);
  if (known) return known;
  const isInland = roundArea(city, [0, 0], [city.reach * 3.6, city.reach * 3.6]).every(isOnLand);
  const norths = edgesOfQuarters(city, 'east');
  const quarters = neighbours(edgesOfQuarters(city, 'north')).flatMap(([west, east]) =>
    neighbours(norths).flatMap(([south, north]): Quarter[] => {
      const density = densityAt(city, [(west + east) / 2, (south + north) / 2]);
      if (density <= 0) return [];
      const corners = cornersOf(city, [west, south], [east, north]);
      const onLand = isInland ? 4 : corners.filter(isOnLand).length;
      return onLand > 0 ? [{ west, south, east, north, density, corners, isAtShore: onLand < 4 }] : [];
    }),
  );
  knownQuarters.set(city, quarters);
  return quarters;
}

function cornersOf(city: CityPlan, [west, south]: Place, [east, north]: Place): Position[] {
  return (
    [
      [west, south],
      [east, south],
      [east, north],
      [west, north],
    ] as const
  ).map((corner) => alongStreets(city, corner));
}

/** Full in the middle; further out there are gaps, and then only a settlement here and there. */
export function densityAt(city: CityPlan, middle: Place): number {
  const distance = Math.hypot(...middle) / reachTowards(city, middle);
  if (distance > outskirts * 1.2) return 0;
  const place = alongStreets(city, middle);
  if (isOnAirfield(place)) return 0;
  const [longitude = 0, latitude = 0] = place;
  const { beside } = city;
  if (beside && densityAt(beside, roughPlaceOf(beside, { longitude, latitude })) > 0) return 0;
  const [x, y] = [middle[0] + city.longitude * 30, middle[1]];
  const luck = softly(x / 4.5, y / 4.5) * 1.1 + softly(x / 1.7, y / 1.7) * 0.6 - 0.85;
  return (1.3 - distance) * 2.2 + luck - steepnessAt(place) * 1.2;
}

/** The named roads in one direction, and between them as many avenues as it takes. */
function edgesOfQuarters(city: CityPlan, towards: MainRoad['towards']): number[] {
  const named = city.roads.filter((road) => road.towards === towards).map((road) => road.kilometres);
  const end = city.reach * outskirts * (1 + (city.length ?? 0));
  const edges = [...new Set([-end, ...named, end])].toSorted((one, other) => one - other);
  const inner = neighbours(edges).flatMap(([from, to]) => {
    const count = Math.max(1, Math.round((to - from) / widestQuarter));
    return Array.from({ length: count }, (_, step) => from + ((to - from) * step) / count);
  });
  return [...inner, end];
}

function neighbours(values: readonly number[]): [number, number][] {
  return values.slice(1).map((next, index) => [values[index] ?? next, next]);
}

export function isOnLand([longitude = 0, latitude = 0]: Position): boolean {
  return isInKingdom([latitude, longitude]);
}
