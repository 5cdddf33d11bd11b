/*
 * Builds the features that belong to no single city's streets: sea, coasts, borders, wadis, long
 * roads and the points that carry names. Plans give a few points each, latitude first; these are
 * turned round for GeoJSON, then broken into rough lines for coasts and wadis or rounded into
 * curves for roads. Roads that start or end at a city take their ends from that city's own street
 * grid, so both meet.
 */
import type { Feature, Position } from 'geojson';

import { cityPlans, type CityPlan, type Named } from './cities.ts';
import { alongStreets, endsOfRoad } from './city_grid.ts';
import { borders, farCoast, gulfCoast, islands, type Point, redSeaCoast, southernCoast } from './coasts.ts';
import { bays, causeway, countries, type Gate, longRoads, regions, seas, towns, wadis } from './country.ts';
import { feature, type Kind, mixed } from './drawing.ts';
import { landmarks } from './landmarks.ts';

/** What runs through the whole country, and all names but those of streets. */
export function drawLand(): Feature[] {
  // The gulf is turned round so that the sea's outline runs on from one coast to the next. The sea
  // and the coast line share these points; breaking them twice in different directions would part
  // them.
  const [redSea, gulf] = [shore(redSeaCoast), shore(gulfCoast).toReversed()];
  const sea = [
    ...redSea,
    ...written(southernCoast),
    ...gulf,
    ...written(farCoast),
    ...written(redSeaCoast.slice(0, 1)),
  ];
  return [
    feature('sea', { type: 'Polygon', coordinates: [sea, ...islands.map(closed)] }),
    feature('coast', {
      type: 'MultiLineString',
      coordinates: [redSea, gulf, ...islands.map(closed)],
    }),
    feature('border', { type: 'MultiLineString', coordinates: borders.map(written) }),
    feature('wadi', {
      type: 'MultiLineString',
      coordinates: wadis.map((by) => bent(smoothly(written(by)), 0.5)),
    }),
    ...longRoads.map(({ by, ...properties }) => {
      const stops = by.flatMap(placesOfStop);
      return feature('long road', { type: 'LineString', coordinates: smoothly(stops) }, properties);
    }),
    feature('causeway', { type: 'LineString', coordinates: smoothly(causeway.by.flatMap(placesOfStop)) }),
    ...names('city', cityPlans),
    ...names('town', towns),
    ...names('country', countries),
    ...names('region', regions),
    ...names('sea name', seas),
    ...names('bay', bays),
    ...cityPlans.flatMap((city) => names('district', city.districts)),
    ...names('landmark', landmarks),
    ...cityPlans.flatMap((city) =>
      names(
        'landmark',
        city.parks.map((park) => ({ ...park, sign: 'park' })),
      ),
    ),
  ];
}

function names(kind: Kind, places: readonly (Named & { sign?: string })[]): Feature[] {
  // The rank is the place in the list, so reordering a list changes it. Districts and parks are
  // passed in city by city, so their ranks start from 0 in each. The sign is left out where there
  // is none, rather than set to undefined.
  return places.map(({ name, arabicName, latitude, longitude, sign }, rank) =>
    feature(
      kind,
      { type: 'Point', coordinates: [longitude, latitude] },
      { name, arabicName, rank, ...(sign && { sign }) },
    ),
  );
}

function written(points: readonly Point[]): Position[] {
  return points.map(([latitude, longitude]) => [longitude, latitude]);
}

function closed(points: readonly Point[]): Position[] {
  // An empty list stays empty.
  return written([...points, ...points.slice(0, 1)]);
}

/** A coast has no straight lines: each is broken in the middle, and its halves again. */
function shore(points: readonly Point[]): Position[] {
  return bent(written(points), 0.16);
}

function bent(points: readonly Position[], swing: number): Position[] {
  // The given points stay where they are and only new ones come between them. The last has no next
  // one and is kept as it is.
  return points.flatMap((point, index) => {
    const next = points[index + 1];
    return next ? [point, ...brokenBetween(point, next, swing)] : [point];
  });
}

