import { afterEach, vi } from 'vitest';

import { closeEverything } from '../src/core/navigation/navigation.ts';
import { answerRequestsWith } from '../src/platform/http.ts';

// What a window without a screen and a store can't do is played in all tests of pages.
vi.mock('#platform/private_store.ts', () => import('#platform/testing.ts'));
vi.mock('#platform/image_editor.ts', () => import('#platform/testing.ts'));
vi.mock('#places/map/load_map_engine.ts', () => import('#places/testing.ts'));

// What one test plays or leaves open ends with it.
afterEach(() => {
  vi.useRealTimers();
  answerRequestsWith();
  closeEverything();
});
