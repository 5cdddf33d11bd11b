/*
 * Makes page components that show only a title, a notice and a way out. The title comes as a
 * function and is called at each draw, so its words aren't fixed when the page is made.
 */
import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { canGoBack, goBack, replaceAllPages } from '#core/navigation/navigation.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { BackButton } from '#ui_kit/buttons/IconButton.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './LaterPage.module.css';

/** Stands for a page that isn't built yet, so that nothing in the app leads nowhere. */
export function laterPage(title: () => string): () => ReactNode {
  return function LaterPage(): ReactNode {
    // One reading decides both ways out, so they agree within a draw. With a page below, the bar
    // has a back button and the large button goes back; without one, the bar stays empty and the
    // large button puts MainShell in place of all pages.
    const hasPageBelow = canGoBack();
    return (
      <main className={styles.page}>
        <header className={styles.bar}>{hasPageBelow && <BackButton />}</header>
        <h1 className={text.brandBold22}>{title()}</h1>
        <p className={classNames(text.inkRegular15, text.paragraph)}>
          {pair('We are still building this page.', 'ما زلنا نعمل على هذه الصفحة.')}
        </p>
        {hasPageBelow ? (
          <AppButton label={upperLabel(pair('Go back', 'عد الى الوراء'))} onPressed={() => goBack()} />
        ) : (
          <AppButton
            label={upperLabel(pair('Explore The App', 'اكتشف التطبيق'))}
            onPressed={() => replaceAllPages('MainShell')}
          />
        )}
      </main>
    );
  };
}
