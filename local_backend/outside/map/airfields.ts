/*
 * Draws four airfields on a map sheet and tells whether a position lies on one of them. Both work
 * from the same table. The drawing is laid out in kilometres along and beside the runways, and
 * onAirfield then turns each spot into longitude and latitude.
 */
import type { Position } from 'geojson';

import type { Point } from './coasts.ts';
import type { Sheet } from './drawing.ts';

/** Kilometres from the middle of the runways, along them and to their right. */
type Spot = readonly [along: number, aside: number];

interface Airfield {
  readonly middle: Point;
  /** Degrees by which the runways turn to the east of north. */
  readonly heading: number;
  /** Kilometres between the two outer ones. */
  readonly between: number;
}

const airfields: readonly Airfield[] = [
  { middle: [24.9576, 46.6988], heading: 150, between: 3.2 },
  { middle: [21.6796, 39.1565], heading: 160, between: 2.2 },
  { middle: [24.5534, 39.7051], heading: 170, between: 1.1 },
  { middle: [26.4712, 49.7979], heading: 160, between: 2.1 },
];

const length = 4;

/** The grounds with their runways, and the terminal between them. */
export function drawAirfields(sheet: Sheet): void {
  for (const airfield of airfields) {
    const { between } = airfield;
    // Half the runway length and half the distance between the runways, each with a margin: 2.9
    // and 2.3 km for a between of 3.2.
    const [end, side] = [length / 2 + 0.9, between / 2 + 0.7];
    const grounds = [
      [-end, -side * 0.7],
      [-end * 0.8, -side],
      [end * 0.7, -side],
      [end, -side * 0.6],
      [end, side * 0.8],
      [end * 0.8, side],
      [-end * 0.8, side],
      [-end, side * 0.6],
    ] as const;
    const edge = grounds.map((spot) => onAirfield(airfield, spot));
    if (!sheet.touches(edge)) continue;
    sheet.areas('site', [edge]);
    const line = (...spots: readonly Spot[]) => spots.map((spot) => onAirfield(airfield, spot));
    const half = length / 2;
    const [west, east] = [-between / 2, between / 2];
    // Slides the two runways against each other, the left one back and the right one forward, by
    // 0.4 km for a between of 3.2.
    const shift = between / 8;
    sheet.lines('runway', [
      line([-half - shift, west], [half - shift, west]),
      line([-half + shift, east], [half + shift, east]),
    ]);
    const [left, right] = [west + 0.28, east - 0.28];
    const crossings = [-half, -half / 2, half / 2, half].flatMap((along) => [
      line([along - shift, west], [along - shift * 0.8, left]),
      line([along + shift, east], [along + shift * 0.8, right]),
    ]);
    sheet.lines('path', [
      line([-half - shift, left], [half - shift, left]),
      line([-half + shift, right], [half + shift, right]),
      line([0, left], [0, right]),
      ...crossings,
    ]);
    const hall = (along: number, aside: number, size: number) =>
      line(
        [along - size, aside - size * 0.4],
        [along + size, aside - size * 0.4],
        [along + size, aside + size * 0.4],
        [along - size, aside + size * 0.4],
      );
    // Shrinks the halls where the runways lie close: a between of 1.1 gives 0.1375, while 3.2 is
    // held at 0.3.
    const size = Math.min(0.3, between / 8);
    sheet.areas('hall', [
      hall(-size * 2.4, -size * 0.6, size),
      hall(0.1, size * 0.7, size * 0.9),
      hall(size * 2.6, -size * 0.6, size),
    ]);
  }
}

/**
 * Uses a plain circle instead of the drawn outline, with a radius of about 3.5 km for a between of
 * 3.2. A degree of longitude is taken as 101 km, which fits latitudes near 24.5.
 */
export function isOnAirfield([longitude = 0, latitude = 0]: Position): boolean {
  return airfields.some(
    ({ middle, between }) =>
      Math.hypot((latitude - middle[0]) * 111, (longitude - middle[1]) * 101) < 2.4 + between / 3,
  );
}

/**
 * Turns the spot by the heading, then adds it to the middle. With heading 150, one kilometre along
 * is 0.87 km south and 0.5 km east. The middle has latitude first, but the result has longitude
 * first, as GeoJSON wants.
 */
function onAirfield({ middle, heading }: Airfield, [along, aside]: Spot): Position {
  const angle = (heading * Math.PI) / 180;
  const north = along * Math.cos(angle) - aside * Math.sin(angle);
  const east = along * Math.sin(angle) + aside * Math.cos(angle);
  return [middle[1] + east / (111.2 * Math.cos((middle[0] * Math.PI) / 180)), middle[0] + north / 111.2];
}
