import { GeoJSONVT } from '@maplibre/geojson-vt';
import { fromGeojsonVt } from '@maplibre/vt-pbf';
import type { Feature } from 'geojson';

import { cityPlans, type CityPlan } from './cities.ts';
import { drawCity } from './city_streets.ts';
import { closestTile, firstZoomOfStreets } from './drawing.ts';
import { drawLand } from './land.ts';

const drawn = new Map<string, GeoJSONVT>();

/** One square of our map as a vector tile, with everything in the layer "map". */
export function drawTile(zoom: number, column: number, row: number): Uint8Array<ArrayBuffer> {
  const cities =
    zoom < firstZoomOfStreets ? [] : cityPlans.filter((city) => reaches(city, zoom, column, row));
  const parts = [keep('land', drawLand), ...cities.map((city) => keep(city.id, () => drawCity(city)))];
  const features = parts.flatMap((part) => part.getTile(zoom, column, row)?.features ?? []);
  return fromGeojsonVt({ map: { features } }, { version: 2, extent: 4096 }) as Uint8Array<ArrayBuffer>;
}

/** Everything is drawn once, when the first tile needs it. */
function keep(name: string, draw: () => Feature[]): GeoJSONVT {
  const known = drawn.get(name);
  if (known) return known;
  const slices = new GeoJSONVT(
    { type: 'FeatureCollection', features: draw() },
    { maxZoom: closestTile, indexMaxZoom: 4, tolerance: 2 },
  );
  drawn.set(name, slices);
  return slices;
}

/** Whether a tile shows something of the city. */
function reaches(city: CityPlan, zoom: number, column: number, row: number): boolean {
  const tiles = 2 ** zoom;
  const latitude = (city.latitude * Math.PI) / 180;
  const x = (city.longitude / 360 + 0.5) * tiles;
  const y = (0.5 - Math.asinh(Math.tan(latitude)) / (2 * Math.PI)) * tiles;
  const radius = ((city.reach * 1.1) / (40_075 * Math.cos(latitude))) * tiles;
  const [nearestX, nearestY] = [clamped(x, column), clamped(y, row)];
  return Math.hypot(x - nearestX, y - nearestY) < radius;
}

function clamped(value: number, start: number): number {
  return Math.min(Math.max(value, start), start + 1);
}