function brokenBetween(from: Position, to: Position, swing: number): Position[] {
  const [x = 0, y = 0] = from;
  const [nextX = 0, nextY = 0] = to;
  if (Math.hypot(nextX - x, nextY - y) < 0.008) return [];
  // The middle moves at right angles to the line, by a share of its length. From [0, 0] to [1, 0],
  // with a swing of 0.16 and 0.75 from mixed, it becomes [0.5, 0.04]. The share hangs on the
  // starting place alone, so the same points give the same coast.
  const aside = (mixed(x * 1e4, y * 1e4) - 0.5) * swing;
  const middle = [(x + nextX) / 2 - (nextY - y) * aside, (y + nextY) / 2 + (nextX - x) * aside];
  return [...brokenBetween(from, middle, swing), middle, ...brokenBetween(middle, to, swing)];
}

/** A curve through all points, without corners. */
function smoothly(points: readonly Position[], steps = 12): Position[] {
  // The direction at a point lies halfway between those of the pieces before and after it. At
  // either end the missing neighbour is the point itself, whose direction is [0, 0], so the only
  // piece there decides.
  const directions = points.map((point, index) => {
    const [before, after] = [points[index - 1] ?? point, points[index + 1] ?? point];
    const [fromX, fromY] = direction(before, point);
    const [toX, toY] = direction(point, after);
    return direction([0, 0], [fromX + toX, fromY + toY]);
  });
  const curve = points.slice(1).flatMap((to, index) => {
    // The first point was cut off above, so this index is that of the point before `to`.
    const from = points[index] ?? to;
    const length = Math.hypot((to[0] ?? 0) - (from[0] ?? 0), (to[1] ?? 0) - (from[1] ?? 0));
    return Array.from({ length: steps }, (_, step): Position => {
      // The share never reaches 1: the end of a piece is the start of the next, and would be there
      // twice. Only the very last point is added below. Three points make 2 * 12 + 1 = 25.
      const share = step / steps;
      const rest = 1 - share;
      return [0, 1].map((axis) => {
        const [start = 0, end = 0] = [from[axis], to[axis]];
        const [leaving = 0, arriving = 0] = [directions[index]?.[axis], directions[index + 1]?.[axis]];
        // A cubic Hermite curve: this part leads from one point to the other, and the next line
        // bends it to leave and arrive in the directions found above. Pieces share the direction
        // at their common point, so no corner shows.
        const straight = start * rest * rest * (1 + 2 * share) + end * share * share * (1 + 2 * rest);
        return straight + length * share * rest * (leaving * rest - arriving * share);
      });
    });
  });
  return [...curve, ...points.slice(-1)];
}

function direction([x = 0, y = 0]: Position, [nextX = 0, nextY = 0]: Position): [number, number] {
  // Two equal points give [0, 0] instead of a division by 0.
  const length = Math.hypot(nextX - x, nextY - y) || 1;
  return [(nextX - x) / length, (nextY - y) / length];
}

function placesOfStop(stop: Gate | Point | string, index: number): Position[] {
  if (typeof stop === 'string') {
    // The name has to be in `towns` exactly as written; otherwise taking it apart throws.
    const { longitude, latitude } = towns.find(({ name }) => name === stop) as Named;
    return [[longitude, latitude]];
  }
  if (stop.length === 2) return written([stop]);
  const outwards = placesOfGate(stop);
  // A road that starts at a gate leads out of the city, so the city's edge comes first. At a later
  // stop it comes in, and the edge comes last.
  return index === 0 ? outwards : outwards.toReversed();
}

/** Where the city's own road ends, and a place further out in the same direction: there is no corner between them. */
function placesOfGate([cityId, side, kilometres]: Gate): Position[] {
  const city = cityPlans.find(({ id }) => id === cityId) as CityPlan;
  const towards = side === 'north' || side === 'south' ? 'north' : 'east';
  const sign = side === 'north' || side === 'east' ? 1 : -1;
  const roads = city.roads.filter((road) => road.towards === towards && road.kilometres === kilometres);
  // The sign makes further out the larger number on each side, so one maximum serves all four. A
  // southern end at -20 becomes 20 here, and the places below lie at -20 and -21.5. The gate's
  // kilometres must equal those of a road in the plan, or there is no end to find.
  const ends = roads.map((road) => endsOfRoad(city, road)[sign === 1 ? 1 : 0] * sign);
  const end = Math.max(...ends);
  return [end, end + 1.5].map((along) =>
    alongStreets(city, towards === 'north' ? [kilometres, along * sign] : [along * sign, kilometres]),
  );
}
