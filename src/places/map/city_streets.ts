import type { Feature, Polygon, Position } from 'geojson';

import type { CityPlan } from './cities.ts';
import { feature, type Kind, mixed } from './drawing.ts';

/** Kilometres along a city's streets, from its centre. */
type Place = readonly [east: number, north: number];

const kilometresOfDegree = 111.2;
const widestQuarter = 1.9;
const widestBlock = 0.34;

/** Where a place lies on the globe: the streets lean, and none is quite straight. */
export function alongStreets(city: CityPlan, [east, north]: Place): Position {
  const phase = city.longitude;
  const e = east + 0.35 * Math.sin(north * 0.19 + phase) + 0.07 * Math.sin(north * 0.9 + east * 0.3);
  const n = north + 0.3 * Math.sin(east * 0.21 + phase) + 0.06 * Math.sin(east * 1.1 - north * 0.3);
  const lean = (city.lean * Math.PI) / 180;
  const [x, y] = [e * Math.cos(lean) - n * Math.sin(lean), e * Math.sin(lean) + n * Math.cos(lean)];
  const latitude = city.latitude + y / kilometresOfDegree;
  const narrowing = Math.cos((city.latitude * Math.PI) / 180);
  return [rounded(city.longitude + x / (kilometresOfDegree * narrowing)), rounded(latitude)];
}

/** A fifth digit is a metre. */
function rounded(degrees: number): number {
  return Math.round(degrees * 1e5) / 1e5;
}

/** Highways go on beyond the last houses. */
export function reachOfHighways({ reach }: CityPlan): number {
  return reach * 1.25;
}

/** The edge of the houses is no circle. */
function reachTowards(city: CityPlan, [east, north]: Place): number {
  const angle = Math.atan2(north, east);
  return city.reach * (0.88 + 0.1 * Math.sin(angle * 3 + city.longitude) + 0.06 * Math.sin(angle * 7));
}

export function outlineOf(city: CityPlan): Position[] {
  return Array.from({ length: 49 }, (_, index) => {
    const angle = (index / 24) * Math.PI;
    const direction: Place = [Math.cos(angle), Math.sin(angle)];
    const reach = reachTowards(city, direction);
    return alongStreets(city, [direction[0] * reach, direction[1] * reach]);
  });
}

