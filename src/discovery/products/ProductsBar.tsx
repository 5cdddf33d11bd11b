import Search from 'lucide-react/icons/search';
import X from 'lucide-react/icons/x';
import { useEffect, useRef, useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { useBackAction } from '#core/navigation/PageStack.tsx';
import { Debouncer } from '#ui_kit/debouncer.ts';
import { BackButton, IconButton } from '#ui_kit/IconButton.tsx';
import { SearchBox } from '#ui_kit/SearchBox.tsx';

import styles from './ProductsBar.module.css';

const shortestKeyword = 3;

interface ProductsBarProps {
  /** An empty keyword asks for the whole list again. */
  onSearch: (keyword: string) => void;
}

/** The bar of a list of items. The search field takes the place of the actions while it is open. */
export function ProductsBar({ onSearch }: ProductsBarProps): ReactNode {
  const [typed, setTyped] = useState<string | null>(null);
  const [debouncer] = useState(() => new Debouncer());
  const searchedFor = useRef('');
  const fieldRef = useRef<HTMLInputElement>(null);
  const isSearching = typed !== null;

  useEffect(() => () => debouncer.cancel(), [debouncer]);
  useEffect(() => {
    if (isSearching) fieldRef.current?.focus();
  }, [isSearching]);
  useBackAction(() => {
    if (isSearching) endSearch();
    return isSearching;
  });

  function search(keyword: string): void {
    debouncer.cancel();
    if (keyword === searchedFor.current) return;
    searchedFor.current = keyword;
    onSearch(keyword);
  }

  function type(next: string): void {
    setTyped(next);
    debouncer.cancel();
    if (next.length >= shortestKeyword) debouncer.run(() => search(next));
  }

  function endSearch(): void {
    setTyped(null);
    search('');
  }

  return (
    <header className={styles.bar}>
      <BackButton className={styles.back} />
      {isSearching ? (
        <>
          <SearchBox
            ref={fieldRef}
            className={styles.field}
            hint={pair('Search', 'البحث')}
            value={typed}
            onChange={type}
            onSubmit={() => typed.length >= shortestKeyword && search(typed)}
          />
          <IconButton label={pair('Close', 'إغلاق')} className={styles.action} onPressed={endSearch}>
            <X size="15rem" strokeWidth={2.4} aria-hidden />
          </IconButton>
        </>
      ) : (
        <IconButton label={pair('Search', 'البحث')} className={styles.action} onPressed={() => setTyped('')}>
          <Search size="15rem" strokeWidth={2.4} aria-hidden />
        </IconButton>
      )}
    </header>
  );
}
