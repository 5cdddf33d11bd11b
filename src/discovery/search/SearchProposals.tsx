/*
 * Draws what the search screen offers from the home feed: trending searches as buttons, then the
 * popular and the recently viewed items. The item sections are a component of their own, because
 * the screen also shows them under a search without results, where the trending words are left
 * out.
 */
import type { ReactNode } from 'react';

import type { HomeFeed } from '#backend/models/lists.ts';
import { pair } from '#core/language.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { PlainSectionView } from '../home/HomeSectionView.tsx';
import styles from './SearchProposals.module.css';

interface SearchProposalsProps {
  /**
   * Without a feed there are no trending words, and both item sections get null.
   */
  feed: HomeFeed | null | undefined;
  onPick: (trendingSearch: string) => void;
}

/** What others look for, and what the member may have come for. */
export function SearchProposals({ feed, onPick }: SearchProposalsProps): ReactNode {
  // An empty list hides the heading too. The words are also the React keys, so they have to differ
  // from each other.
  const trending = feed?.trendingSearches ?? [];
  return (
    <div className={styles.proposals}>
      {trending.length > 0 && (
        <section className={styles.trending}>
          <h2 className={classNames(text.inkBold17, styles.heading)}>
            {pair('Trending Searches', 'البحث الشائع')}
          </h2>
          {trending.map((each) => (
            <button
              key={each}
              type="button"
              className={classNames(text.brandBold12, styles.chip)}
              onClick={() => onPick(each)}
              data-easy-tap
            >
              {each}
            </button>
          ))}
        </section>
      )}
      <ProposedItems feed={feed} />
    </div>
  );
}

/** The parts of the home feed that go with a search. */
export function ProposedItems({ feed }: Pick<SearchProposalsProps, 'feed'>): ReactNode {
  return (
    <>
      <PlainSectionView section={feed?.popular ?? null} />
      <PlainSectionView section={feed?.recentlyViewed ?? null} />
    </>
  );
}
