/*
 * Gives landmarks and parks their ground: areas to be kept free of streets, and the shapes drawn
 * in them. Sizes are in kilometres along the city's streets, so placeOf first brings a landmark
 * into that grid, and roundArea and alongStreets lead back to the map. Both uses read the same
 * sizes, which makes the drawn ground fit the gap in the streets.
 */
import type { Position } from 'geojson';

import { type CityPlan, cityPlans } from './cities.ts';
import { alongStreets, type Place, placeOf, roundArea } from './city_grid.ts';
import type { Sheet } from './drawing.ts';
import { landmarks, type Sign } from './landmarks.ts';

/** In shares of the site: where the middle of a hall is, seen from the site's, and how large it is. */
type Hall = readonly [east: number, north: number, width: number, height: number];

interface Site {
  /** In kilometres, along the city's streets. */
  readonly size: Place;
  readonly halls: readonly Hall[];
}

/** What is around a landmark. */
const sites: Partial<Record<Sign, Site>> = {
  mosque: { size: [0.5, 0.44], halls: [[0, 0, 0.62, 0.6]] },
  tower: { size: [0.17, 0.15], halls: [[0, 0, 0.4, 0.5]] },
  museum: { size: [0.15, 0.13], halls: [[0, 0, 0.66, 0.55]] },
  shop: { size: [0.32, 0.24], halls: [[0, 0.05, 0.8, 0.55]] },
  school: {
    size: [1.5, 1.2],
    halls: [
      [0, 0, 0.2, 0.16],
      [-0.26, 0.12, 0.16, 0.2],
      [0.28, 0.14, 0.18, 0.12],
      [-0.2, -0.25, 0.22, 0.12],
      [0.24, -0.22, 0.14, 0.22],
    ],
  },
};

/** Where a city has no streets because something else is there. */
export function sitesOf(city: CityPlan): readonly { readonly middle: Place; readonly size: Place }[] {
  const parks = city.parks.map((park) => ({
    middle: placeOf(city, park),
    size: [park.width, park.height] as const,
  }));
  const others = landmarks.flatMap((landmark) => {
    // False for another city's landmark and undefined for a sign without grounds; either way
    // nothing is added.
    const size = landmark.cityId === city.id && sites[landmark.sign]?.size;
    return size ? [{ middle: placeOf(city, landmark), size }] : [];
  });
  return [...parks, ...others];
}

/** The grounds of the landmarks, with their buildings. */
export function drawSites(sheet: Sheet): void {
  if (sheet.zoom < 11) return;
  for (const landmark of landmarks) {
    const site = sites[landmark.sign];
    const city = cityPlans.find(({ id }) => id === landmark.cityId);
    if (!site || !city) continue;
    const [east, north] = placeOf(city, landmark);
    const [width, height] = site.size;
    const edge = roundArea(city, [east, north], site.size, 12);
    // Halls lie within the grounds, so a tile that misses the edge needs none of them.
    if (!sheet.touches(edge)) continue;
    sheet.areas('site', [edge]);
    sheet.areas(
      'hall',
      site.halls.map(([aside, ahead, share, depth]) =>
        roundArea(city, [east + aside * width, north + ahead * height], [share * width, depth * height], 14),
      ),
    );
  }
}

/** Each has a lake and two paths. */
export function drawParks(city: CityPlan, sheet: Sheet): void {
  for (const park of city.parks) {
    const { width, height } = park;
    const [east, north] = placeOf(city, park);
    const edge = roundArea(city, [east, north], [width, height], 5);
    if (!sheet.touches(edge)) continue;
    sheet.areas('park', [edge]);
    // From further away a park is just its green area.
    if (sheet.zoom < 11) continue;
    const lake: Place = [east - width * 0.2, north + height * 0.16];
    sheet.areas('lake', [roundArea(city, lake, [width * 0.32, height * 0.22])]);
    const path = (across: number, swing: number): Position[] =>
      Array.from({ length: 25 }, (_, index) => {
        // From -0.5 to 0.5, west to east. The factor 0.96 below ends the path just short of the
        // park's edge.
        const along = index / 24 - 0.5;
        // One path climbs while the other falls, so they cross. They stay within 0.38 and 0.45 of
        // the height from the middle, and the park's own position shifts the waves so that parks
        // differ.
        const aside = across * along + swing * Math.sin(along * 9 + east);
        return alongStreets(city, [east + width * 0.96 * along, north + height * aside]);
      });
    sheet.lines('path', [path(0.5, 0.13), path(-0.7, 0.1)]);
  }
}
