import { beforeEach, vi } from 'vitest';

import { appValues } from '../src/core/app_values.ts';
import { applyLanguageCode } from '../src/core/language.ts';
import { resetMember } from '../src/core/member_reset.ts';
import { closeEverything, replaceAllPages } from '../src/core/navigation/navigation.ts';
import { answerRequestsWith } from '../src/platform/http.ts';

// Each test begins at the tabs. What it configures, opens or plays ends with it, and nobody's data is left.
beforeEach(() => {
  const values = Object.getOwnPropertyDescriptors(appValues);
  replaceAllPages('MainShell');
  return () => {
    vi.useRealTimers();
    answerRequestsWith();
    closeEverything();
    resetMember();
    applyLanguageCode('en');
    Object.defineProperties(appValues, values);
  };
});
