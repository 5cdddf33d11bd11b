/*
 * Shows a lender the record of one past order: item, other member, facts and fees. The order is
 * loaded by its id and asked for again when something changes that the details show. The parts
 * below get the same loaded order, and those that could offer actions are told not to.
 */
import type { ReactNode } from 'react';

import { endpoints } from '#backend/endpoints.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import { useChanges } from '#backend/use_changes.ts';
import { amountText } from '#core/amount_text.ts';
import { pair } from '#core/language.ts';
import { useLoading } from '#core/loading.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { depositExplanation } from '#items/deposit_explanation.ts';
import { FeeRow } from '#orders/fees/FeesCard.tsx';
import { securityDepositAmount } from '#orders/fees/order_fees.ts';
import { fetchOrder } from '#orders/order_details.ts';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { CollapsingHeaderPage } from '#ui_kit/frames/CollapsingHeaderPage.tsx';

import { EarningRecords } from './EarningRecords.tsx';
import { MemberCard } from './MemberCard.tsx';
import { OrderDetailsFeesSummary } from './OrderDetailsFeesSummary.tsx';
import { OrderHeaderOfPast } from './OrderHeader.tsx';
import styles from './OrderView.module.css';

/** What a lender got for an order of the past. There is nothing left to do with it. */
export function OrderFeesDetailsScreen({ orderId }: PageArguments<'OrderFeesDetailsScreen'>): ReactNode {
  const order = useLoading(() => fetchOrder(orderId), orderId);
  useChanges(endpoints.getOrderDetails.shows, order.load);
  // There is no footer with actions, and MemberCard gets undefined for its own, which drops
  // reporting, reviewing and messaging whatever the order's flags allow.
  return (
    <CollapsingHeaderPage headerHeight={88} showBack>
      <LoadedView loading={order}>
        {(loaded) => (
          <div className={styles.order}>
            <OrderHeaderOfPast order={loaded} />
            <MemberCard order={loaded} actions={undefined} />
            <EarningRecords order={loaded} />
            <div className={styles.fees}>
              <OrderDetailsFeesSummary order={loaded} deposit={securityDeposit(loaded)} />
            </div>
          </div>
        )}
      </LoadedView>
    </CollapsingHeaderPage>
  );
}

/**
 * An order without a deposit gives null, so no row with a zero appears. The row has a list element
 * of its own because it is handed to the summary as its deposit, apart from the other fee rows.
 * The summary uses it unless the order says that the viewer is the renter.
 */
function securityDeposit(order: RentalOrder): ReactNode {
  const deposit = securityDepositAmount(order);
  if (deposit === 0) return null;
  return (
    <dl>
      <FeeRow
        label={pair('Security Deposit Amount', 'مبلغ التأمين')}
        value={amountText(deposit)}
        explanation={depositExplanation()}
      />
    </dl>
  );
}
