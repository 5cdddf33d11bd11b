/** A place on the globe, in degrees. */
export interface MapPoint {
  readonly latitude: number;
  readonly longitude: number;
}

/** Where maps begin while no place is known: the middle of Riyadh. */
export const defaultMapPoint: MapPoint = { latitude: 24.71248443846319, longitude: 46.67482629418373 };

interface WrittenPoint {
  readonly latitude?: string | null;
  readonly longitude?: string | null;
}

/**
 * The point of an item or an address, which travels as two texts; none where either is missing or no number. Some back
 * ends write "none" as "0" and "0", which lies in the sea.
 */
export function readPoint(written: WrittenPoint | null | undefined): MapPoint | null {
  const [latitude, longitude] = [written?.latitude, written?.longitude].map((text) =>
    text?.trim() ? Number(text) : Number.NaN,
  ) as [number, number];
  const isKnown =
    Number.isFinite(latitude) && Number.isFinite(longitude) && (latitude !== 0 || longitude !== 0);
  return isKnown ? { latitude, longitude } : null;
}

/** The side of a square of some 300 m. */
export const areaDegrees = 0.003;

/**
 * About where something is: the same point for all that lies in one square, so that many answers tell no more than one. An
 * area's own point stays as it is.
 */
export function readArea(written: WrittenPoint | null | undefined): MapPoint | null {
  const point = readPoint(written);
  const inSquare = (degrees: number) => Number((Math.round(degrees / areaDegrees) * areaDegrees).toFixed(3));
  return point && { latitude: inSquare(point.latitude), longitude: inSquare(point.longitude) };
}

/** The text that `readPoint` reads, always with a decimal point. */
export function writeDegrees(degrees: number): string {
  return Number.isInteger(degrees) ? degrees.toFixed(1) : String(degrees);
}

/** A map that is shown again may stand a little beside the place. */
const metresOfOnePlace = 10;

export function isOnePlace(one: MapPoint, other: MapPoint): boolean {
  return metresBetween(one, other) < metresOfOnePlace;
}

const earthRadiusInMetres = 6_378_137;

/** As the crow flies, by the haversine formula. */
export function metresBetween(one: MapPoint, other: MapPoint): number {
  const [latitude, otherLatitude] = [radians(one.latitude), radians(other.latitude)];
  const halfHeight = Math.sin((otherLatitude - latitude) / 2);
  const halfWidth = Math.sin(radians(other.longitude - one.longitude) / 2);
  const share = halfHeight ** 2 + Math.cos(latitude) * Math.cos(otherLatitude) * halfWidth ** 2;
  return 2 * earthRadiusInMetres * Math.asin(Math.min(1, Math.sqrt(share)));
}

function radians(degrees: number): number {
  return (degrees * Math.PI) / 180;
}
