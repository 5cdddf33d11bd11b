import { GeoJSONVT } from '@maplibre/geojson-vt';
import { type Feature as TileFeature, fromGeojsonVt } from '@maplibre/vt-pbf';

import { drawAirfields } from './airfields.ts';
import { cityPlans, type CityPlan } from './cities.ts';
import { outskirts, placeOf } from './city_grid.ts';
import { densityAt } from './city_quarters.ts';
import { drawCity } from './city_streets.ts';
import { planOf, towns } from './country.ts';
import { closestTile, extent, Sheet } from './drawing.ts';
import { drawGround } from './ground.ts';
import { drawLand } from './land.ts';
import { landmarks } from './landmarks.ts';
import { drawSites } from './sites.ts';

let land: GeoJSONVT | undefined;

const settlements = [
  ...cityPlans,
  ...towns.filter(({ reach }) => reach > 0).map((town) => planOf(town)),
  ...suburbs(),
];

/** What is named so far out that its city has no streets there gets some of its own. */
function suburbs(): CityPlan[] {
  return cityPlans.flatMap((city) => {
    const landmarksThere = landmarks.filter(({ cityId, sign }) => cityId === city.id && sign !== 'airport');
    return [...city.districts, ...landmarksThere]
      .filter((named) => densityAt(city, placeOf(city, named)) < 0.1)
      .map((named) => planOf({ ...named, reach: 2.2 }, city));
  });
}

/** One square of our map as a vector tile, with everything in the layer "map". */
export function drawTile(zoom: number, column: number, row: number): Uint8Array<ArrayBuffer> {
  land ??= new GeoJSONVT(
    { type: 'FeatureCollection', features: drawLand() },
    { maxZoom: closestTile, indexMaxZoom: 5, tolerance: 2, buffer: 512 },
  );
  const sheet = new Sheet(zoom, column, row);
  drawGround(sheet);
  for (const city of settlements) if (reaches(city, sheet)) drawCity(city, sheet);
  drawSites(sheet);
  drawAirfields(sheet);
  const features = [...(land.getTile(zoom, column, row)?.features ?? []), ...sheet.features].map(
    inBothLanguages,
  );
  return fromGeojsonVt({ map: { features } }, { version: 2, extent }) as Uint8Array<ArrayBuffer>;
}

/** Maps have the name that stands on the signs there, and beside it one for each language. */
function inBothLanguages(feature: TileFeature): TileFeature {
  const { name, arabicName, ...tags } = feature.tags ?? {};
  if (name === undefined || arabicName === undefined) return feature;
  return { ...feature, tags: { ...tags, name: arabicName, 'name:ar': arabicName, 'name:en': name } };
}

/** Whether a sheet shows something of the city. */
function reaches(city: CityPlan, sheet: Sheet): boolean {
  const height = (city.reach * (1 + (city.length ?? 0)) * (outskirts + 0.1)) / 111;
  const width = height / Math.cos((city.latitude * Math.PI) / 180);
  const { latitude, longitude } = city;
  return sheet.touches([
    [longitude - width, latitude - height],
    [longitude + width, latitude + height],
  ]);
}
