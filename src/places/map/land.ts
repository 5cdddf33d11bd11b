import type { Feature, Position } from 'geojson';

import { cityPlans, type CityPlan } from './cities.ts';
import { feature, mixed } from './drawing.ts';
import { alongStreets, outlineOf, reachOfHighways } from './city_streets.ts';

/** Latitude and longitude, as on any map; GeoJSON has them the other way round. */
type Point = readonly [latitude: number, longitude: number];

// Where members live the coast is drawn closely, elsewhere roughly.
const redSeaCoast: readonly Point[] = [
  [29.36, 34.95],
  [28.6, 34.8],
  [28.02, 34.6],
  [28.05, 35.15],
  [27.35, 35.68],
  [26.7, 36.12],
  [26.23, 36.46],
  [25.62, 36.95],
  [25.02, 37.26],
  [24.35, 37.72],
  [24.09, 38.05],
  [23.5, 38.65],
  [22.76, 39],
  [22.4, 39.08],
  [22.28, 39.09],
  [21.95, 38.99],
  [21.84, 38.97],
  [21.77, 39.035],
  [21.726, 39.073],
  // The creek of Obhur.
  [21.741, 39.098],
  [21.754, 39.116],
  [21.759, 39.123],
  [21.749, 39.119],
  [21.729, 39.1],
  [21.709, 39.084],
  [21.69, 39.091],
  [21.66, 39.1],
  [21.63, 39.102],
  [21.6, 39.1035],
  [21.58, 39.107],
  [21.565, 39.111],
  [21.55, 39.123],
  [21.535, 39.135],
  [21.52, 39.148],
  [21.505, 39.16],
  [21.49, 39.165],
  [21.47, 39.156],
  [21.44, 39.15],
  [21.4, 39.15],
  [21.35, 39.125],
  [21.3, 39.11],
  [21.2, 39.17],
  [20.7, 39.45],
  [20.15, 40.25],
  [19.12, 41.08],
  [18.2, 41.5],
  [17.6, 41.9],
  [16.89, 42.54],
  [16.35, 42.8],
];

const redSeaFarCoast: readonly Point[] = [
  [14.6, 42.9],
  [13, 43.3],
  [12.6, 43.2],
  [14.2, 41.2],
  [15.6, 39.5],
  [18, 38.55],
  [19.6, 37.2],
  [22, 36.9],
  [24, 35.5],
  [26.1, 34.2],
  [27.8, 33.6],
  [27.75, 34.25],
  [28.5, 34.5],
  [29.5, 34.9],
];

const gulfCoast: readonly Point[] = [
  [29.9, 48],
  [29.3, 48.1],
  [28.53, 48.42],
  [28, 48.82],
  [27.5, 49.1],
  [27.05, 49.62],
  [26.72, 49.98],
  [26.6, 50.02],
  [26.57, 50.07],
  [26.53, 50.05],
  [26.505, 50.1],
  [26.487, 50.137],
  [26.47, 50.15],
  [26.452, 50.152],
  [26.462, 50.198],
  [26.444, 50.202],
  [26.436, 50.168],
  [26.415, 50.18],
  [26.385, 50.198],
  [26.36, 50.214],
  [26.33, 50.222],
  [26.305, 50.227],
  [26.289, 50.231],
  [26.27, 50.228],
  [26.24, 50.223],
  [26.2, 50.216],
  [26.155, 50.208],
  [26.11, 50.14],
  [26.05, 50.08],
  [25.98, 50.1],
  [25.7, 50.17],
  [25.3, 50.5],
  [24.9, 50.75],
  [24.75, 50.85],
];

const gulfFarCoast: readonly Point[] = [
  [25.1, 50.79],
  [25.55, 50.77],
  [26.15, 51.2],
  [25.95, 51.6],
  [25.3, 51.55],
  [24.7, 51.3],
  [24.25, 51.6],
  [24, 52.4],
  [24.2, 53.8],
  [24.9, 54.9],
  [26.05, 56.1],
  [26.7, 55],
  [26.55, 53.9],
  [27.5, 52.6],
  [28.2, 51.3],
  [29.2, 50.6],
  [30, 50.1],
];

const bahrain: readonly Point[] = [
  [26.24, 50.45],
  [26.25, 50.61],
  [26, 50.63],
  [25.79, 50.57],
  [26.05, 50.46],
  [26.24, 50.45],
];

const borders: readonly (readonly Point[])[] = [
  [
    [29.36, 34.95],
    [29.19, 36.07],
    [29.87, 36.5],
    [30.34, 37.5],
    [31.5, 37],
    [32.01, 39.01],
    [32.15, 39.2],
    [31.95, 40.4],
    [31.11, 42.08],
    [29.2, 44.72],
    [29.06, 46.43],
    [29.1, 46.55],
    [28.53, 47.71],
    [28.53, 48.42],
  ],
  [
    [24.75, 50.85],
    [24.56, 51.1],
    [24.12, 51.58],
    [22.94, 52.57],
    [22.63, 55.14],
    [22, 55.67],
    [20, 55],
    [19, 52],
    [18.62, 49.12],
    [17.12, 47.47],
    [16.95, 47],
    [17.33, 45.4],
    [17.41, 43.38],
    [16.67, 43.12],
    [16.35, 42.8],
  ],
];

type Gate = readonly [cityId: string, side: 'north' | 'south' | 'east' | 'west', kilometres: number];

/** From the end of one city's highway to the end of another's. */
const longRoads: readonly { from: Gate; by: readonly Point[]; to: Gate }[] = [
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
  { from: ['khobar', 'east', -0.6], by: [[26.19, 50.32]], to: ['khobar', 'east', -0.6] },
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
      coordinates: longRoads.map(({ from, by, to }) => [gate(from), ...written(by), gate(to)]),
    }),
    ...cityPlans.flatMap((city) => [
      feature('town', { type: 'Polygon', coordinates: [outlineOf(city)] }),
      feature('city', { type: 'Point', coordinates: [city.longitude, city.latitude] }, city),
    ]),
  ];
}

function written(points: readonly Point[]): Position[] {
  return points.map(([latitude, longitude]) => [longitude, latitude]);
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

function gate([cityId, side, kilometres]: Gate): Position {
  const city = cityPlans.find(({ id }) => id === cityId) as CityPlan;
  const end = reachOfHighways(city);
  const places = {
    north: [kilometres, end],
    south: [kilometres, -end],
    east: [end, kilometres],
    west: [-end, kilometres],
  } as const;
  return alongStreets(city, places[side]);
}
