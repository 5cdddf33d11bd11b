/*
 * Offers the languages during set-up, applies the tapped one, stores it and closes the page.
 */
import type { ReactNode } from 'react';

import { applyLanguageCode, pair, type LanguageCode } from '#core/language.ts';
import { saveLanguageCode } from '#core/member_store.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { HeaderPage } from '#ui_kit/frames/HeaderPage.tsx';
import { LanguageList } from '#ui_kit/lists/LanguageList.tsx';

/** The languages of the app. The whole app speaks the chosen one at once. */
export function LandingLanguagePage(): ReactNode {
  const { close } = usePage();

  function chooseSetupLanguage(code: LanguageCode): void {
    applyLanguageCode(code);
    // Not waited for, so the page closes without delay. The code was applied just before, and
    // SetupScreen stores the current one again when the visitor finishes.
    void saveLanguageCode(code);
    close();
  }

  return (
    <HeaderPage
      title={pair('Language', 'اللغة')}
      subtitle={pair('Please select your language.', 'الرجاء اختيار لغتك.')}
      showClose
    >
      <LanguageList onChoose={chooseSetupLanguage} />
    </HeaderPage>
  );
}
