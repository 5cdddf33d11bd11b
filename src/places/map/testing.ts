import type { MapPoint } from '../point.ts';
import type { Camera, MapOptions, OpenMap } from './open_map.ts';

/**
 * A map without streets, since nothing is painted in tests. The pins on it are read and tapped as on any other:
 * `vi.mock('#places/map/load_map_engine.ts', () => import('#places/map/testing.ts'))`.
 */
export const loadMapEngine = async () => ({ openMap });

type MoveListener = Parameters<OpenMap['onMove']>[0];

let camera: Camera;
const listeners = new Set<MoveListener>();

async function openMap(container: HTMLElement, { start, zooms }: MapOptions): Promise<OpenMap> {
  camera = start;
  return {
    get zoom() {
      return camera.zoom;
    },
    closestZoom: zooms[1],
    show: (next) => move(next, false),
    keepAt(element) {
      container.append(element);
      return () => element.remove();
    },
    onMove(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    drawn: async () => null,
    close() {},
  };
}

function move(next: Camera, isByMember: boolean): void {
  camera = next;
  for (const listener of listeners) listener(next.point, isByMember);
}

/** What the map that was opened last shows now. */
export const shownOnMap = (): Camera => camera;

/** The member's finger brings this point to the middle. */
export const dragMapTo = (point: MapPoint): void => move({ ...camera, point }, true);
