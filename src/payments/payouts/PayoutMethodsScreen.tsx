/*
 * Shows a card for each payout method that is configured and known to the app, along with the
 * lender's account for it. loadPayouts fills the shared payouts value; the screen observes it,
 * joins it with the configured methods and hands each pair to a PayoutKindCard. Changes made from
 * the cards or the form publish to the same value, so the cards follow without a load of their
 * own.
 */
import type { ReactNode } from 'react';

import { endpoints } from '#backend/endpoints.ts';
import type { LenderPayout } from '#backend/models/collections.ts';
import { useChangesInSight } from '#backend/use_changes.ts';
import { appValues } from '#core/app_values.ts';
import { pair } from '#core/language.ts';
import { useLoading } from '#core/loading.ts';
import { useObservable } from '#core/observable.ts';
import { EmptyView } from '#ui_kit/feedback/EmptyView.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';

import { payoutKindOf } from './payout_kinds.ts';
import { PayoutKindCard, type PayoutKindCardProps } from './PayoutKindCard.tsx';
import styles from './PayoutMethodsScreen.module.css';
import { loadPayouts, payouts } from './payouts_controller.ts';

/** Where a lender's earnings go: one account of each kind, of which the primary one is paid. */
export function PayoutMethodsScreen(): ReactNode {
  const loading = useLoading(loadPayouts);
  // Perhaps one was saved although no answer came.
  useChangesInSight(endpoints.getLenderPayout.shows, loading.load);
  const accounts = useObservable(payouts);
  // No list yet and an empty list differ: undefined leads to the loading view, while a lender
  // without accounts still gets a card for each method. The empty view appears only when no
  // configured method is known.
  const methods = accounts && methodsWithAccounts(accounts);
  return (
    <PageAppBar
      title={pair('Lender Payout Details', 'طرق الدفع للمؤجر')}
      subtitle={pair('How would you like to be paid?', 'أي طريقة تحويل تفضل؟')}
    >
      {methods?.length === 0 ? (
        <EmptyView
          message={pair('No payout method is available right now.', 'لا تتوفر أي طريقة دفع حالياً.')}
        />
      ) : methods ? (
        <div className={styles.kinds}>
          {methods.map((each) => (
            <PayoutKindCard key={each.method.id} {...each} />
          ))}
        </div>
      ) : (
        <LoadedView loading={loading}>{() => null}</LoadedView>
      )}
    </PageAppBar>
  );
}

/** The one that is paid comes first. What the app doesn't know can't be added. */
function methodsWithAccounts(accounts: readonly LenderPayout[]): PayoutKindCardProps[] {
  // Starts from the methods, so an account whose type is no configured method's id isn't shown.
  // The empty array makes flatMap drop an unknown method.
  const methods = appValues.configuredPayoutDetailTypes.flatMap((method) => {
    const kind = payoutKindOf(method);
    return kind ? { kind, method, account: accounts.find(({ type }) => type === method.id) } : [];
  });
  // Sorting in place is harmless to the configuration, as flatMap made a new array. Equal ones
  // keep their order: with the second of three primary, the result is 2, 1, 3.
  return methods.sort(
    (one, other) => Number(other.account?.isPrimary ?? false) - Number(one.account?.isPrimary ?? false),
  );
}
