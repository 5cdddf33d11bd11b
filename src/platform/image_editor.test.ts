import { beforeEach, expect, test, vi } from 'vitest';

import { drawEdited } from './draw_edited.ts';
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
  constructor(width = 0, height = 0) {
    [this.width, this.height] = [width, height];
  }
  getContext() {
    placeOf = (point) => point;
    const first = (move: (point: Point) => Point): void => {
      const then = placeOf;
      placeOf = (point) => then(move(point));
    };
    return {
      fillStyle: 'black',
      fillRect(_left: number, _top: number, width: number, height: number) {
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
  async convertToBlob({ type, quality }: { type: string; quality: number }): Promise<Blob> {
    return new Blob([`${this.width} x ${this.height}, ${type}, ${quality}`]);
  }
  async toBlob(take: (blob: Blob) => void, type: string, quality: number): Promise<void> {
    take(await this.convertToBlob({ type, quality }));
  }
}

const picture = new Blob(['400 x 300']);
beforeEach(() => {
  vi.stubGlobal('createImageBitmap', async () => ({ width: 400, height: 300, close() {} }));
  vi.stubGlobal('document', { createElement: () => new PlayedCanvas() });
});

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
  // Older iPhones have only the page's own canvas.
  for (const canvas of [PlayedCanvas, undefined]) {
    vi.stubGlobal('OffscreenCanvas', canvas);
    const edited = await drawEdited(picture, { ...edit, quality: 0.8 });
    expect(await edited?.text()).toBe(`${size}, image/jpeg, 0.8`);
    const corners = [...placeOf([0, 0]), ...placeOf([400, 300])];
    expect(corners.map(Math.round).join()).toBe([firstCorner, lastCorner].join());
    expect(ground).toBe(`white, ${size}`);
  }
});

test.each([
  ['beside the page', 'message', 'edited', 'edited'],
  ['in the page, where the code for that can’t be loaded', 'error', '', '400 x 300, image/jpeg, 0.8'],
])('photos are drawn %s', async (_where, event, data, drawn) => {
  vi.stubGlobal('OffscreenCanvas', PlayedCanvas);
  const terminate = vi.fn();
  vi.stubGlobal(
    'Worker',
    class extends EventTarget {
      terminate = terminate;
      postMessage([image, edit]: unknown[]): void {
        expect([image, edit]).toEqual([picture, { quality: 0.8 }]);
        this.dispatchEvent(new MessageEvent(event, { data: new Blob([data]) }));
      }
    },
  );
  expect(await (await editImage(picture, { quality: 0.8 }))?.text()).toBe(drawn);
  expect(terminate).toHaveBeenCalledOnce();
});

test('what is no picture gives none', async () => {
  vi.stubGlobal('createImageBitmap', () => Promise.reject(new Error('Not a picture')));
  expect(await editImage(picture, { quality: 0.8 })).toBeNull();
});
