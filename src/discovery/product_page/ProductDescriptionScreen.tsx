import type { ReactNode } from 'react';

import { currentLanguageCode, otherLanguageCode, pair, textDirectionOf } from '#core/language.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { ItemOrigin } from '#items/details/ItemOrigin.tsx';
import { BackButton } from '#ui_kit/buttons/IconButton.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './ProductDescriptionScreen.module.css';

/** The whole description of an item. */
export function ProductDescriptionScreen({
  product,
  other = false,
}: PageArguments<'ProductDescriptionScreen'>): ReactNode {
  const language = other ? otherLanguageCode() : currentLanguageCode();
  return (
    <main className={styles.page}>
      <header className={styles.bar}>
        <BackButton />
      </header>
      <div className={styles.content}>
        <h1 className={classNames(text.inkRegular22, styles.title)}>{pair('Description', 'وصف')}</h1>
        <div className={styles.origin}>
          <ItemOrigin product={product} />
        </div>
        <p
          className={classNames(text.inkRegular15, text.paragraph, styles.description)}
          dir={textDirectionOf(language)}
        >
          {other ? product.secondDescription : product.description}
        </p>
      </div>
    </main>
  );
}
