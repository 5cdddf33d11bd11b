/*
 * Shows up to two items that are rented often, each with photo, name, daily price and how many
 * times it was rented. Both the full insights page and the one for members without items end with
 * it. A name opens the product's page and not its insights, since these items needn't belong to
 * the reader.
 */
import type { ReactNode } from 'react';

import type { MostRentedItem } from '#backend/models/insights.ts';
import { counted } from '#core/counted_words.ts';
import { formatThousands } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { OpeningName } from '#ui_kit/cards/OpeningName.tsx';
import { ProductPrice } from '#ui_kit/cards/ProductPrice.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import opening from '#ui_kit/cards/OpeningCard.module.css';
import styles from './MostRentedItems.module.css';

/** What members of Zumbal rent most, for lenders in search of an idea. */
export function MostRentedItems({ items }: { items: readonly MostRentedItem[] | null }): ReactNode {
  // Null and an empty list both draw nothing, so the heading never stands above an empty list.
  if (!items?.length) return null;
  // Of five items the first two are shown, in the order the back end gave them. A daily price of
  // 75.5 is cut to 75, and a missing one reads as 0.
  return (
    <section className={styles.section}>
      <h2 className={text.inkBold17}>{pair('Most Rented on Zumbal', 'الأكثر تأجيرا على زمبال')}</h2>
      <ul className={styles.items}>
        {items.slice(0, 2).map(({ productId, title, image, rentalPerDay, timesRented }, index) => (
          <li key={productId ?? index} className={classNames(opening.card, styles.item)}>
            <span className={styles.photo}>
              <NetworkImageView url={image} />
            </span>
            <h3 className={classNames(text.inkRegular17, text.headline)}>
              <OpeningName
                lines={2}
                onOpen={() => void pushPage('ProductDetailsScreen', { productId: productId ?? '' })}
              >
                {title}
              </OpeningName>
            </h3>
            <ProductPrice price={formatThousands(Math.trunc(rentalPerDay ?? 0))} />
            <p className={classNames(text.quietRegular12, text.headline)}>
              {timesRentedText(timesRented ?? 0)}
            </p>
          </li>
        ))}
      </ul>
    </section>
  );
}

/**
 * `counted` returns the number with its noun in both languages at once; each phrase goes into its
 * own sentence, and `pair` takes the two sentences.
 */
function timesRentedText(count: number): string {
  const [english, arabic] = counted(count, 'time');
  return pair(`Rented ${english}`, `تم الاستئجار ${arabic}`);
}
