import { beforeEach, vi } from 'vitest';

import { appValues } from '../src/core/app_values.ts';
import { applyLanguageCode } from '../src/core/language.ts';
import { resetMember } from '../src/core/member_reset.ts';
import { closeEverything, replaceAllPages } from '../src/core/navigation/navigation.ts';
import { startSession } from '../src/core/session.ts';
import { browserStorage } from '../src/platform/browser_storage.ts';
import { answerRequestsWith } from '../src/platform/http.ts';
import { keptPrivately } from '../src/platform/testing.ts';

// Node has no store that it could keep anything private in.
vi.mock('#platform/private_store.ts', () => import('#platform/testing.ts'));

// Each test begins at the tabs. What it configures, opens or plays ends with it, and nobody's data is left.
beforeEach(() => {
  const values = Object.getOwnPropertyDescriptors(appValues);
  replaceAllPages('MainShell');
  return () => {
    vi.useRealTimers();
    answerRequestsWith();
    closeEverything();
    startSession('');
    resetMember();
    keptPrivately.clear();
    applyLanguageCode('en');
    Object.defineProperties(appValues, values);
    for (const key of browserStorage.keys()) browserStorage.removeItem(key);
  };
});
