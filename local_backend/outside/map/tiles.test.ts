import { expect, test } from 'vitest';

import { cityPlans } from './cities.ts';
import { closestTile } from './drawing.ts';
import { drawTile } from './tiles.ts';

test('every city can be drawn from far away and from close by', () => {
  for (const { latitude, longitude } of cityPlans) {
    for (let zoom = 3; zoom <= closestTile; zoom += 3) {
      const north = Math.asinh(Math.tan((latitude * Math.PI) / 180)) / (2 * Math.PI);
      const [column, row] = [longitude / 360 + 0.5, 0.5 - north].map((share) =>
        Math.floor(share * 2 ** zoom),
      );
      expect(drawTile(zoom, column ?? 0, row ?? 0).length).toBeGreaterThan(1000);
    }
  }
});
