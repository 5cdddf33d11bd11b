/*
 * Runs `editImage` against a canvas that only calculates, since the test needs no real picture to
 * be decoded or drawn. Each drawing call extends `placeOf`, which afterwards tells where a corner
 * of the picture ended up, while the blob's text carries size, type and quality. `placeOf` and
 * `ground` are shared, and each new context starts `placeOf` afresh.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { editImage, type ImageEdit } from './image_editor.ts';

type Point = [x: number, y: number];

/** Where a point of the picture has come to lie on the canvas. */
let placeOf: (point: Point) => Point;
/** What shows through a picture that is transparent. */
let ground = '';

/** Reckons as a canvas does: what is said last happens to the picture first. */
class PlayedCanvas {
  width = 0;
  height = 0;
  getContext() {
    placeOf = (point) => point;
    const first = (move: (point: Point) => Point): void => {
      // Holds the chain as it was before this call. Reading `placeOf` inside the new function
      // instead would make it call itself without end.
      const then = placeOf;
      placeOf = (point) => then(move(point));
    };
    return {
      fillStyle: 'black',
      fillRect(_left: number, _top: number, width: number, height: number) {
        // Reads the style at the moment of filling, so a fill before white is set would be noted
        // as black.
        ground = `${this.fillStyle}, ${width} x ${height}`;
      },
      scale: (across: number, down: number) => first(([x, y]) => [x * across, y * down]),
      translate: (right: number, down: number) => first(([x, y]) => [x + right, y + down]),
      rotate(angle: number) {
        const [sine, cosine] = [Math.sin(angle), Math.cos(angle)];
        first(([x, y]) => [x * cosine - y * sine, x * sine + y * cosine]);
      },
      drawImage: (_picture: unknown, left: number, top: number) => first(([x, y]) => [x + left, y + top]),
    };
  }
  toBlob(take: (blob: Blob) => void, type: string, quality: number): void {
    // The size is written down at once, because `editImage` sets the width to 0 once it has the
    // blob.
    take(new Blob([`${this.width} x ${this.height}, ${type}, ${quality}`]));
  }
}

const picture = new Blob(['400 x 300']);
beforeEach(() => {
  vi.stubGlobal('createImageBitmap', async () => ({ width: 400, height: 300, close() {} }));
  vi.stubGlobal('document', { createElement: () => new PlayedCanvas() });
});

// The last row by numbers: turned, the picture is 300 x 400, and the cut of 100 x 200 is halved to
// 50 x 100. Corner 0, 0 moves to -200, -150, turns to 150, -200, shifts by 50, 150 to 200, -50 and
// is halved to 100, -25.
test.each<[string, Omit<ImageEdit, 'quality'>, string, Point, Point]>([
  ['as it was', {}, '400 x 300', [0, 0], [400, 300]],
  ['smaller', { longestSide: 200 }, '200 x 150', [0, 0], [200, 150]],
  ['no larger', { longestSide: 800 }, '400 x 300', [0, 0], [400, 300]],
  ['turned', { turn: 90 }, '300 x 400', [300, 0], [0, 400]],
  ['upside down', { turn: 180 }, '400 x 300', [400, 300], [0, 0]],
  ['cut', { area: { x: 100, y: 50, width: 200, height: 200 } }, '200 x 200', [-100, -50], [300, 250]],
  [
    'turned, cut and smaller',
    { turn: 90, area: { x: 100, y: 50, width: 100, height: 200 }, longestSide: 100 },
    '50 x 100',
    [100, -25],
    [-50, 175],
  ],
])('a photo is sent %s', async (_how, edit, size, firstCorner, lastCorner) => {
  const edited = await editImage(picture, { ...edit, quality: 0.8 });
  expect(await edited?.text()).toBe(`${size}, image/jpeg, 0.8`);
  const corners = [...placeOf([0, 0]), ...placeOf([400, 300])];
  // Sine and cosine leave tiny remainders, which rounding removes; joining also writes -0 as 0.
  expect(corners.map(Math.round).join()).toBe([firstCorner, lastCorner].join());
  expect(ground).toBe(`white, ${size}`);
});

test('what is no picture gives none', async () => {
  vi.stubGlobal('createImageBitmap', () => Promise.reject(new Error('Not a picture')));
  expect(await editImage(picture, { quality: 0.8 })).toBeNull();
});
