/*
 * Shows an item's description as a written paragraph under a large title, with the item's origin
 * above it. The page arguments carry the item itself, so nothing is fetched here; the flag for the
 * other language selects both the text and the language it is marked with.
 */
import type { ReactNode } from 'react';

import { currentLanguageCode, otherLanguageCode, pair } from '#core/language.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { ItemOrigin } from '#items/details/ItemOrigin.tsx';
import { LargeTitlePageFrame } from '#ui_kit/frames/LargeTitlePageFrame.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text, writtenParagraph } from '#ui_kit/styles/text.ts';

import styles from './ProductDescriptionScreen.module.css';

/** The whole description of an item. */
export function ProductDescriptionScreen({
  product,
  other = false,
}: PageArguments<'ProductDescriptionScreen'>): ReactNode {
  // This choice and the next one must follow the same flag, or the paragraph's lang attribute
  // would name a language that the words aren't written in.
  const language = other ? otherLanguageCode() : currentLanguageCode();
  const description = other ? product.secondDescription : product.description;
  return (
    <LargeTitlePageFrame title={pair('Description', 'وصف')}>
      <div className={styles.content}>
        <div className={styles.origin}>
          <ItemOrigin product={product} />
        </div>
        <p
          className={classNames(text.inkRegular15, writtenParagraph(description), styles.description)}
          lang={language}
          dir="auto"
        >
          {description}
        </p>
      </div>
    </LargeTitlePageFrame>
  );
}
