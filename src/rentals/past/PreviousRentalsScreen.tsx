/*
 * Lists the member's past rentals as cards, each of which opens the details page of its rental.
 * One loading feeds the loaded view, and its load is also registered for changes to what the
 * rentals endpoint shows. An answer without rentals gives a message in place of the cards.
 */
import type { ReactNode } from 'react';

import { callBackend } from '#backend/client.ts';
import { endpoints } from '#backend/endpoints.ts';
import { present } from '#backend/models/record.ts';
import type { RentalListItem } from '#backend/models/rentals.ts';
import { useChanges } from '#backend/use_changes.ts';
import { pair } from '#core/language.ts';
import { type Outcome, useLoading } from '#core/loading.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { EmptyView } from '#ui_kit/feedback/EmptyView.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';

import { viewDetailsLabel } from '../cards/rental_texts.ts';
import { RentalCard } from '../cards/RentalCard.tsx';
import styles from './PreviousRentalsScreen.module.css';

/** What the member has rented before. */
export function PreviousRentalsScreen(): ReactNode {
  const previous = useLoading(fetchPreviousRentals);
  useChanges(endpoints.getRentals.shows, previous.load);
  return (
    <PageAppBar title={pair('Previous Rentals', 'الايجارات القديمة')}>
      <LoadedView loading={previous}>
        {(rentals) =>
          rentals.length === 0 ? (
            <EmptyView message={pair('You have no rentals', 'ليس لديك إيجارات')} />
          ) : (
            <div className={styles.cards}>
              {rentals.map((rental) => (
                <RentalCard
                  key={rental.id}
                  rental={rental}
                  price={Math.round(rental.totalFees ?? 0)}
                  actionLabel={viewDetailsLabel()}
                  onPressed={() =>
                    void pushPage('PastRentalDetailsScreen', { orderId: rental.id ?? '', rental })
                  }
                />
              ))}
            </div>
          )
        }
      </LoadedView>
    </PageAppBar>
  );
}

async function fetchPreviousRentals(): Promise<Outcome<RentalListItem[]>> {
  // Both flags are needed for this list: one asks for what the member rents, the other for what is
  // past. The query names page 0 and no other.
  const query = { rentingFlag: true, pageNumber: 0, pastRentalsFlag: true };
  const answer = await callBackend('getRentals', { body: query });
  // An answer of another kind goes on unchanged, so that the loading learns of the failure. An
  // empty list here would read as having no rentals.
  if (answer.kind !== 'done') return answer;
  return { kind: 'done', data: present(answer.data?.rentals) };
}
