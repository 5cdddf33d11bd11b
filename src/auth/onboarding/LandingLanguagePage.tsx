import type { ReactNode } from 'react';

import { appValues } from '#core/app_state.ts';
import { applyLanguageCode, pair, supportedLanguages, type LanguageCode } from '#core/language.ts';
import { saveLanguageCode } from '#core/member_store.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { HeaderPage } from '#ui_kit/HeaderPage.tsx';
import { ListChoiceTile } from '#ui_kit/ListChoiceTile.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './landing_lists.module.css';

/** The languages of the app. The whole app speaks the chosen one at once. */
export function LandingLanguagePage(): ReactNode {
  const { close } = usePage();

  function chooseSetupLanguage(code: LanguageCode): void {
    applyLanguageCode(code);
    appValues.langHeaderValue = code;
    void saveLanguageCode(code);
    close();
  }

  return (
    <HeaderPage
      title={pair('Language', 'اللغة')}
      subtitle={pair('Please select your language.', 'الرجاء اختيار لغتك.')}
      showClose
    >
      <ul className={styles.list}>
        {supportedLanguages.map(({ title, value }) => (
          <li key={value}>
            <ListChoiceTile
              label={title}
              labelStyle={classNames(text.inkRegular16, value === 'ar' && styles.arabic)}
              marked
              onTap={() => chooseSetupLanguage(value)}
            />
          </li>
        ))}
      </ul>
    </HeaderPage>
  );
}
