import { expect } from 'vitest';

import type { Camera, MapOptions, OpenMap } from './map/open_map.ts';
import type { MapPoint } from './point.ts';

/**
 * The map on the page, in place of one that a screen has to draw:
 * `vi.mock('#places/map/load_map_engine.ts', () => import('#places/testing.ts'))`.
 */
export const mapInSight = {
  /** How the device and the map service answer the next page that wants a map. */
  condition: 'open' as 'open' | 'not possible' | 'not loaded',
  camera: undefined as Camera | undefined,
  /** A finger moves the map until this point is in its middle, and perhaps closer. */
  async drag(point: MapPoint, zoom?: number): Promise<void> {
    // A page gets its map some moments before it follows it.
    await expect.poll(() => listeners.size, { message: 'No page follows the map' }).toBeGreaterThan(0);
    moveTo({ point, zoom: zoom ?? currentZoom() }, true);
    await new Promise((drawn) => setTimeout(drawn));
  },
};

type MoveListener = Parameters<OpenMap['onMove']>[0];

let listeners = new Set<MoveListener>();

const currentZoom = (): number => mapInSight.camera?.zoom ?? 0;

function moveTo(camera: Camera, isByMember: boolean): void {
  mapInSight.camera = camera;
  for (const tell of listeners) tell(camera.point, isByMember);
}

async function openMap(place: HTMLElement, { start, zooms }: MapOptions): Promise<OpenMap | null> {
  if (mapInSight.condition === 'not possible') throw new Error('This device draws no maps.');
  if (mapInSight.condition === 'not loaded') return null;
  const ownListeners = new Set<MoveListener>();
  listeners = ownListeners;
  mapInSight.camera = start;
  return {
    get zoom() {
      return currentZoom();
    },
    closestZoom: zooms[1],
    show: (camera) => moveTo(camera, false),
    keepAt(element) {
      place.append(element);
      return () => element.remove();
    },
    onMove(listener) {
      ownListeners.add(listener);
      return () => ownListeners.delete(listener);
    },
    drawn: async () => document.createElement('canvas'),
    notice: '© Map service',
    close() {
      ownListeners.clear();
      place.replaceChildren();
    },
  };
}

export const loadMapEngine = async () => ({ openMap });
