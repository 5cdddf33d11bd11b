/*
 * Loads the past rentals of one item and lists them, a row each. The same `load` serves the first
 * request and any later one, when the data this endpoint shows has changed while the page is in
 * sight.
 */
import type { ReactNode } from 'react';

import { callBackend } from '#backend/client.ts';
import { endpoints } from '#backend/endpoints.ts';
import { useChangesInSight } from '#backend/use_changes.ts';
import { pair } from '#core/language.ts';
import { useLoading } from '#core/loading.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { EmptyView } from '#ui_kit/feedback/EmptyView.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';

import styles from './RentalHistoryPage.module.css';
import { RentalHistoryRow } from './RentalHistoryRow.tsx';

/** All past rentals of an item, with what each has brought. */
export function RentalHistoryPage({ productId }: PageArguments<'RentalHistoryPage'>): ReactNode {
  // The product id is passed a second time, beside the request, to tell one item's history from
  // another's.
  const history = useLoading(
    () => callBackend('getProductRentalHistory', { body: { productId } }),
    productId,
  );
  useChangesInSight(endpoints.getProductRentalHistory.shows, history.load);
  // An answer of null and an empty list both end in the message, so a blank page isn't taken for
  // one still loading. The index stands in as key for a rental without an order id.
  return (
    <PageAppBar title={pair('Rental History', 'الايجارات القديمة')}>
      <LoadedView loading={history}>
        {(entries) =>
          entries?.length ? (
            <ul className={styles.rows}>
              {entries.map((entry, index) => (
                <li key={entry.orderId ?? index}>
                  <RentalHistoryRow entry={entry} />
                </li>
              ))}
            </ul>
          ) : (
            <EmptyView message={pair('No results found', 'لا يوجد نتائج')} />
          )
        }
      </LoadedView>
    </PageAppBar>
  );
}
