/*
 * Checks the arithmetic of zooming and moving with plain numbers, without elements or events.
 */
import { expect, test } from 'vitest';

import { keepInSight, openingZoom, zoomAround } from './photo_zoom.ts';

test('a pinch keeps what lies under the fingers, and ends at the smallest and the largest size', () => {
  // 100 - (100 - 0) * 2 = -100, and -50 - (-50 - 0) * 2 = 50.
  expect(zoomAround({ scale: 1, x: 0, y: 0 }, 2, { x: 100, y: -50 })).toEqual({ scale: 2, x: -100, y: 50 });
  expect(zoomAround(openingZoom, 100, { x: 0, y: 0 })).toEqual({ scale: 3, x: 0, y: 0 });
  expect(zoomAround({ scale: 3, x: 30, y: 0 }, 0.01, { x: 30, y: 0 })).toMatchObject({ scale: 1, x: 30 });
});

test('a photo is moved no further than to its edges', () => {
  const photo = { width: 3200, height: 2500 };
  const place = { width: 400, height: 800 };
  // The width decides the fit, 400 / 3200 = 0.125. At scale 3 the photo is 1200 by 937.5, so it
  // reaches (1200 - 400) / 2 = 400 and (937.5 - 800) / 2 = 68.75.
  expect(keepInSight({ scale: 3, x: 999, y: 999 }, photo, place)).toEqual({ scale: 3, x: 400, y: 68.75 });
  expect(keepInSight({ scale: 1, x: 20, y: 20 }, photo, place)).toMatchObject({ x: 0, y: 0 });
});
