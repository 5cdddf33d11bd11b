import type { ReactNode } from 'react';

import { fetchData } from '#backend/client.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import { amountText } from '#core/amount_text.ts';
import { pair } from '#core/language.ts';
import { useLoading } from '#core/loading.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { FeeRow } from '#orders/fees/FeesCard.tsx';
import { securityDepositAmount } from '#orders/fees/order_fees.ts';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { CollapsingHeaderPage } from '#ui_kit/frames/CollapsingHeaderPage.tsx';

import { EarningRecords } from './EarningRecords.tsx';
import { MemberCard } from './MemberCard.tsx';
import { OrderDetailsFeesSummary } from './OrderDetailsFeesSummary.tsx';
import { OrderHeaderOfPast } from './OrderHeader.tsx';
import styles from './OrderView.module.css';

/** What a lender got for an order of the past. There is nothing left to do with it. */
export function OrderFeesDetailsScreen({ orderId }: PageArguments<'OrderFeesDetailsScreen'>): ReactNode {
  const order = useLoading(() => fetchData('getOrderDetails', { body: { OrderId: orderId } }), orderId);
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

function securityDeposit(order: RentalOrder): ReactNode {
  const deposit = securityDepositAmount(order);
  if (deposit === 0) return null;
  const explanation = {
    title: pair('Security Deposit', 'مبلغ تأمين'),
    message: pair(
      'A security deposit is an amount of money set by you that a borrower might pay in case the borrowed item isn’t returned on time or is damaged. Zumbal holds onto this amount until the item is returned safe. To stay on the safe side, take time-stamped photos & videos of the item just when you hand it in & when you receive it back especially if you see any faults. Those photos will help Zumbal with the investigation in case you claim any damage.',
      'مبلغ التأمين هو مبلغ من المال يحدّد قيمته المؤجر ليدفعه المستأجر في حال عدم إعادة الغرض، أو إلحاق ضرر به. يحتفظ زمبال بهذا المبلغ حتى تاريخ إعادة الغرض.\nعليك أن تلتقط صور ومقاطع فيديو مختومة بالوقت والتاريخ للغرض عند تسليمه وبعد إستلامه، خاصة إذا لاحظت وجود عيوب. هذه الصور تساعد زمبال في التحقيق في حال المطالبة بالتعويض عن الضرر.',
    ),
  };
  return (
    <dl>
      <FeeRow
        label={pair('Security Deposit Amount', 'مبلغ التأمين')}
        value={amountText(deposit)}
        explanation={explanation}
      />
    </dl>
  );
}
