/*
 * Shows the requests for one item as an endless list of cards, each of which opens its order. The
 * page arguments are split in two: the count that the opener already knew, and the rest, which
 * tells useItemRequests what to load. The count shown above the list is the one that comes back
 * from there.
 */
import type { ReactNode } from 'react';

import { counted } from '#core/counted_words.ts';
import { toWholeAmount } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { EndlessList } from '#ui_kit/lists/EndlessList.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { statusActionLabel } from '../cards/rental_texts.ts';
import { RentalCard } from '../cards/RentalCard.tsx';
import styles from './ItemRequestsScreen.module.css';
import { useItemRequests } from './rentals_list.ts';

/** Everybody who has asked for one item. */
export function ItemRequestsScreen({
  count: toldCount,
  ...item
}: PageArguments<'ItemRequestsScreen'>): ReactNode {
  // The told count goes into the hook instead of straight to the screen, so that the heading has a
  // single source.
  const requests = useItemRequests(item, toldCount);
  const { count } = requests;
  // At a count of 0 the heading is left out. Requests without an id are keyed by their place in
  // the list.
  return (
    <PageAppBar title={pair('All Requests', 'كل الطلبات')}>
      {count > 0 && <p className={classNames(text.inkRegular14, styles.count)}>{requestsText(count)}</p>}
      <EndlessList
        list={requests}
        keyOf={({ id }, index) => id ?? index}
        emptyMessage={pair('No results found', 'لا يوجد نتائج')}
      >
        {(rental) => (
          <div className={styles.card}>
            <RentalCard
              rental={rental}
              requestCount={rental.requestCount}
              price={toWholeAmount(rental.totalFees ?? 0, 1)}
              actionLabel={statusActionLabel(rental, 'requests')}
              onPressed={() => void pushPage('OrderDetailsScreen', { orderId: rental.id ?? '', rental })}
            />
          </div>
        )}
      </EndlessList>
    </PageAppBar>
  );
}

/**
 * The counted words carry both the number and its noun, so each sentence only adds what follows
 * them.
 */
function requestsText(count: number): string {
  const [english, arabic] = counted(count, 'Request');
  return pair(`${english} available for this item`, `${arabic} لهذا الغرض`);
}
