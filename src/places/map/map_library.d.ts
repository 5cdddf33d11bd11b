/** The library's worker has no types of its own. */
declare module 'maplibre-gl/dist/maplibre-gl-worker.mjs' {
  import type { WorkerGlobalScopeInterface } from 'maplibre-gl';

  const LibraryWorker: new (scope: WorkerGlobalScopeInterface) => WorkerGlobalScopeInterface['worker'];
  export default LibraryWorker;
}
