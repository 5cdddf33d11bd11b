import type { ReactNode } from 'react';

import type { OrderStatusItem } from '#backend/models/configuration.ts';
import { pair } from '#core/language.ts';
import { statusChips } from '#orders/order_statuses.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './StatusChips.module.css';

interface StatusChipsProps {
  isPast: boolean;
  chosen: OrderStatusItem | null;
  onChoose: (status: OrderStatusItem | null) => void;
}

/** Narrows a list to one status. Past rentals have no chip for all of them: there the chosen one is let go by a tap. */
export function StatusChips({ isPast, chosen, onChoose }: StatusChipsProps): ReactNode {
  return (
    <div className={styles.chips} role="group" aria-label={pair('Status', 'الحالة')}>
      {statusChips(isPast).map((status) => {
        const isChosen = status.id === (chosen?.id ?? null);
        return (
          <button
            key={status.id}
            type="button"
            className={classNames(isChosen ? text.whiteBold12 : text.brandBold12, styles.chip)}
            aria-pressed={isChosen}
            data-easy-tap
            onClick={() => onChoose(status.id === null || isChosen ? null : status)}
          >
            {status.title}
          </button>
        );
      })}
    </div>
  );
}
