/*
 * Draws one item of a lender as a card: photo, rating, name and four facts, with the name opening
 * the item's own insights page. InsightsPage and ItemAnalyticsPage both list their items with it.
 * The facts are gathered first as figures of icon, value and label, then drawn by one loop as a
 * description list.
 */
import CalendarCheck from 'lucide-react/icons/calendar-check';
import CalendarDays from 'lucide-react/icons/calendar-days';
import ChevronRight from 'lucide-react/icons/chevron-right';
import Coins from 'lucide-react/icons/coins';
import Eye from 'lucide-react/icons/eye';
import Star from 'lucide-react/icons/star';
import type { ReactNode } from 'react';

import type { ItemPerformance } from '#backend/models/insights.ts';
import { amountText } from '#core/amount_text.ts';
import { roundToOneDecimal } from '#core/formatting.ts';
import { pair, upperLabel } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { OpeningName } from '#ui_kit/cards/OpeningName.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import opening from '#ui_kit/cards/OpeningCard.module.css';
import { countText, daysRentedLabel, timesRentedLabel, viewsLabel, type Figure } from './figures.tsx';
import styles from './ItemPerformanceCard.module.css';

/** How one item does, with the way to all about it. */
export function ItemPerformanceCard({ item }: { item: ItemPerformance }): ReactNode {
  const { productId, title, image, rating, totalRevenue, timesRented, daysRented, views } = item;
  // A missing count is shown as 0 here, unlike on the item's own page, where null goes to
  // `countText` as it is. The label gets the raw value, before that 0 is filled in. Labels also
  // serve as keys below, so the four must differ from one another in either language.
  const facts: readonly Figure[] = [
    { Icon: Coins, value: amountText(totalRevenue), label: pair('Total Revenue', 'إجمالي الإيرادات') },
    { Icon: CalendarCheck, value: countText(timesRented ?? 0), label: timesRentedLabel(timesRented) },
    { Icon: CalendarDays, value: countText(daysRented ?? 0), label: daysRentedLabel(daysRented) },
    { Icon: Eye, value: countText(views ?? 0), label: viewsLabel(views) },
  ];
  // A rating of 0 is treated like a missing one, and the star is left out. The explicit null
  // matters: with `rating &&` a rating of 0 would be printed as a bare "0" on the photo. The "View
  // Details" line is a plain paragraph without a handler of its own; the call that opens the page
  // sits on the name. An item without an id opens the page with an empty one.
  return (
    <article className={classNames(opening.card, styles.card)}>
      <div className={styles.photo}>
        <NetworkImageView url={image} />
        {rating ? (
          <span className={classNames(text.whiteBold12, styles.rating)}>
            <Star size="12rem" fill="currentcolor" role="img" aria-label={pair('Rating', 'التقييم')} />
            <span>{roundToOneDecimal(rating)}</span>
          </span>
        ) : null}
      </div>
      <div className={styles.about}>
        <h3 className={text.inkBold15}>
          <OpeningName onOpen={() => void pushPage('ItemInsightsPage', { productId: productId ?? '' })}>
            {title}
          </OpeningName>
        </h3>
        <dl className={styles.facts}>
          {facts.map(({ Icon, value, label }) => (
            <div key={label} className={styles.fact}>
              <Icon size="16rem" strokeWidth={2.2} aria-hidden />
              <dt className={text.quietRegular11}>{label}</dt>
              <dd className={text.inkBold13}>
                <bdi>{value}</bdi>
              </dd>
            </div>
          ))}
        </dl>
        <p className={classNames(text.brandBold12, text.capitals, styles.details)}>
          <span>{upperLabel(pair('View Details', 'عرض التفاصيل'))}</span>
          <ChevronRight size="14rem" strokeWidth={2.6} aria-hidden data-mirrored />
        </p>
      </div>
    </article>
  );
}
