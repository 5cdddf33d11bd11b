/** Latitude and longitude, as on any map; GeoJSON has them the other way round. */
export type Point = readonly [latitude: number, longitude: number];

// Coasts and borders run from north to south, or from west to east. Where members live they are drawn closely.
export const redSeaCoast: readonly Point[] = [
  [29.36, 34.95],
  [28.6, 34.8],
  [28.02, 34.6],
  [28.05, 35.15],
  [27.35, 35.68],
  [26.7, 36.12],
  [26.23, 36.46],
  [25.62, 36.95],
  [25.02, 37.26],
  [24.35, 37.72],
  [24.09, 38.05],
  [23.5, 38.65],
  [22.76, 39],
  [22.4, 39.08],
  [22.28, 39.09],
  [21.95, 38.99],
  [21.84, 38.97],
  [21.77, 39.035],
  [21.726, 39.073],
  // The creek of Obhur.
  [21.741, 39.098],
  [21.754, 39.116],
  [21.759, 39.123],
  [21.749, 39.119],
  [21.729, 39.1],
  [21.709, 39.084],
  [21.69, 39.091],
  [21.66, 39.1],
  [21.63, 39.102],
  [21.6, 39.1035],
  [21.58, 39.107],
  [21.565, 39.111],
  [21.55, 39.123],
  [21.535, 39.135],
  [21.52, 39.148],
  [21.505, 39.16],
  [21.49, 39.165],
  [21.47, 39.156],
  [21.44, 39.15],
  [21.4, 39.15],
  [21.35, 39.125],
  [21.3, 39.11],
  [21.2, 39.17],
  [20.7, 39.45],
  [20.15, 40.25],
  [19.12, 41.08],
  [18.2, 41.5],
  [17.6, 41.9],
  [16.89, 42.54],
  [16.35, 42.8],
];

export const redSeaFarCoast: readonly Point[] = [
  [14.6, 42.9],
  [13, 43.3],
  [12.6, 43.2],
  [14.2, 41.2],
  [15.6, 39.5],
  [18, 38.55],
  [19.6, 37.2],
  [22, 36.9],
  [24, 35.5],
  [26.1, 34.2],
  [27.8, 33.6],
  [27.75, 34.25],
  [28.5, 34.5],
  [29.5, 34.9],
];

export const gulfCoast: readonly Point[] = [
  [29.9, 48],
  [29.3, 48.1],
  [28.53, 48.42],
  [28, 48.82],
  [27.5, 49.1],
  [27.05, 49.62],
  [26.72, 49.98],
  [26.6, 50.02],
  [26.57, 50.07],
  [26.53, 50.05],
  [26.505, 50.1],
  [26.487, 50.137],
  [26.47, 50.15],
  [26.452, 50.152],
  [26.462, 50.198],
  [26.444, 50.202],
  [26.436, 50.168],
  [26.415, 50.18],
  [26.385, 50.198],
  [26.36, 50.214],
  [26.33, 50.222],
  [26.305, 50.227],
  [26.289, 50.231],
  [26.27, 50.228],
  [26.24, 50.223],
  [26.2, 50.216],
  [26.155, 50.208],
  [26.11, 50.14],
  [26.05, 50.08],
  [25.98, 50.1],
  [25.7, 50.17],
  [25.3, 50.5],
  [24.9, 50.75],
  [24.75, 50.85],
];

export const gulfFarCoast: readonly Point[] = [
  [25.1, 50.79],
  [25.55, 50.77],
  [26.15, 51.2],
  [25.95, 51.6],
  [25.3, 51.55],
  [24.7, 51.3],
  [24.25, 51.6],
  [24, 52.4],
  [24.2, 53.8],
  [24.9, 54.9],
  [26.05, 56.1],
  [26.7, 55],
  [26.55, 53.9],
  [27.5, 52.6],
  [28.2, 51.3],
  [29.2, 50.6],
  [30, 50.1],
];

export const bahrain: readonly Point[] = [
  [26.24, 50.45],
  [26.25, 50.61],
  [26, 50.63],
  [25.79, 50.57],
  [26.05, 50.46],
  [26.24, 50.45],
];

export const borders: readonly [north: readonly Point[], south: readonly Point[]] = [
  [
    [29.36, 34.95],
    [29.19, 36.07],
    [29.87, 36.5],
    [30.34, 37.5],
    [31.5, 37],
    [32.01, 39.01],
    [32.15, 39.2],
    [31.95, 40.4],
    [31.11, 42.08],
    [29.2, 44.72],
    [29.06, 46.43],
    [29.1, 46.55],
    [28.53, 47.71],
    [28.53, 48.42],
  ],
  [
    [24.75, 50.85],
    [24.56, 51.1],
    [24.12, 51.58],
    [22.94, 52.57],
    [22.63, 55.14],
    [22, 55.67],
    [20, 55],
    [19, 52],
    [18.62, 49.12],
    [17.12, 47.47],
    [16.95, 47],
    [17.33, 45.4],
    [17.41, 43.38],
    [16.67, 43.12],
    [16.35, 42.8],
  ],
];

/** Once around Saudi Arabia: down the west coast, along the southern border, up the east coast, and back. */
const kingdom: readonly Point[] = [
  ...redSeaCoast,
  ...[...borders[1]].reverse(),
  // The gulf's coast begins in Kuwait.
  ...gulfCoast.slice(2).reverse(),
  ...[...borders[0]].reverse(),
];

/** A line from the point to the west crosses the edge an odd number of times. */
export function isInKingdom([latitude, longitude]: Point): boolean {
  return kingdom.reduce((isInside, [toLatitude, toLongitude], index) => {
    const [fromLatitude, fromLongitude] = kingdom.at(index - 1) ?? [toLatitude, toLongitude];
    if (fromLatitude > latitude === toLatitude > latitude) return isInside;
    const share = (latitude - fromLatitude) / (toLatitude - fromLatitude);
    return longitude > fromLongitude + share * (toLongitude - fromLongitude) ? !isInside : isInside;
  }, false);
}
