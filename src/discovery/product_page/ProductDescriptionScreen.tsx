import type { ReactNode } from 'react';

import { currentLanguageCode, otherLanguageCode, pair, textDirectionOf } from '#core/language.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { ItemOrigin } from '#items/details/ItemOrigin.tsx';
import { LargeTitlePageFrame } from '#ui_kit/frames/LargeTitlePageFrame.tsx';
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
    <LargeTitlePageFrame title={pair('Description', 'وصف')}>
      <div className={styles.content}>
        <div className={styles.origin}>
          <ItemOrigin product={product} />
        </div>
        <p
          className={classNames(text.inkRegular15, text.paragraph, styles.description)}
          lang={language}
          dir={textDirectionOf(language)}
        >
          {other ? product.secondDescription : product.description}
        </p>
      </div>
    </LargeTitlePageFrame>
  );
}
