/*
 * Draws one of the lender's items as a status card with its photo, categories, daily price,
 * deposit and badges. It holds no state and changes nothing itself: opening and deleting are
 * handed back through the two callbacks. Null values from the back end are dealt with while
 * drawing, so an incomplete item still gets a card.
 */
import Trash2 from 'lucide-react/icons/trash-2';
import type { ReactNode } from 'react';

import type { MyProductItem } from '#backend/models/drafts.ts';
import { present } from '#backend/models/record.ts';
import { appValues } from '#core/app_values.ts';
import { formatThousands } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { FeaturedBadge, FreeDeliveryBadge } from '#items/ItemBadges.tsx';
import { IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { StatusCard } from '#ui_kit/cards/StatusCard.tsx';
import { StatusChip } from '#ui_kit/cards/StatusChip.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { Chips } from './Chips.tsx';
import { itemStatusColor } from './item_status.ts';
import styles from './LenderItemCard.module.css';

interface LenderItemCardProps {
  item: MyProductItem;
  onOpen: () => void;
  /** Without it the item can't be deleted. */
  onDelete: (() => void) | undefined;
}

/** One of the member's own items in their list. */
export function LenderItemCard({ item, onOpen, onDelete }: LenderItemCardProps): ReactNode {
  // One colour for the card and its chip, so that the two can't disagree about the status.
  const color = itemStatusColor(item.statusId);
  // An empty title is replaced just like a missing one. The box for the badges is left out when
  // neither applies, and so is the delete button when there is no callback for it.
  return (
    <StatusCard
      color={color}
      status={<StatusChip color={color} label={item.statusName} />}
      name={item.title || pair('Item', 'الغرض')}
      nameStyle={text.inkBold16}
      detail={<Chips names={present(item.categories).map(({ name }) => name)} />}
      photo={<NetworkImageView url={item.image} width={74} height={93} />}
      onOpen={onOpen}
      className={styles.card}
    >
      <dl className={styles.prices}>
        <Price label={pair('Price Per Day', 'السعر اليومي')} amount={item.pricePerDay} />
        <Price label={pair('Security Deposit', 'مبلغ تأمين')} amount={item.securityDeposit} />
      </dl>
      {(item.featured || item.freeDelivery) && (
        <div className={styles.badges}>
          {item.featured && <FeaturedBadge />}
          {item.freeDelivery && <FreeDeliveryBadge />}
        </div>
      )}
      {onDelete && (
        <IconButton label={pair('Delete Item', 'حذف الغرض')} className={styles.delete} onPressed={onDelete}>
          <Trash2 size="15rem" strokeWidth={2.3} aria-hidden />
        </IconButton>
      )}
    </StatusCard>
  );
}

/**
 * A null amount is shown as 0, so an item without a deposit reads the same as one whose deposit is
 * 0. The currency is read at each render.
 */
function Price({ label, amount }: { label: string; amount: number | null }): ReactNode {
  return (
    <div>
      <dt className={text.quietRegular12}>{label}</dt>
      <dd className={text.brandBold16}>
        {formatThousands(amount ?? 0)} <span className={text.brandBold11}>{appValues.currencyCode}</span>
      </dd>
    </div>
  );
}
