/*
 * Shows a plain menu with two tiles, one leading to the cards that the member pays with, the other
 * to the ways in which they are paid as a lender; it loads nothing itself.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { ListChoiceTile } from '#ui_kit/cards/ListChoiceTile.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';

import styles from './PaymentMenuSection.module.css';

/** How the member pays, and how they are paid. */
export function PaymentMenuSection(): ReactNode {
  // `pushPage` gives a promise of what the pushed page closes with. The menu has no use for that
  // result, hence the `void`.
  return (
    <PageAppBar
      title={pair('Payment', 'طرق الدفع')}
      subtitle={pair('View your payment details', 'عرض وتعديل طرق الدفع')}
    >
      <div className={styles.entries}>
        <ListChoiceTile
          label={pair('Payment Methods', 'طرق الدفع')}
          onTap={() => void pushPage('SavedCardsScreen')}
        />
        <ListChoiceTile
          label={pair('Lender Payout Details', 'طرق الدفع للمؤجر')}
          onTap={() => void pushPage('PayoutMethodsScreen')}
        />
      </div>
    </PageAppBar>
  );
}
