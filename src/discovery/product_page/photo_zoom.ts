/** The whole photo fits its place: that is as large as in the gallery, or larger. */
export const smallestScale = 1;
const largestScale = 3;

interface Point {
  x: number;
  y: number;
}

/** How a photo is shown: its middle lies x and y away from the middle of its place. */
export interface Zoom extends Point {
  scale: number;
}

export const openingZoom: Zoom = { scale: smallestScale, x: 0, y: 0 };

/** What lay under the fingers at `from` lies under them at `to`. Points are counted from the middle of the place. */
export function zoomAround(zoom: Zoom, factor: number, from: Point, to: Point = from): Zoom {
  const scale = Math.min(Math.max(zoom.scale * factor, smallestScale), largestScale);
  const growth = scale / zoom.scale;
  return { scale, x: to.x - (from.x - zoom.x) * growth, y: to.y - (from.y - zoom.y) * growth };
}

interface Size {
  width: number;
  height: number;
}

/** A photo larger than its place can be moved as far as its edges; a smaller one stays in the middle. */
export function keepInSight(zoom: Zoom, photo: Size, place: Size): Zoom {
  const fit = Math.min(place.width / photo.width, place.height / photo.height);
  const held = (shift: number, length: number, room: number): number => {
    const reach = Math.max((length * fit * zoom.scale - room) / 2, 0);
    return Math.max(Math.min(shift, reach), -reach);
  };
  return {
    scale: zoom.scale,
    x: held(zoom.x, photo.width, place.width),
    y: held(zoom.y, photo.height, place.height),
  };
}
