/*
 * Draws one rental or request as a card with its item, period, total fees and next action. The
 * period passes through periodOf, which tells days from hours, and then through periodTexts, which
 * gives labelled lines. RentalBadge chooses between a count of requests and the status. Price and
 * action label are not worked out here but come from whoever uses the card.
 */
import ChevronRight from 'lucide-react/icons/chevron-right';
import Inbox from 'lucide-react/icons/inbox';
import type { ReactNode } from 'react';

import type { RentalListItem } from '#backend/models/rentals.ts';
import { appValues } from '#core/app_values.ts';
import { counted } from '#core/counted_words.ts';
import { formatThousands } from '#core/formatting.ts';
import { pair, upperLabel } from '#core/language.ts';
import { nameOfItem } from '#items/item_name.ts';
import { orderStatusColor, orderStatusTitle } from '#orders/order_statuses.ts';
import { periodTexts } from '#orders/records/order_texts.ts';
import { StatusCard } from '#ui_kit/cards/StatusCard.tsx';
import { StatusChip } from '#ui_kit/cards/StatusChip.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { periodOf } from './rental_texts.ts';
import styles from './RentalCard.module.css';

interface RentalCardProps {
  rental: RentalListItem;
  /** How many requests for the item stand behind the card, for its lender. */
  requestCount?: number | null;
  /** In whole riyals. */
  price: number;
  /**
   * Words for the foot of the card only; they have no influence on what a press does.
   */
  actionLabel: string;
  onPressed: () => void;
}

/** One rental or request in a list. */
export function RentalCard({
  rental,
  requestCount = null,
  price,
  actionLabel,
  onPressed,
}: RentalCardProps): ReactNode {
  // The whole card opens the rental, through onOpen. The action at its foot is just text with a
  // chevron, hidden from screen readers so that it isn't taken for a second control. The labels of
  // the period lines serve as their keys, so within one card they have to differ. Each value
  // stands in a bdi element, which keeps something like 09:00 - 12:00 from being reordered by
  // Arabic text around it.
  return (
    <StatusCard
      color={orderStatusColor(rental.orderStatus)}
      status={<RentalBadge rental={rental} requestCount={requestCount} />}
      name={nameOfItem(rental)}
      nameStyle={classNames(text.blackRegular17, styles.name)}
      photo={<NetworkImageView url={rental.image} width={93} height={74} />}
      onOpen={onPressed}
      className={styles.card}
    >
      <dl className={styles.period}>
        {periodTexts(periodOf(rental)).map(({ label, value }) => (
          <div key={label}>
            <dt className={classNames(text.quietRegular11, text.capitals)}>{upperLabel(label)}</dt>
            <dd className={text.inkRegular14}>
              <bdi>{value}</bdi>
            </dd>
          </div>
        ))}
      </dl>
      <div className={styles.foot}>
        <div>
          <p className={classNames(text.quietRegular11, text.capitals)}>
            {upperLabel(pair('Total Fees', 'المجموع'))}
          </p>
          <p className={classNames(text.brandBold12, styles.price)}>
            <strong>{formatThousands(price)} </strong>
            {appValues.currencyCode}
          </p>
        </div>
        <span className={classNames(text.brandBold13, text.capitals, styles.action)} aria-hidden>
          <span>{upperLabel(actionLabel)}</span>
          <ChevronRight size="16rem" strokeWidth={2.8} data-mirrored />
        </span>
      </div>
    </StatusCard>
  );
}

/** Several requests for one item stand behind one card; their statuses are told on their own page. */
function RentalBadge({
  rental: { orderStatus, orderStatusName },
  requestCount,
}: Required<Pick<RentalCardProps, 'rental' | 'requestCount'>>): ReactNode {
  // A count of 3 gives the badge with the number, 1 gives the status of that single request, and 0
  // gives nothing. Null means that no count applies, and the status is shown. RentalCard turns a
  // count that was left out into null, so undefined needs no case here.
  if (requestCount !== null && requestCount > 1) {
    // The result of counted is spread because pair takes its wordings as separate arguments.
    return (
      <span className={classNames(text.whiteBold12, styles.requests)}>
        <Inbox size="14rem" strokeWidth={2.4} aria-hidden />
        <span>{pair(...counted(requestCount, 'Request'))}</span>
      </span>
    );
  }
  // Null has to be ruled out first: in a comparison it would act as 0, and cards without a count
  // would lose their status.
  if (requestCount !== null && requestCount < 1) return null;
  return (
    <StatusChip
      color={orderStatusColor(orderStatus)}
      label={orderStatusTitle(orderStatus, orderStatusName)}
    />
  );
}
