import type { Feature } from 'geojson';
import { type GeoJSONSource, LngLat, type Map as LibraryMap } from 'maplibre-gl';

import type { MapPoint } from '../point.ts';
import { dotOfArea, type FixedPin, type MapOptions, type MarkerLook } from './open_map.ts';

/** The source with the places, and the layer above all others that keeps names away from them. */
const coveredPlaces = 'covered places';

interface CoveredPlaces {
  add(element: HTMLElement, point: MapPoint, look: MarkerLook): void;
  remove(element: HTMLElement): void;
}

/** Tells the map what lies on it: a name stands whole beside it, or not at all. */
export function keepNamesFree(
  map: LibraryMap,
  coveredTop: number,
  { pin, controls = () => [] }: Pick<MapOptions, 'pin' | 'controls'>,
): CoveredPlaces {
  const container = map.getContainer();
  const { clientWidth } = container;
  const unit = clientWidth / 375;
  const notice = container.querySelector('.maplibregl-ctrl-attrib');
  const markers = new Map<HTMLElement, () => Feature>();
  let nextFrame = 0;

  function tell(): void {
    const features = [...markers.values()].map((marker) => marker());
    if (pin) features.push(covered(map.getCenter(), pin, unit));
    if (coveredTop) features.push(box(0, 0, clientWidth, coveredTop));
    const corner = container.getBoundingClientRect();
    for (const control of [...controls(), ...(notice ? [notice] : [])]) {
      const { left, top, width, height } = control.getBoundingClientRect();
      features.push(box(left - corner.left, top - corner.top, width, height));
    }
    void map.getSource<GeoJSONSource>(coveredPlaces)?.setData({ type: 'FeatureCollection', features });
  }

  function box(left: number, top: number, width: number, height: number): Feature {
    const middle = map.unproject([left + width / 2, top + height / 2]);
    return covered(middle, { width, height, anchor: 'center' }, 1);
  }

  /** All that comes and goes in one step is measured and told at once. */
  function tellSoon(): void {
    cancelAnimationFrame(nextFrame);
    nextFrame = requestAnimationFrame(tell);
  }

  map.on('style.load', () => {
    addLayer(map);
    tellSoon();
  });
  // It comes with the first data of its service.
  const noticeSize = new ResizeObserver(tellSoon);
  if (notice) noticeSize.observe(notice);
  map.on('remove', () => {
    noticeSize.disconnect();
    cancelAnimationFrame(nextFrame);
  });
  map.on('moveend', tellSoon);
  return {
    add(element, { latitude, longitude }, { anchor, isClear }) {
      const place = new LngLat(longitude, latitude);
      markers.set(element, () => {
        const { offsetWidth: width, offsetHeight: height } = element;
        return isClear ? covered(place, dotOfArea, unit) : covered(place, { width, height, anchor }, 1);
      });
      tellSoon();
    },
    remove(element) {
      markers.delete(element);
      tellSoon();
    },
  };
}

function addLayer(map: LibraryMap): void {
  map.addImage(coveredPlaces, new ImageData(1, 1));
  map.addSource(coveredPlaces, { type: 'geojson', data: { type: 'FeatureCollection', features: [] } });
  map.addLayer({
    id: coveredPlaces,
    type: 'symbol',
    source: coveredPlaces,
    layout: {
      'icon-image': coveredPlaces,
      'icon-padding': ['get', 'space'],
      'icon-allow-overlap': true,
    },
  });
}

/** A point with nothing to be seen, and with room around it. */
function covered(place: LngLat, { width, height, anchor }: FixedPin, unit: number): Feature {
  const [above, below] = anchor === 'bottom' ? [height, 0] : [height / 2, height / 2];
  return {
    type: 'Feature',
    properties: { space: [above, width / 2, below, width / 2].map((side) => side * unit) },
    geometry: { type: 'Point', coordinates: place.toArray() },
  };
}
