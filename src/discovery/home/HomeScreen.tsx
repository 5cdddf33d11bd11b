/*
 * Puts the home page together from the feed, or offers a retry when the feed is missing. The feed
 * becomes a flat list of keyed parts, and a counter lets this list grow until all are drawn. The
 * entries for past rentals and for the to-do list depend on the session and on observables of
 * their own, so they can come and go while the feed stays the same.
 */
import History from 'lucide-react/icons/history';
import ListChecks from 'lucide-react/icons/list-checks';
import { memo, startTransition, useEffect, useState, type ReactNode } from 'react';

import { endpoints } from '#backend/endpoints.ts';
import { unexpectedError } from '#backend/failure.ts';
import type { HomeFeed } from '#backend/models/lists.ts';
import { present } from '#backend/models/record.ts';
import { useChanges } from '#backend/use_changes.ts';
import { useControllerState } from '#core/controller.ts';
import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { useObservable } from '#core/observable.ts';
import { isSignedIn } from '#core/session.ts';
import { feedRefusal, homeController, homeFeed, homeToDoList } from '#home/home_controller.ts';
import { openPastRentals } from '#home/open_tab.ts';
import { useTabTop } from '#home/tab_top.ts';
import { todoListController } from '#home/todo_list_controller.ts';
import { showTodoListSheet } from '#home/TodoListSheet.tsx';
import { useUpToDate } from '#home/up_to_date.ts';
import { FailureView } from '#ui_kit/feedback/FailureView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';

import { BannerOffersView } from './BannerOffersView.tsx';
import { CategoriesStrip } from './CategoriesStrip.tsx';
import { HomeActionTile } from './HomeActionTile.tsx';
import { HomeGreeting } from './HomeGreeting.tsx';
import styles from './HomeScreen.module.css';
import { HomeSectionView, PlainSectionView } from './HomeSectionView.tsx';
import { OffersView } from './OffersView.tsx';
import { ReviewsView } from './ReviewsView.tsx';
import { SearchPromptBar } from './SearchPromptBar.tsx';

/** The first tab: a greeting, and under it what there is to rent. The tabs around it load the feed. */
export function HomeScreen(): ReactNode {
  const feed = useObservable(homeFeed);
  useUpToDate('feed');
  useUpToDate('member');
  return (
    <>
      <div ref={useTabTop()} className={styles.page}>
        <div className={styles.top}>
          <HomeGreeting />
          {feed && <SearchPromptBar />}
        </div>
        {feed ? <HomeFeedView feed={feed} /> : <MissingFeed />}
      </div>
      <div className={styles.statusBar} />
    </>
  );
}

/**
 * With five category sections, three stand before the popular items and two after them.
 */
const mostBeforePopular = 3;

/**
 * Memo keeps the whole feed from being drawn again when only the page around it renders. A new
 * feed object draws it anew, but the count of parts already reached is kept.
 */
const HomeFeedView = memo(function HomeFeedView({ feed }: { feed: HomeFeed }): ReactNode {
  const categorySections = present(feed.categories).map((section, index) => (
    <PlainSectionView key={section.id ?? index} section={section} />
  ));

  // The order here is the order on the page and also the order of drawing. Parts that turn out
  // empty still take a place in the count. The keys tie each part to its state when the number of
  // category sections changes.
  const parts = [
    <BannerOffersView key="banners" offers={feed.bannerOffers} />,
    <TodoEntry key="todo" />,
    <RentAgain key="again" />,
    <HomeSectionView key="recommended" section={feed.recommended} />,
    <HomeSectionView key="featured" section={feed.featured} />,
    <ReviewsView key="reviews" reviews={feed.homeReviews} />,
    <OffersView key="offers" offers={feed.seasonalOffers} />,
    <HomeSectionView key="newly" section={feed.newly} />,
    <CategoriesStrip key="categories" categories={feed.categoriesList} />,
    ...categorySections.slice(0, mostBeforePopular),
    <HomeSectionView key="popular" section={feed.popular} />,
    ...categorySections.slice(mostBeforePopular),
  ];
  return <div className={styles.sheet}>{parts.slice(0, useGrowingCount(parts.length))}</div>;
});

/**
 * These are the banners, the to-do entry and the way to past rentals.
 */
const partsOfFirstScreen = 3;

/** What lies below the first screen is drawn after it, part by part: nobody waits for what they don't see yet. */
function useGrowingCount(end: number): number {
  const [count, setCount] = useState(partsOfFirstScreen);
  // Each step draws one more part and so starts the next. Ten fixed parts and five category
  // sections make 15, reached from 3 in twelve steps. If the list gets longer later, counting goes
  // on. If it gets shorter, slice simply ends earlier.
  useEffect(() => {
    // As a transition the update isn't urgent, so taps and scrolling can go before it.
    if (count < end) startTransition(() => setCount(count + 1));
  }, [count, end]);
  return count;
}

/** The way to what the member has rented before. */
function RentAgain(): ReactNode {
  const member = useObservable(currentMember);
  // The session is asked as well as the member, and an unknown member counts as one without
  // completed orders.
  if (!isSignedIn() || !member?.hasCompletedOrders) return null;
  return (
    <HomeActionTile
      icon={<History size="22rem" strokeWidth={2.2} aria-hidden />}
      label={pair('Rent again', 'استأجره مرة أخرى')}
      onTap={openPastRentals}
    />
  );
}

function TodoEntry(): ReactNode {
  const list = useObservable(homeToDoList);
  // What has been done meanwhile isn't asked for any longer.
  const renew = (): unknown => isSignedIn() && todoListController.add({ type: 'TodoListRequested' });
  useChanges(endpoints.getTodoList.shows, renew);
  const isThere = isSignedIn() && Boolean(list?.length);
  // Keeps the answer of the first render only. A list that arrives afterwards makes the tile count
  // as late, and it stays so while this component is mounted. That is why the component itself is
  // among the parts even when it draws nothing.
  const [cameWithFeed] = useState(isThere);
  if (!isThere) return null;
  return (
    <HomeActionTile
      comesLate={!cameWithFeed}
      icon={<ListChecks size="22rem" strokeWidth={2.2} aria-hidden />}
      label={pair('Here’s what u have to do', 'قائمة مهامي')}
      onTap={() => void showTodoListSheet()}
    />
  );
}

/**
 * Tells apart a home load that failed, which brings its own failure, and one that ended without a
 * feed. For the latter the refusal kept for the feed is used, or else a general message.
 */
function MissingFeed(): ReactNode {
  const home = useControllerState(homeController);
  const refusal = useObservable(feedRefusal);
  // After a sign-out there is nothing to miss.
  if (home.type !== 'HomeLoaded' && home.type !== 'HomeFailed') return null;
  // "Loaded": the back end had all but the feed.
  const missing = refusal ?? ({ kind: 'refused', message: unexpectedError() } as const);
  return (
    <div className={classNames(styles.sheet, styles.missing)}>
      <FailureView
        failure={home.type === 'HomeFailed' ? home.failure : missing}
        onRetry={() => void homeController.add({ type: 'HomeRequested', showLoading: true })}
      />
    </div>
  );
}
