/*
 * Shows the item's origin and description, and offers the lender's text in the other language if
 * there is one. The translation stays hidden until asked for, and nothing here hides it again
 * while the section is mounted. Long texts open in ProductDescriptionScreen, where the flag
 * "other" picks the translation.
 */
import { useState, type ReactNode } from 'react';

import type { Product } from '#backend/models/product.ts';
import { otherLanguageCode, pair, textDirectionOf } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { ItemOrigin } from '#items/details/ItemOrigin.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { ShowMoreText } from '#ui_kit/texts/ShowMoreText.tsx';

import styles from './ItemDescription.module.css';
import { ItemSection } from './ItemSection.tsx';

/** The lender's words, and on request those in the other language. */
export function ItemDescription({ product }: { product: Product }): ReactNode {
  const [showsTranslation, setShowsTranslation] = useState(false);
  const { name, secondName, description } = product;
  // Judged by the names alone: a secondName equal to the name counts as no translation. With
  // "Tent" in both, the notice shows, even if the second description differs; with "Tent" and
  // "خيمة", the offer shows.
  const isTranslated = Boolean(secondName) && secondName !== name;
  return (
    <ItemSection title={pair('Description', 'وصف')}>
      <div className={styles.origin}>
        <ItemOrigin product={product} />
      </div>
      {description && (
        <ShowMoreText
          text={description}
          onShowMore={() => void pushPage('ProductDescriptionScreen', { product })}
        />
      )}
      {!isTranslated && (
        <p className={classNames(text.inkRegular14, text.headline, styles.missing)}>
          {pair('There is no arabic translation', 'لا توجد ترجمة باللغة الإنجليزية')}
        </p>
      )}
      {isTranslated && !showsTranslation && (
        <button
          type="button"
          className={classNames(text.inkRegular14, text.headline, styles.offer)}
          onClick={() => setShowsTranslation(true)}
        >
          {pair('See Arabic Translation', 'لعرض اللغة الاجنبية')} <b>{pair('Click Here', 'اضغط هنا')}</b>
        </button>
      )}
      {isTranslated && showsTranslation && <Translation product={product} />}
    </ItemSection>
  );
}

/**
 * The text is in the language the app isn't set to, so it carries its own lang and dir; otherwise
 * it would be laid out in the direction of the page. The name and "show more" both open the whole
 * text.
 */
function Translation({ product }: { product: Product }): ReactNode {
  const language = otherLanguageCode();
  const openWhole = (): void => void pushPage('ProductDescriptionScreen', { product, other: true });
  return (
    <div lang={language} dir={textDirectionOf(language)} className={styles.translation}>
      <button type="button" className={classNames(text.inkBold17, text.headline)} onClick={openWhole}>
        {product.secondName}
      </button>
      <ShowMoreText text={product.secondDescription ?? ''} onShowMore={openWhole} />
    </div>
  );
}
