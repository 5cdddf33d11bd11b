/*
 * Keeps the text of the search field and turns it into calls of `onSearch`. Typing goes through
 * the debouncer, submitting goes past its delay, and both end in `search`, which drops a keyword
 * that was asked for last. Closing the field and going back share `endSearch`.
 */
import MapPinned from 'lucide-react/icons/map-pinned';
import SlidersHorizontal from 'lucide-react/icons/sliders-horizontal';
import { useRef, useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { useBackAction } from '#core/navigation/PageStack.tsx';
import { useSearchWhileTyping } from '#ui_kit/fields/debouncer.ts';

import { BarAction, SearchableBar } from '../SearchableBar.tsx';

interface ProductsBarProps {
  /** An empty keyword asks for the whole list again. */
  onSearch: (keyword: string) => void;
  onFilter: () => void;
  /** Absent while there is nothing to show on a map. */
  onMap: (() => void) | undefined;
}

/** The bar of a list of items. */
export function ProductsBar({ onSearch, onFilter, onMap }: ProductsBarProps): ReactNode {
  // Null while the search is closed; a string means that it is open.
  const [typed, setTyped] = useState<string | null>(null);
  const whileTyping = useSearchWhileTyping(search);
  const searchedFor = useRef('');

  useBackAction(() => {
    if (typed === null) return false;
    endSearch();
    return true;
  });

  function search(keyword: string): void {
    // A search still waiting from earlier typing would otherwise come after this one, and could
    // narrow the list again once the field is closed.
    whileTyping.cancel();
    // Submitting what the debouncer has already searched for doesn't load the list twice.
    if (keyword === searchedFor.current) return;
    searchedFor.current = keyword;
    onSearch(keyword);
  }

  function type(next: string): void {
    setTyped(next);
    whileTyping.type(next);
  }

  function endSearch(): void {
    setTyped(null);
    search('');
  }

  return (
    <SearchableBar
      typed={typed}
      onOpen={() => setTyped('')}
      onChange={type}
      onSubmit={() => whileTyping.searchNow(typed ?? '')}
      onClose={endSearch}
      actions={
        <>
          <BarAction label={pair('Map', 'الخريطة')} onPressed={onMap} Icon={MapPinned} />
          <BarAction label={pair('Filter', 'فلتر')} onPressed={onFilter} Icon={SlidersHorizontal} />
        </>
      }
    />
  );
}
