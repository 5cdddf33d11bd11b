/*
 * Shows a search field and, below it, either proposals from the home feed or the results for a
 * word. useSearchText decides between the two: it holds the typed text and gives a keyword once a
 * search is due, and that keyword goes to useLoading, which asks the back end through find. A
 * tapped trending search takes the same path through pickSuggestion. The field's ref is shared:
 * the hook takes the focus away when a search begins, while this screen gives it on opening and
 * again after clearing.
 */
import { useEffect, useRef, type ReactNode } from 'react';

import { useChanges } from '#backend/use_changes.ts';
import { pair } from '#core/language.ts';
import { useLoading } from '#core/loading.ts';
import { useObservable } from '#core/observable.ts';
import { homeFeed } from '#home/home_controller.ts';
import { useUpToDate } from '#home/up_to_date.ts';
import { BackButton } from '#ui_kit/buttons/IconButton.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { AppFormField } from '#ui_kit/fields/AppFormField.tsx';
import { fadeWhenCut } from '#ui_kit/frames/scrolled_away.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { ScreenReaderNews } from '#ui_kit/texts/ScreenReaderText.tsx';

import { find } from './find.ts';
import styles from './GlobalSearchScreen.module.css';
import { useSearchText } from './search_text.ts';
import { ProposedItems, SearchProposals } from './SearchProposals.tsx';
import { describeFound, SearchResults } from './SearchResults.tsx';

/** Finds items and members by a word. Before there is one, it proposes what others look for. */
export function GlobalSearchScreen(): ReactNode {
  const pageRef = useRef<HTMLDivElement>(null);
  const fieldRef = useRef<HTMLInputElement>(null);
  // A long enough text makes isSearching true while keyword is still null, so the proposals give
  // way before the search itself has begun.
  const { typed, keyword, isSearching, type, submit, pickSuggestion } = useSearchText(fieldRef);
  const feed = useObservable(homeFeed);
  useUpToDate('viewedItems');
  const found = useLoading(
    () => find({ keyword: keyword ?? '', includeMembers: true, includeProducts: true, pageNumber: 0 }),
    keyword,
  );
  // A changed item or rating loads the same search again, so that the rows don't keep old values.
  useChanges(['items', 'ratings'], found.load);

  useEffect(() => fieldRef.current?.focus({ preventScroll: true }), []);

  useEffect(() => {
    const scroller = pageRef.current;
    // Taken by position: the status bar has to stay the page's first child and the header its
    // second.
    const [statusBar, header] = scroller?.children ?? [];
    if (!scroller || !statusBar || !header) return;
    // Handed to React as the effect's cleanup.
    return fadeWhenCut(header.children, { scroller, barHeight: statusBar.clientHeight });
  }, []);

  function clear(): void {
    // The keyboard would go on with a word that is still open.
    fieldRef.current?.blur();
    // This also sets the keyword to null, which brings the proposals back.
    type('');
    fieldRef.current?.focus();
  }

  // The results are keyed by the keyword, so a tab chosen for one word isn't carried over to the
  // next.
  return (
    <div ref={pageRef} className={styles.page}>
      <div className={styles.statusBar} />
      <header className={styles.header}>
        <BackButton />
        <h1 className={classNames(text.inkRegular22, text.headline, styles.title)}>
          {pair('What are you looking for?', 'عن ماذا تبحث؟')}
        </h1>
      </header>
      <div className={styles.field}>
        <AppFormField
          ref={fieldRef}
          label=""
          hint={`${pair('Search', 'البحث')}...`}
          value={typed}
          onChange={type}
          capitalize="sentences"
          action="search"
          onAction={submit}
          end={typed && <ClearButton onTap={clear} />}
        />
      </div>
      <ScreenReaderNews>
        {isSearching && found.value !== undefined ? describeFound(found.value) : ''}
      </ScreenReaderNews>
      {isSearching ? (
        <LoadedView loading={found}>
          {(result) => (
            <SearchResults
              key={keyword}
              keyword={keyword ?? ''}
              result={result}
              proposals={<ProposedItems feed={feed} />}
            />
          )}
        </LoadedView>
      ) : (
        <SearchProposals feed={feed} onPick={pickSuggestion} />
      )}
    </div>
  );
}

/** Empties the field, which keeps the keyboard. */
function ClearButton({ onTap }: { onTap: () => void }): ReactNode {
  // Pressing a button would take the focus from the field. Preventing the default of the mouse
  // press stops that, and the click still arrives.
  return (
    <button
      type="button"
      className={classNames(text.brandBold13, styles.clear)}
      onMouseDown={(event) => event.preventDefault()}
      onClick={onTap}
      data-easy-tap
    >
      {pair('Clear', 'مسح')}
    </button>
  );
}
