import type { MapPoint } from '../point.ts';

export interface Camera {
  readonly point: MapPoint;
  /** 10 shows a whole city, 14 a district, 17 a street. */
  readonly zoom: number;
}

export interface MapOptions {
  readonly start: Camera;
  /** How far out and how close in a member may go. */
  readonly zooms: readonly [furthest: number, closest: number];
  /** Takes no gestures. */
  readonly isStill?: boolean;
  /** Units at the top that something else covers: what is shown stands in the middle of the rest. */
  readonly coveredTop?: number;
}

export interface MarkerLook {
  /** What of it stands on the point. */
  readonly anchor: 'center' | 'bottom';
  /** Stands above the others. */
  readonly isRaised: boolean;
}

/** A map on the screen. The library that draws it is known to map_engine.ts alone. */
export interface OpenMap {
  readonly zoom: number;
  /** How close in a member may go. */
  readonly closestZoom: number;
  /** Moves there; to another city at once. */
  show(camera: Camera): void;
  /** Keeps an element on a point, until the answer is called. */
  keepAt(element: HTMLElement, point: MapPoint, look: MarkerLook): () => void;
  /** Hears the point in the middle at each step of a move, and whether the member's finger makes it. */
  onMove(listener: (middle: MapPoint, isByMember: boolean) => void): () => void;
  /** The map's canvas, in the moment in which everything on it is drawn; none when the map is closed before. */
  drawn(): Promise<HTMLCanvasElement | null>;
  close(): void;
}
