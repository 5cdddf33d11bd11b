import type { Feature, Position } from 'geojson';

import type { CityPlan } from './cities.ts';
import {
  blockBetween,
  endOfRoad,
  lineAlong,
  type Place,
  placeOf,
  reachTowards,
  roundArea,
} from './city_grid.ts';
import { isInKingdom } from './coasts.ts';
import { feature, mixed } from './drawing.ts';

const widestQuarter = 1.9;
const widestBlock = 0.34;

/** All of a city: the plan's own roads, parks and districts, and made-up streets in between. */
export function drawCity(city: CityPlan): Feature[] {
  return [...drawQuarters(city), ...drawParks(city), ...drawMainRoads(city), ...nameDistricts(city)];
}

/** What the main roads leave between them, each quarter with streets of its own. */
function drawQuarters(city: CityPlan): Feature[] {
  const shaded: Position[][][] = [];
  const green: Position[][][] = [];
  const avenues: Position[][] = [];
  const streets: Position[][] = [];

  /** Halves a quarter until its blocks are small enough, each time with a street. */
  function divide([west, south]: Place, [east, north]: Place, into: Position[][]): void {
    const [width, height] = [east - west, north - south];
    const chance = mixed(west * 1000, south * 1000, east * 1000);
    if (Math.max(width, height) < widestBlock * (1 + chance * 0.8)) {
      if (chance < 0.03) green.push([blockBetween(city, [west, south], [east, north])]);
      return;
    }
    const share = 0.38 + chance * 0.24;
    const middle: Place = width > height ? [west + width * share, north] : [east, south + height * share];
    const begin: Place = width > height ? [middle[0], south] : [west, middle[1]];
    into.push(lineAlong(city, begin, middle));
    divide([west, south], middle, streets);
    divide(begin, [east, north], streets);
  }

  const norths = edgesOfQuarters(city, 'east');
  for (const [west, east] of neighbours(edgesOfQuarters(city, 'north'))) {
    for (const [south, north] of neighbours(norths)) {
      const middle: Place = [(west + east) / 2, (south + north) / 2];
      const edge = blockBetween(city, [west, south], [east, north]);
      if (Math.hypot(...middle) > reachTowards(city, middle) || !edge.some(isOnLand)) continue;
      avenues.push(edge);
      if (mixed(west * 10, south * 10) < 0.42) shaded.push([edge]);
      divide([west, south], [east, north], avenues);
    }
  }

  return [
    feature('quarter', { type: 'MultiPolygon', coordinates: shaded }),
    feature('green', { type: 'MultiPolygon', coordinates: green }),
    feature('street', { type: 'MultiLineString', coordinates: streets }),
    feature('avenue', { type: 'MultiLineString', coordinates: avenues }),
  ];
}

/** The named roads in one direction, and between them as many avenues as it takes. */
function edgesOfQuarters(city: CityPlan, towards: 'north' | 'east'): number[] {
  const named = city.roads.filter((road) => road.towards === towards).map((road) => road.kilometres);
  const edges = [-city.reach, ...named.sort((one, other) => one - other), city.reach];
  const inner = neighbours(edges).flatMap(([from, to]) => {
    const count = Math.max(1, Math.ceil((to - from) / widestQuarter));
    return Array.from({ length: count }, (_, step) => from + ((to - from) * step) / count);
  });
  return [...inner, city.reach];
}

function neighbours(values: readonly number[]): [number, number][] {
  return values.slice(1).map((next, index) => [values[index] ?? next, next]);
}

/** Each has a lake. */
function drawParks(city: CityPlan): Feature[] {
  return city.parks.flatMap((park) => {
    const [east, north] = placeOf(city, park);
    const lake: Place = [east - park.width * 0.2, north + park.height * 0.16];
    return [
      feature('park', roundArea(city, [east, north], [park.width, park.height], 5)),
      feature('lake', roundArea(city, lake, [park.width * 0.32, park.height * 0.22])),
    ];
  });
}

function drawMainRoads(city: CityPlan): Feature[] {
  return city.roads.map((road) => {
    const { towards, kilometres, rank } = road;
    const end = endOfRoad(city, kilometres);
    const course =
      towards === 'north'
        ? lineAlong(city, [kilometres, -end], [kilometres, end])
        : lineAlong(city, [-end, kilometres], [end, kilometres]);
    return feature(rank, { type: 'LineString', coordinates: upToShore(course) }, road);
  });
}

/** What of a road lies on land, and the point after it, which the sea covers. */
function upToShore(course: Position[]): Position[] {
  const first = course.findIndex(isOnLand);
  return course.slice(Math.max(first - 1, 0), course.findLastIndex(isOnLand) + 2);
}

function isOnLand([longitude = 0, latitude = 0]: Position): boolean {
  return isInKingdom([latitude, longitude]);
}

function nameDistricts(city: CityPlan): Feature[] {
  return [...city.districts, ...city.parks].map((named) =>
    feature('district', { type: 'Point', coordinates: [named.longitude, named.latitude] }, named),
  );
}
