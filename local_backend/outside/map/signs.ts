import type { Sign } from './landmarks.ts';
import { signShapes } from './sign_shapes.ts';

/** How many pixels of the picture with the signs make one of the map's. */
export const pixelRatio = 3;

/** A disc with a landmark's sign; the plate behind a highway's number. */
export const signSize = 18;
export const plate = { width: 16, height: 13 };

const apart = 2;

interface SignPlace {
  x: number;
  y: number;
  width: number;
  height: number;
  pixelRatio: number;
  stretchX?: [number, number][];
  content?: [number, number, number, number];
}

const at = (index: number, { width, height } = { width: signSize, height: signSize }): SignPlace => ({
  x: index * (signSize + apart) * pixelRatio,
  y: 0,
  width: width * pixelRatio,
  height: height * pixelRatio,
  pixelRatio,
});

const signs = Object.keys(signShapes) as Sign[];

/** Where each sign lies in signs.png. Long numbers widen the middle of their plate. */
export const signPlaces: Readonly<Record<string, SignPlace>> = {
  ...Object.fromEntries(signs.map((sign, index) => [sign, at(index)])),
  plate: {
    ...at(signs.length, plate),
    stretchX: [[6 * pixelRatio, 10 * pixelRatio]],
    content: [4 * pixelRatio, 1.5 * pixelRatio, 12 * pixelRatio, 11.5 * pixelRatio],
  },
};
