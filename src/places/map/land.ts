import type { Feature, Polygon, Position } from 'geojson';

import { cityPlans, type CityPlan } from './cities.ts';
import { alongStreets, endOfRoad, reachTowards } from './city_grid.ts';
import {
  bahrain,
  borders,
  gulfCoast,
  gulfFarCoast,
  type Point,
  redSeaCoast,
  redSeaFarCoast,
} from './coasts.ts';
import { feature, mixed } from './drawing.ts';

type Gate = readonly [cityId: string, side: 'north' | 'south' | 'east' | 'west', kilometres: number];

/** From the end of one city's highway to the end of another's, or across the sea. */
const longRoads: readonly { from?: Gate; by: readonly Point[]; to?: Gate }[] = [
  {
    from: ['riyadh', 'east', 5.4],
    by: [
      [25.2, 48],
      [25.9, 49.4],
    ],
    to: ['dammam', 'west', -3.4],
  },
  {
    from: ['riyadh', 'north', 0],
    by: [
      [25.6, 45.6],
      [26.1, 44.6],
    ],
    to: ['buraydah', 'south', -3.4],
  },
  {
    from: ['riyadh', 'west', -3.7],
    by: [
      [24.2, 45.2],
      [22.9, 42.6],
      [21.9, 41],
    ],
    to: ['taif', 'north', -3],
  },
  {
    from: ['buraydah', 'west', 3.6],
    by: [
      [25.9, 42.6],
      [25, 40.7],
    ],
    to: ['madinah', 'east', 5.1],
  },
  {
    from: ['madinah', 'south', 5.3],
    by: [
      [23.4, 39.4],
      [22.3, 39.3],
    ],
    to: ['jeddah', 'north', 0],
  },
  {
    from: ['madinah', 'north', -5.2],
    by: [
      [26.3, 38.3],
      [27.6, 37.4],
    ],
    to: ['tabuk', 'east', -3.3],
  },
  { from: ['jeddah', 'east', -9.8], by: [[21.47, 39.5]], to: ['makkah', 'west', 4.9] },
  { from: ['makkah', 'east', -5], by: [[21.33, 40.1]], to: ['taif', 'west', -3.1] },
  {
    from: ['taif', 'south', -3],
    by: [
      [20.2, 41.3],
      [19.2, 42],
    ],
    to: ['abha', 'north', -1.9],
  },
  { from: ['dammam', 'south', -0.2], by: [], to: ['khobar', 'north', -4.1] },
  {
    by: [
      [26.182, 50.21],
      [26.186, 50.325],
      [26.2, 50.46],
    ],
  },
];

/** The sea, the neighbours and the roads from city to city. */
export function drawLand(): Feature[] {
  return [
    feature('sea', {
      type: 'MultiPolygon',
      coordinates: [
        [[...shore(redSeaCoast), ...written(redSeaFarCoast), ...written(redSeaCoast.slice(0, 1))]],
        [[...shore(gulfCoast), ...written(gulfFarCoast), ...written(gulfCoast.slice(0, 1))], shore(bahrain)],
      ],
    }),
    feature('border', { type: 'MultiLineString', coordinates: borders.map(written) }),
    feature('long road', {
      type: 'MultiLineString',
      coordinates: longRoads.map(({ from, by, to }) => curved([...gate(from), ...written(by), ...gate(to)])),
    }),
    ...cityPlans.flatMap((city) => [
      feature('town', outlineOf(city)),
      feature('city', { type: 'Point', coordinates: [city.longitude, city.latitude] }, city),
    ]),
  ];
}

/** Of a city seen from far away. */
function outlineOf(city: CityPlan): Polygon {
  const edge = Array.from({ length: 49 }, (_, index) => {
    const angle = (index / 24) * Math.PI;
    const [east, north] = [Math.cos(angle), Math.sin(angle)];
    const reach = reachTowards(city, [east, north]);
    return alongStreets(city, [east * reach, north * reach]);
  });
  return { type: 'Polygon', coordinates: [edge] };
}

function written(points: readonly Point[]): Position[] {
  return points.map(([latitude, longitude]) => [longitude, latitude]);
}

/** Cuts the corners of a road, and then the corners that are left. */
function curved(points: Position[], times = 3): Position[] {
  if (times === 0) return points;
  const between = ([x = 0, y = 0]: Position, [nextX = 0, nextY = 0]: Position, share: number): Position => [
    x + (nextX - x) * share,
    y + (nextY - y) * share,
  ];
  const inner = points.slice(1).flatMap((next, index) => {
    const point = points[index] ?? next;
    return [between(point, next, 0.25), between(point, next, 0.75)];
  });
  return curved([...points.slice(0, 1), ...inner, ...points.slice(-1)], times - 1);
}

/** A coast has no straight lines: each is broken in the middle, and its halves again. */
function shore(points: readonly Point[]): Position[] {
  return written(points).flatMap((point, index, all) => {
    const next = all[index + 1];
    return next ? [point, ...brokenBetween(point, next)] : [point];
  });
}

function brokenBetween(from: Position, to: Position): Position[] {
  const [x = 0, y = 0] = from;
  const [nextX = 0, nextY = 0] = to;
  const length = Math.hypot(nextX - x, nextY - y);
  if (length < 0.004) return [];
  const aside = (mixed(x * 1e4, y * 1e4) - 0.5) * 0.16;
  const middle = [(x + nextX) / 2 - (nextY - y) * aside, (y + nextY) / 2 + (nextX - x) * aside];
  return [...brokenBetween(from, middle), middle, ...brokenBetween(middle, to)];
}

function gate(given: Gate | undefined): Position[] {
  if (!given) return [];
  const [cityId, side, kilometres] = given;
  const city = cityPlans.find(({ id }) => id === cityId) as CityPlan;
  const end = endOfRoad(city, kilometres);
  const places = {
    north: [kilometres, end],
    south: [kilometres, -end],
    east: [end, kilometres],
    west: [-end, kilometres],
  } as const;
  return [alongStreets(city, places[side])];
}
