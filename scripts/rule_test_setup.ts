import { afterEach, vi } from 'vitest';

import { applyLanguageCode } from '../src/core/language.ts';
import { closeEverything } from '../src/core/navigation/navigation.ts';
import { answerRequestsWith } from '../src/platform/http.ts';

// Each test begins in English with no page open, and reaches the true back end.
afterEach(() => {
  vi.useRealTimers();
  answerRequestsWith();
  closeEverything();
  applyLanguageCode('en');
});
