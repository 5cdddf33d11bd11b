type MapEngine = typeof import('./map_engine.ts');

/** The code that draws maps, and its worker: without that a map would stay empty and say nothing. */
export async function loadMapEngine(): Promise<MapEngine> {
  const engine = await import('./map_engine.ts');
  await engine.fetchWorker();
  return engine;
}
