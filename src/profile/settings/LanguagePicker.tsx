/*
 * Offers the languages and hands the chosen code to changeAppLanguage, which ignores the language
 * already in use and otherwise begins again at the splash screen.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { LanguageList } from '#ui_kit/lists/LanguageList.tsx';

import { changeAppLanguage } from './change_language.ts';

export function LanguagePicker(): ReactNode {
  return (
    <PageAppBar
      title={pair('Language', 'اللغة')}
      subtitle={pair('Please select your language.', 'الرجاء اختيار لغتك.')}
    >
      <LanguageList onChoose={(code) => void changeAppLanguage(code)} />
    </PageAppBar>
  );
}
