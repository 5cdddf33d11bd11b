import type { CityPlan } from './cities.ts';
import { alongStreets, lineAlong, type Place, roughPlaceOf } from './city_grid.ts';
import { densityAt, isOnLand, type Quarter, quartersOf } from './city_quarters.ts';
import { areasAbove, placesOn } from './contours.ts';
import { mixed, type Sheet, type Spot } from './drawing.ts';
import { drawMainRoads } from './main_roads.ts';
import { drawParks, sitesOf } from './sites.ts';
import { streetNames } from './street_names.ts';

/** All in kilometres. */
const widestNeighbourhood = 1.1;
const widestBlock = 0.34;
const betweenLanes = 0.075;

/** All of a city that is on the sheet: the plan's own roads and parks, and made-up streets in between. */
export function drawCity(city: CityPlan, sheet: Sheet): void {
  if (sheet.zoom > 9) drawStreets(city, sheet);
  else drawFromAfar(city, sheet);
  drawParks(city, sheet);
  drawMainRoads(city, sheet);
}

/** Only where there are many houses and where there are some, and the avenues in the middle. */
function drawFromAfar(city: CityPlan, sheet: Sheet): void {
  // Towns are smaller than a cell on the sheets of the whole country.
  if (city.reach * 2 ** sheet.zoom < 500) return;
  const densities = placesOn(sheet).map(([longitude = 0, latitude = 0]) =>
    densityAt(city, roughPlaceOf(city, { longitude, latitude })),
  );
  sheet.fill('sparse', areasAbove(densities, 0.3));
  sheet.fill('built', areasAbove(densities, 0.75));
  if (sheet.zoom < 9) return;
  const inner = quartersOf(city).filter(({ density, corners }) => density > 1 && sheet.touches(corners));
  sheet.lines(
    'avenue',
    inner.map(({ corners }) => [...corners, ...corners.slice(0, 1)]),
  );
}

