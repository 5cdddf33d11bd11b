import Trash2 from 'lucide-react/icons/trash-2';
import type { CSSProperties, ReactNode } from 'react';

import type { MyProductItem } from '#backend/models/drafts.ts';
import { present } from '#backend/models/record.ts';
import { appValues } from '#core/app_values.ts';
import { pair } from '#core/language.ts';
import { IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { Badge } from '#ui_kit/cards/Badge.tsx';
import opening from '#ui_kit/cards/OpeningCard.module.css';
import { StatusChip } from '#ui_kit/cards/StatusChip.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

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
  const color = itemStatusColor(item.statusId);
  return (
    <article className={classNames(opening.card, styles.card)} style={{ '--status': color } as CSSProperties}>
      <div className={styles.top}>
        <div className={styles.about}>
          {item.statusName && <StatusChip color={color} label={item.statusName} />}
          <button type="button" className={opening.open} onClick={onOpen}>
            <h2 className={classNames(text.inkBold16, text.oneLine)} dir="auto">
              {item.title || pair('Item', 'الغرض')}
            </h2>
          </button>
          <ul className={styles.categories}>
            {present(item.categories).map(({ id, name }) => (
              <li key={id} className={classNames(text.brandBold11, styles.category)}>
                <span className={text.levelled}>{name}</span>
              </li>
            ))}
          </ul>
        </div>
        <NetworkImageView url={item.image} width={74} height={93} className={styles.photo} />
      </div>
      <dl className={styles.prices}>
        <Price label={pair('Price Per Day', 'السعر اليومي')} amount={item.pricePerDay} />
        <Price label={pair('Security Deposit', 'مبلغ تأمين')} amount={item.securityDeposit} />
      </dl>
      {(item.featured || item.freeDelivery) && (
        <div className={styles.badges}>
          {item.featured && (
            <Badge
              label={pair('Featured', 'مروّج')}
              color="var(--featured)"
              labelStyle={classNames(text.inkRegular11, styles.badge)}
            />
          )}
          {item.freeDelivery && (
            <Badge
              label={pair('Free Delivery', 'توصيل مجاني')}
              color="var(--warm-orange)"
              labelStyle={classNames(text.inkRegular11, styles.badge)}
            />
          )}
        </div>
      )}
      {onDelete && (
        <IconButton label={pair('Delete Item', 'حذف الغرض')} className={styles.delete} onPressed={onDelete}>
          <Trash2 size="15rem" strokeWidth={2.3} aria-hidden />
        </IconButton>
      )}
    </article>
  );
}

function Price({ label, amount }: { label: string; amount: number | null }): ReactNode {
  return (
    <div>
      <dt className={text.inkRegular12}>{label}</dt>
      <dd className={text.brandBold16}>
        {amount ?? 0} <span className={text.brandBold11}>{appValues.currencyCode}</span>
      </dd>
    </div>
  );
}
