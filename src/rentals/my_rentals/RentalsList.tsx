/*
 * Shows the rentals of one side, present or past, in one of three forms: a loader, an invitation
 * for members who have nothing yet, or the list with its status chips. useRentals supplies the
 * items, the loading condition and the chosen status, along with the functions to reload, filter
 * and load more. A tap on a card leads to the order, or to the list of requests when an item has
 * several. The two invitation cards are also used on their own for guests.
 */
import type { ReactNode } from 'react';

import type { RentalListItem } from '#backend/models/rentals.ts';
import { toWholeAmount } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { mainTabsController, tabIndex } from '#home/main_tabs_controller.ts';
import { startNewListing } from '#items/new_listing.ts';
import { pastRentalsFlag } from '#orders/shown_rentals.ts';
import { EmptyStateCard } from '#ui_kit/feedback/EmptyStateCard.tsx';
import { Loader } from '#ui_kit/feedback/LoadingView.tsx';
import { ListFooter } from '#ui_kit/lists/ListFooter.tsx';
import { LongList } from '#ui_kit/lists/LongList.tsx';
import { PullToRefresh } from '#ui_kit/lists/PullToRefresh.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { statusActionLabel } from '../cards/rental_texts.ts';
import { RentalCard } from '../cards/RentalCard.tsx';
import { type RentalsSide, useRentals } from './rentals_list.ts';
import styles from './RentalsList.module.css';
import { StatusChips } from './StatusChips.tsx';

/** What the member rents or lends, now or in the past. */
export function RentalsList({ isRenting, isPast }: RentalsSide): ReactNode {
  const rentals = useRentals({ isRenting, isPast });
  const { items, condition, status, hasPastRentals, loadMore } = rentals;

  // The loader takes the whole place only while no status is chosen. After a chip is pressed, the
  // chips stay and the loader appears below them.
  if (condition === 'loading' && !status) {
    return (
      <div className={styles.loading} data-late>
        <Loader />
      </div>
    );
  }
  // An empty list alone isn't enough for the invitation. With a status chosen the chips must stay,
  // so that another can be picked, and for past rentals the plain message of the footer is used. A
  // condition other than "still" doesn't get here either, so the invitation doesn't appear before
  // loading has come to rest.
  if (condition === 'still' && items.length === 0 && !status && !isPast) {
    return (
      <div className={styles.none}>
        <PullToRefresh onRefresh={rentals.reload} />
        <NoRentals isRenting={isRenting} onPastRentals={hasPastRentals ? showPastRentals : undefined} />
      </div>
    );
  }
  // "Show More" is there only when loading has come to rest and there is more to load. The link to
  // past rentals is left out on the past list itself.
  return (
    <>
      <PullToRefresh onRefresh={rentals.reload} />
      <StatusChips isPast={isPast} chosen={status} onChoose={rentals.chooseStatus} />
      <LongList items={items} keyOf={({ id }, index) => id ?? index}>
        {(rental) => {
          // The count of requests matters to lenders alone. For a renter it is null, which also
          // makes a tap lead straight to the order.
          const requestCount = isRenting ? null : rental.requestCount;
          return (
            <div className={styles.card}>
              <RentalCard
                rental={rental}
                requestCount={requestCount}
                price={toWholeAmount(rental.totalFees ?? 0, 1)}
                actionLabel={statusActionLabel(rental, isRenting ? 'renting' : 'lending')}
                onPressed={() => openRentalFromList(rental, requestCount)}
              />
            </div>
          );
        }}
      </LongList>
      {condition === 'loading' ? (
        <div className={styles.loading} data-late>
          <Loader />
        </div>
      ) : (
        <ListFooter list={rentals} emptyMessage={pair('No results found', 'لا يوجد نتائج')} />
      )}
      <div className={styles.links}>
        {condition === 'still' && loadMore && (
          <LinkButton label={pair('Show More', 'أظهر المزيد')} onPressed={loadMore} />
        )}
        {!isPast && hasPastRentals && (
          <LinkButton
            label={
              isRenting
                ? pair('Past Rentals', 'الإيجارات القديمة >')
                : pair('Show Past Rentals', 'عرض الايجارات السابقة >')
            }
            onPressed={showPastRentals}
          />
        )}
      </div>
    </>
  );
}

function LinkButton({ label, onPressed }: { label: string; onPressed: () => void }): ReactNode {
  return (
    <button type="button" className={text.brandBold14} onClick={onPressed} data-easy-tap>
      {label}
    </button>
  );
}

/** Several requests for one item have a page of their own. */
function openRentalFromList(rental: RentalListItem, requestCount: number | null): void {
  // With a count of 3 the page of requests opens, for the product and status of this entry. With
  // 1, 0 or null the order itself opens, and the entry goes along with it.
  const { id, productId, orderStatus } = rental;
  if (requestCount !== null && requestCount > 1) {
    void pushPage('ItemRequestsScreen', { productId, orderStatus, count: requestCount });
  } else {
    void pushPage('OrderDetailsScreen', { orderId: id ?? '', rental });
  }
}

/**
 * Only the flag changes here. MyRentalsScreen observes it and puts a new list in place of this
 * one.
 */
function showPastRentals(): void {
  pastRentalsFlag.publish(true);
}

/**
 * Without past rentals the callback is undefined, though the property itself has to be given.
 */
interface NoRentalsProps {
  isRenting: boolean;
  onPastRentals: (() => void) | undefined;
}

/**
 * The renter is sent to the categories to find something, the lender to a new listing.
 */
function NoRentals({ isRenting, onPastRentals }: NoRentalsProps): ReactNode {
  return isRenting ? (
    <RentSomething onPressed={openCategories} onPastRentals={onPastRentals} />
  ) : (
    <LendSomething onPressed={startNewListing} onPastRentals={onPastRentals} aboutLending />
  );
}

/**
 * Guests are given only onPressed, which is why the other two may be left out.
 */
interface InvitationProps {
  onPressed: () => void;
  onPastRentals?: (() => void) | undefined;
  aboutLending?: boolean;
}

/**
 * The props are spread first, so the texts and the picture set here win over anything of the same
 * name from the caller.
 */
export function RentSomething(props: InvitationProps): ReactNode {
  return (
    <EmptyStateCard
      {...props}
      title={pair(
        'Rent almost anything & find all what you need in one place.',
        'تطبيق واحد لجميع احتياجاتك. استأجر  كل ما تحتاجه من زمبال.',
      )}
      buttonLabel={pair('Rent Now!', 'استأجر الحين')}
      heading={pair('Did you know?', 'هل تعلم؟')}
      picture="images/tips_img_1"
    />
  );
}

export function LendSomething(props: InvitationProps): ReactNode {
  return (
    <EmptyStateCard
      {...props}
      title={pair(
        "You don't have any rent requests yet. Turn Zumbal app into your own small business.",
        'ليس لديك أي طلبات إيجار حتى الآن.\nاستفد من تطبيق زمبال وحوله إلى مشروعك الجديد',
      )}
      buttonLabel={pair('Post Item', 'أضف غرضي')}
      heading={pair('Make extra cash', 'أجّر واكسب المال.')}
      picture="images/tips_img_2"
    />
  );
}

/**
 * Selects another of the main tabs instead of pushing a page on top of this one.
 */
function openCategories(): void {
  void mainTabsController.add({ type: 'MainTabSelected', index: tabIndex.categories });
}
