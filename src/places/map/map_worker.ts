import type { WorkerGlobalScopeInterface } from 'maplibre-gl';
import LibraryWorker from 'maplibre-gl/dist/maplibre-gl-worker.mjs';

import { drawTile } from './tiles.ts';

// The library's own worker, which starts itself when it is loaded, and the tiles of our map beside it: drawing them
// never holds up the page.
const scope = self as unknown as WorkerGlobalScopeInterface;
// A build leaves out an import that nothing uses.
scope.worker ??= new LibraryWorker(scope);

/** "zumbal://11/1289/878": how far in, and which tile from the west and from the north. */
scope.addProtocol('zumbal', async ({ url }) => {
  const [zoom = 0, column = 0, row = 0] = url.split('/').slice(2).map(Number);
  return { data: drawTile(zoom, column, row).buffer };
});
