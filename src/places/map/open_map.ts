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
  /** What lies over the top of the map: what is shown stands in the middle of the rest. */
  readonly cover?: { readonly current: HTMLElement | null };
  /** The buttons and fields that lie over the map. Names keep away from them. */
  readonly controls?: () => readonly Element[];
  /** What the page itself shows on the middle. Names keep away from it. */
  readonly pin?: FixedPin;
}

/** What the page shows on the middle of the map, with its size in units. */
export interface FixedPin {
  readonly width: number;
  readonly height: number;
  readonly anchor: MarkerLook['anchor'];
}

/** In the middle of the disc that shows about where something is. */
export const dotOfArea: FixedPin = { width: 14, height: 14, anchor: 'center' };

export interface MarkerLook {
  /** What of it stands on the point. */
  readonly anchor: 'center' | 'bottom';
  /** Stands above the others. */
  readonly isRaised: boolean;
  /** It is a disc that lets names be read, but for the dot in its middle. */
  readonly isClear: boolean;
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
  /** Whose data the map shows, as its service wants it told. It is there once the map is drawn. */
  readonly notice: string;
  close(): void;
}
