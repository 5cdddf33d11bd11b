import { LngLat, Map as LibraryMap, Marker, prewarm, setWorkerUrl } from 'maplibre-gl';

import { currentLanguageCode, pair } from '#core/language.ts';
import { settings } from '#core/settings.ts';

import type { MapPoint } from '../point.ts';
import { serviceBox } from '../service_area.ts';
import { keepNamesFree } from './covered_places.ts';
import { inLanguage } from './map_language.ts';
// oxlint-disable-next-line import/default -- the build makes it
import workerAddress from './map_worker.ts?worker&url';
import type { Camera, MapOptions, OpenMap } from './open_map.ts';

setWorkerUrl(workerAddress);

let hasWorker = false;

/** Leaves it with the browser, where the library finds it. From then on it waits for the next map. */
export async function fetchWorker(): Promise<void> {
  if (hasWorker) return;
  const answer = await fetch(workerAddress);
  if (!answer.ok) throw new Error(`The map's worker can't be had: ${answer.status}`);
  await answer.blob();
  prewarm();
  hasWorker = true;
}

/** The app counts as maps on phones do, where the world is 256 pixels wide at first; for the library it is 512. */
const libraryZoom = (zoom: number): number => zoom - 1;

const positionOf = ({ latitude, longitude }: MapPoint): LngLat => new LngLat(longitude, latitude);

const longestGlide = 40_000;

/**
 * Opens a map in an element that has its size. Throws on a device that can't draw one. Null: the map service can't be
 * had.
 */
export async function openMap(container: HTMLElement, options: MapOptions): Promise<OpenMap | null> {
  const { start, zooms, isStill = false, cover } = options;
  const coveredTop = cover?.current ? cover.current.offsetTop + cover.current.offsetHeight : 0;
  const map = new LibraryMap({
    container,
    center: positionOf(start.point),
    zoom: libraryZoom(start.zoom),
    minZoom: libraryZoom(zooms[0]),
    maxZoom: libraryZoom(zooms[1]),
    maxBounds: [serviceBox.west, serviceBox.south, serviceBox.east, serviceBox.north],
    interactive: !isStill,
    dragRotate: false,
    pitchWithRotate: false,
    touchPitch: false,
    // Whose data a service's style shows is to be told.
    attributionControl: { compact: false },
    fadeDuration: isStill ? 0 : 200,
    locale: { 'Map.Title': pair('Map', 'خريطة') },
  });
  map.jumpTo({ center: positionOf(start.point), padding: { top: coveredTop } });
  map.touchZoomRotate.disableRotation();
  map.keyboard.disableRotation();
  const covered = keepNamesFree(map, coveredTop, options);
  if (!(await loadStyle(map))) {
    map.remove();
    return null;
  }

  return {
    get zoom() {
      return map.getZoom() + 1;
    },
    closestZoom: zooms[1],
    show({ point, zoom }: Camera) {
      const center = positionOf(point);
      const target = { center, zoom: libraryZoom(zoom) };
      // A glide to another city would load all that lies between.
      if (center.distanceTo(map.getCenter()) > longestGlide) map.jumpTo(target);
      else map.easeTo({ ...target, duration: 500 });
    },
    keepAt(element, point, look) {
      element.style.zIndex = look.isRaised ? '1' : '';
      const marker = new Marker({ element, anchor: look.anchor }).setLngLat(positionOf(point)).addTo(map);
      covered.add(element, point, look);
      return () => {
        covered.remove(element);
        marker.remove();
      };
    },
    onMove(listener) {
      const subscription = map.on('move', ({ originalEvent }) => {
        const { lat: latitude, lng: longitude } = map.getCenter();
        listener({ latitude, longitude }, originalEvent !== undefined);
      });
      return () => subscription.unsubscribe();
    },
    drawn: () =>
      new Promise((resolve) => {
        map.on('idle', () => resolve(map.getCanvas()));
        map.on('remove', () => resolve(null));
      }),
    get notice() {
      return container.querySelector('.maplibregl-ctrl-attrib-inner')?.textContent ?? '';
    },
    close: () => map.remove(),
  };
}

/** False when the service doesn't answer. Later errors are about single tiles. */
function loadStyle(map: LibraryMap): Promise<boolean> {
  return new Promise((resolve) => {
    map.once('style.load', () => resolve(true));
    map.once('error', () => resolve(false));
    map.once('remove', () => resolve(false));
    if (!settings.mapStyleAddress) return resolve(false);
    map.setStyle(settings.mapStyleAddress, {
      transformStyle: (_before, style) => inLanguage(style, currentLanguageCode()),
    });
  });
}