/** All of a city: the plan's own roads, parks and districts, and made-up streets in between. */
export function drawCity(city: CityPlan): Feature[] {
  const lines: Record<'street' | 'avenue', Position[][]> = { street: [], avenue: [] };
  const areas: Record<'quarter' | 'green', Position[][][]> = { quarter: [], green: [] };

  const line = (from: Place, to: Place): Position[] => {
    const steps = Math.max(1, Math.ceil(Math.hypot(to[0] - from[0], to[1] - from[1]) / 0.6));
    return Array.from({ length: steps + 1 }, (_, index) => {
      const share = index / steps;
      return alongStreets(city, [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share]);
    });
  };
  const area = ([west, south]: Place, [east, north]: Place): Position[][] => [
    [
      ...line([west, south], [east, south]),
      ...line([east, south], [east, north]),
      ...line([east, north], [west, north]),
      ...line([west, north], [west, south]),
    ],
  ];

  /** From an ellipse to something that is nearly a rectangle. */
  const round = ([east, north]: Place, [halfWidth, halfHeight]: Place, squareness: number): Polygon => {
    const softened = (value: number) => Math.sign(value) * Math.abs(value) ** (2 / squareness);
    const edge = Array.from({ length: 41 }, (_, index): Position => {
      const angle = (index / 20) * Math.PI;
      const [x, y] = [softened(Math.cos(angle)), softened(Math.sin(angle))];
      return alongStreets(city, [east + halfWidth * x, north + halfHeight * y]);
    });
    return { type: 'Polygon', coordinates: [edge] };
  };

  /** Halves the quarter until its blocks are small enough, each time with a street. */
  function divide(from: Place, to: Place, depth: number): void {
    const [width, height] = [to[0] - from[0], to[1] - from[1]];
    const chance = mixed(from[0] * 1000, from[1] * 1000, to[0] * 1000, depth);
    if (Math.max(width, height) < widestBlock * (1 + chance * 0.8)) {
      if (mixed(from[0] * 1000, from[1] * 1000) < 0.03) areas.green.push(area(from, to));
      return;
    }
    const share = 0.38 + chance * 0.24;
    const streets = lines[depth === 0 ? 'avenue' : 'street'];
    if (width > height) {
      const east = from[0] + width * share;
      streets.push(line([east, from[1]], [east, to[1]]));
      divide(from, [east, to[1]], depth + 1);
      divide([east, from[1]], to, depth + 1);
    } else {
      const north = from[1] + height * share;
      streets.push(line([from[0], north], [to[0], north]));
      divide(from, [to[0], north], depth + 1);
      divide([from[0], north], to, depth + 1);
    }
  }

  const [easts, norths] = [edgesOfQuarters(city, 'north'), edgesOfQuarters(city, 'east')];
  for (const [column, east] of easts.slice(1).entries()) {
    for (const [row, north] of norths.slice(1).entries()) {
      const [west, south] = [easts[column] ?? 0, norths[row] ?? 0];
      const middle: Place = [(west + east) / 2, (south + north) / 2];
      if (Math.hypot(...middle) > reachTowards(city, middle)) continue;
      if (mixed(column, row, city.reach) < 0.42) areas.quarter.push(area([west, south], [east, north]));
      lines.avenue.push(line([west, south], [east, south]), line([west, south], [west, north]));
      lines.avenue.push(line([west, north], [east, north]), line([east, south], [east, north]));
      divide([west, south], [east, north], 0);
    }
  }

  const end = reachOfHighways(city);
  return [
    ...(['quarter', 'green'] as const).map((kind) =>
      feature(kind, { type: 'MultiPolygon', coordinates: areas[kind] }),
    ),
    ...(['street', 'avenue'] as const).map((kind) =>
      feature(kind, { type: 'MultiLineString', coordinates: lines[kind] }),
    ),
    ...city.parks.flatMap((park) => {
      const middle = placeOf(city, park);
      const lake: Place = [middle[0] - park.width * 0.2, middle[1] + park.height * 0.16];
      return [
        feature('park', round(middle, [park.width / 2, park.height / 2], 5)),
        feature('lake', round(lake, [park.width * 0.16, park.height * 0.11], 2)),
      ];
    }),
    ...city.roads.map((road) => {
      const reach =
        road.rank === 'highway' ? end : Math.sqrt(Math.max(city.reach ** 2 - road.kilometres ** 2, 1)) * 0.9;
      const coordinates =
        road.towards === 'north'
          ? line([road.kilometres, -reach], [road.kilometres, reach])
          : line([-reach, road.kilometres], [reach, road.kilometres]);
      return feature(road.rank satisfies Kind, { type: 'LineString', coordinates }, road);
    }),
    ...[...city.districts, ...city.parks].map((named) =>
      feature('district', { type: 'Point', coordinates: [named.longitude, named.latitude] }, named),
    ),
  ];
}

/** The named roads in one direction, and between them as many avenues as it takes. */
function edgesOfQuarters(city: CityPlan, towards: 'north' | 'east'): number[] {
  const named = city.roads.filter((road) => road.towards === towards).map((road) => road.kilometres);
  const edges = [-city.reach, ...named.toSorted((one, other) => one - other), city.reach];
  return edges.flatMap((edge, index) => {
    const next = edges[index + 1];
    if (next === undefined) return [edge];
    const count = Math.max(1, Math.ceil((next - edge) / widestQuarter));
    return Array.from({ length: count }, (_, step) => edge + ((next - edge) * step) / count);
  });
}

/** The other way round, leaving out the bends. */
function placeOf(city: CityPlan, { latitude, longitude }: { latitude: number; longitude: number }): Place {
  const lean = (city.lean * Math.PI) / 180;
  const narrowing = Math.cos((city.latitude * Math.PI) / 180);
  const x = (longitude - city.longitude) * kilometresOfDegree * narrowing;
  const y = (latitude - city.latitude) * kilometresOfDegree;
  return [x * Math.cos(lean) + y * Math.sin(lean), y * Math.cos(lean) - x * Math.sin(lean)];
}