function drawStreets(city: CityPlan, sheet: Sheet): void {
  const { zoom } = sheet;
  const built: Spot[][] = [];
  const shaded: Spot[][] = [];
  const green: Spot[][] = [];
  const houses: Spot[][] = [];
  const avenues: Spot[][] = [];
  const streets = { street: new Map<number, Spot[][]>(), lane: new Map<number, Spot[][]>() };
  const finest = zoom < 12 ? widestBlock * 2 ** (12 - zoom) : 0;

  const sites = zoom > 12 ? sitesOf(city) : [];
  /** Whether the middle between two places belongs to a park or a landmark. */
  const isOnSite = (from: Place, to: Place): boolean =>
    sites.some(({ middle, size }) =>
      [0, 1].every((axis) => {
        const away = ((from[axis] ?? 0) + (to[axis] ?? 0)) / 2 - (middle[axis] ?? 0);
        return Math.abs(away) < (size[axis] ?? 0) / 2;
      }),
    );

  const at = (place: Place): Spot => sheet.spot(alongStreets(city, place));
  const edgeOf = ([west, south]: Place, [east, north]: Place): Spot[] => {
    const start = at([west, south]);
    return [start, at([east, south]), at([east, north]), at([west, north]), start];
  };
  const course = (from: Place, to: Place): Spot[] =>
    zoom < 12 ? [at(from), at(to)] : lineAlong(city, from, to).map((place) => sheet.spot(place));
  const around = ([west, south]: Place, [east, north]: Place): Spot[][] => [
    course([west, south], [east, south]),
    course([east, south], [east, north]),
    course([east, north], [west, north]),
    course([west, north], [west, south]),
  ];

  /** Halves a piece of a quarter, with a street, until its neighbourhoods are left. Some aren't built yet. */
  function divide(from: Place, to: Place, quarter: Quarter): void {
    const chance = mixed(from[0] * 1000, from[1] * 1000, to[0] * 1000);
    if (longestOf(from, to) > widestNeighbourhood) {
      const [middle, begin] = halved(from, to, chance);
      divide(from, middle, quarter);
      divide(begin, to, quarter);
      if (quarter.density >= 1) avenues.push(course(begin, middle));
      return;
    }
    const edge = edgeOf(from, to);
    if (chance > quarter.density || !sheet.covers(edge)) return;
    if (quarter.density < 1) avenues.push(...around(from, to));
    const luck = mixed(chance * 1e6);
    const ground = luck < 0.035 ? green : luck < 0.45 ? shaded : built;
    ground.push(edge);
    if (ground !== green) drawBlocks(from, to, quarter, Math.floor(chance * 1e4));
  }

  /** `name` is a number that no other street nearby has. */
  function drawBlocks(from: Place, to: Place, quarter: Quarter, name: number): void {
    const longest = longestOf(from, to);
    if (longest < finest) return;
    const edge = edgeOf(from, to);
    if (!sheet.covers(edge)) return;
    const chance = mixed(from[0] * 1000, from[1] * 1000, to[0] * 1000);
    if (longest < widestBlock * (0.85 + chance * 0.9)) {
      const middle: Place = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2];
      if (quarter.isAtShore && !isOnLand(alongStreets(city, middle))) return;
      if (chance < 0.035) green.push(edge);
      else if (zoom > 12 && !isOnSite(from, to)) drawLanes(from, to, chance, name);
      return;
    }
    const [middle, begin] = halved(from, to, chance);
    if (!isOnSite(begin, middle)) keepStreet('street', course(begin, middle), name);
    drawBlocks(from, middle, quarter, name * 2 + 1);
    drawBlocks(begin, to, quarter, name * 2 + 2);
  }

  function keepStreet(kind: 'street' | 'lane', spots: Spot[], number: number): void {
    const name = zoom > 12 ? number % streetNames.length : 0;
    const sameName = streets[kind].get(name);
    if (sameName) sameName.push(spots);
    else streets[kind].set(name, [spots]);
  }

  /** Lanes along a block, and between them two rows of houses, back to back. */
  function drawLanes([west, south]: Place, [east, north]: Place, chance: number, name: number): void {
    const isWide = east - west > north - south;
    const [length, depth] = isWide ? [east - west, north - south] : [north - south, east - west];
    const count = Math.max(1, Math.round(depth / betweenLanes));
    const spot: SpotInBlock = (along, across) =>
      at(isWide ? [west + along, south + across] : [west + across, north - along]);
    const row = depth / count;
    for (let lane = 0; lane < count; lane += 1) {
      if (lane > 0) {
        keepStreet('lane', [spot(0, lane * row), spot(length, lane * row)], name + lane * 7);
      }
      if (zoom > 14) {
        drawHouses(spot, length, lane * row, lane * row + row / 2, chance);
        drawHouses(spot, length, (lane + 1) * row, lane * row + row / 2, chance);
      }
    }
  }

  /** On plots as wide as it comes, from the lane to the houses behind. */
  function drawHouses(spot: SpotInBlock, length: number, lane: number, back: number, chance: number): void {
    const inwards = Math.sign(back - lane);
    let from = 0.004;
    while (from < length - 0.012) {
      const luck = mixed(from * 1e5, lane * 1e4 + inwards, chance * 1e6);
      const to = Math.min(from + 0.014 + luck * luck * 0.034, length - 0.004);
      const front = lane + inwards * (0.0085 + ((luck * 7) % 1) * 0.004);
      const end = back - inwards * (0.0008 + ((luck * 13) % 1) * 0.007);
      const [near, far] = inwards > 0 ? [front, end] : [end, front];
      const start = spot(from, near);
      if (luck > 0.06) houses.push([start, spot(to, near), spot(to, far), spot(from, far), start]);
      from = to + 0.003;
    }
  }

  for (const quarter of quartersOf(city)) {
    const { west, south, east, north, density, corners } = quarter;
    if (!sheet.touches(corners, 400)) continue;
    divide([west, south], [east, north], quarter);
    if (density > 0.4) avenues.push(...around([west, south], [east, north]));
  }
  sheet.fill('built', built);
  sheet.fill('shaded', shaded);
  sheet.fill('green', green);
  sheet.fill('building', houses);
  for (const kind of ['lane', 'street'] as const) {
    for (const [name, courses] of streets[kind]) {
      sheet.stroke(kind, courses, zoom > 12 ? streetNames[name] : {});
    }
  }
  sheet.stroke('avenue', avenues);
}

type SpotInBlock = (along: number, across: number) => Spot;

function longestOf([west, south]: Place, [east, north]: Place): number {
  return Math.max(east - west, north - south);
}

/** Where the first half ends, and where the second begins: between them runs a street. */
function halved([west, south]: Place, [east, north]: Place, chance: number): [middle: Place, begin: Place] {
  const [width, height] = [east - west, north - south];
  const share = 0.36 + chance * 0.28;
  return width > height
    ? [
        [west + width * share, north],
        [west + width * share, south],
      ]
    : [
        [east, south + height * share],
        [west, south + height * share],
      ];
}
