import type { WorkerGlobalScopeInterface } from 'maplibre-gl';
import LibraryWorker from 'maplibre-gl/dist/maplibre-gl-worker.mjs';

// The library's own worker, which starts itself when it is loaded.
const scope = self as unknown as WorkerGlobalScopeInterface;
// A build leaves out an import that nothing uses.
scope.worker ??= new LibraryWorker(scope);
