/*
 * Draws a city's named roads on a tile. Each road gets its course once: straight roads are cut
 * back to where the houses end, sides of a ring get rounded corners, and both are then split
 * wherever they cross water. The finished courses are kept for each city plan, and a tile only
 * picks those that touch it.
 */
import type { Position } from 'geojson';

import type { CityPlan, MainRoad } from './cities.ts';
import { alongStreets, endsOfRoad, lineAlong, type Place } from './city_grid.ts';
import { densityAt, isOnLand } from './city_quarters.ts';
import { type Gate, isGate } from './country.ts';
import type { Names, Sheet } from './drawing.ts';

/** In kilometres. */
const ringCorner = 3.2;

/** The roads that have a name in the plan. */
export function drawMainRoads(city: CityPlan, sheet: Sheet): void {
  for (const { kind, names, course } of mainRoadsOf(city)) {
    if (sheet.touches(course)) sheet.lines(kind, [course], names);
  }
}

interface Drawn {
  readonly kind: 'main' | 'highway';
  readonly names: Names;
  readonly course: readonly Position[];
}

/**
 * Courses don't depend on the tile, so they are worked out for the first one and reused. The key
 * is the plan object itself: changing a plan later would not change its roads.
 */
const knownRoads = new WeakMap<CityPlan, readonly Drawn[]>();

function mainRoadsOf(city: CityPlan): readonly Drawn[] {
  const known = knownRoads.get(city);
  if (known) return known;
  const drawn = city.roads.flatMap((road) => {
    const { name, arabicName, rank } = road;
    const course = rank === 'ring' ? courseOfRing(city, road) : courseOf(city, road);
    // A road that crosses a bay becomes several lines with the same names.
    return partsOnLand(course).map((part): Drawn => ({
      kind: rank === 'main' ? 'main' : 'highway',
      names: { name, arabicName },
      course: part,
    }));
  });
  knownRoads.set(city, drawn);
  return drawn;
}

/** It ends with the houses, unless it leaves the city. */
function courseOf(city: CityPlan, road: MainRoad): Position[] {
  const at = (along: number): Place =>
    road.towards === 'north' ? [road.kilometres, along] : [along, road.kilometres];
  let [from, to] = endsOfRoad(city, road);
  const [first, last] =
    road.towards === 'north' ? (['south', 'north'] as const) : (['west', 'east'] as const);
  // A long road begins where endsOfRoad puts the end, so a side with a gate must not be shortened,
  // or a gap would open.
  const goesOn = (side: Gate[1]) => isGate([city.id, side, road.kilometres]);
  const isOutside = (along: number) => densityAt(city, at(along)) < 0.85;
  // Only an end that the plan leaves open is moved, half a kilometre at a time. Starting at -20
  // with houses from -17.3 on, it stops at -17. Without houses it stops on meeting the other end.
  if (!goesOn(first) && road.between[0] === -Infinity) while (from < to && isOutside(from)) from += 0.5;
  if (!goesOn(last) && road.between[1] === Infinity) while (to > from && isOutside(to)) to -= 0.5;
  return lineAlong(city, at(from), at(to));
}

/** One side of the ring, and half of the corners at its ends. */
function courseOfRing(city: CityPlan, road: MainRoad): Position[] {
  const ring = city.roads.filter(({ rank }) => rank === 'ring');
  const kilometresOf = (towards: MainRoad['towards']) =>
    ring.filter((each) => each.towards === towards).map(({ kilometres }) => kilometres);
  // The ring's roads in the other direction show where this side begins and ends.
  const crossing = kilometresOf(road.towards === 'north' ? 'east' : 'north');
  const [from, to] = [Math.min(...crossing), Math.max(...crossing)];
  // Corners bend towards the middle of the ring: to smaller numbers from its outer side, to larger
  // ones from the other.
  const inwards = road.kilometres === Math.max(...kilometresOf(road.towards)) ? -1 : 1;
  // At most a third of the side, so that a straight piece remains between two corners. A side of
  // 20 kilometres gets 3.2, one of 6 gets 2.
  const radius = Math.min(ringCorner, (to - from) / 3);
  const at = (along: number, aside: number): Place => {
    const across = road.kilometres + inwards * aside;
    return road.towards === 'north' ? [across, along] : [along, across];
  };
  const corner = (end: number, direction: 1 | -1): Position[] =>
    Array.from({ length: 7 }, (_, index) => {
      // Runs from 45 degrees to 0, from the middle of the corner to the straight piece. The first
      // point is about 0.29 of the radius away from both sides, so a crossing side with the same
      // radius ends there too; the last lies on the road itself.
      const angle = ((6 - index) / 6) * (Math.PI / 4);
      const along = end + direction * radius * (1 - Math.sin(angle));
      return alongStreets(city, at(along, radius * (1 - Math.cos(angle))));
    });
  return [
    ...corner(from, 1),
    ...lineAlong(city, at(from + radius, 0), at(to - radius, 0)),
    ...corner(to, -1).toReversed(),
  ];
}

/** The parts of a road between bays. */
function partsOnLand(course: readonly Position[]): Position[][] {
  const parts: Position[][] = [];
  for (const [index, place] of course.entries()) {
    if (!isOnLand(place)) continue;
    const [before, after] = [course[index - 1], course[index + 1]];
    // A place on land after water, or at the very start, opens a new part, so the pushes below
    // have one to go to.
    if (!before || !isOnLand(before)) parts.push(shoreBetween(before, place));
    parts.at(-1)?.push(place);
    if (after && !isOnLand(after)) parts.at(-1)?.push(...shoreBetween(after, place));
  }
  return parts.filter((part) => part.length > 1);
}

function shoreBetween(atSea: Position | undefined, onLand: Position): Position[] {
  if (!atSea) return [];
  let [wet, dry] = [atSea, onLand];
  // Each step halves the gap, so five leave a thirty-second of it. The dry end is returned, which
  // keeps the road from reaching into the water.
  for (let step = 0; step < 5; step += 1) {
    const middle = [((wet[0] ?? 0) + (dry[0] ?? 0)) / 2, ((wet[1] ?? 0) + (dry[1] ?? 0)) / 2];
    if (isOnLand(middle)) dry = middle;
    else wet = middle;
  }
  return [dry];
}
