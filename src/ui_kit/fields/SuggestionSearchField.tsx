import SearchX from 'lucide-react/icons/search-x';
import { useEffect, useId, useRef, useState, type KeyboardEvent, type ReactNode } from 'react';

import { pair } from '#core/language.ts';

import { Spinner } from '../feedback/Spinner.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { SearchBox } from './SearchBox.tsx';
import { noSuggestions, SuggestionSearch, type SuggestionSource } from './suggestion_search.ts';
import styles from './SuggestionSearchField.module.css';

interface SuggestionSearchFieldProps {
  hint: string;
  value: string;
  onChange: (text: string) => void;
  source: SuggestionSource;
  /** Called with the chosen entry, or with the empty text when the member gave up a search without a match. */
  onPicked: (entry: string) => void;
}

/**
 * A search field that lists what fits under itself. Once it has offered something, it keeps no other text than a
 * chosen entry.
 */
export function SuggestionSearchField(props: SuggestionSearchFieldProps): ReactNode {
  const { hint, value, onChange, source, onPicked } = props;
  const fieldRef = useRef<HTMLDivElement>(null);
  const isPicked = useRef(false);
  const listId = useId();
  const [suggestions, setSuggestions] = useState(noSuggestions);
  const [search] = useState(() => new SuggestionSearch(setSuggestions));
  const [marked, setMarked] = useState(-1);
  const { entries, loading, hasMatches } = suggestions;
  useEffect(() => () => search.clear(), [search]);

  const type = (typed: string): void => {
    onChange(typed);
    setMarked(-1);
    search.type(typed, source);
  };

  const pick = (entry: string): void => {
    // The keyboard goes, and doesn't come back when a sheet above the page gives the focus back.
    isPicked.current = true;
    fieldRef.current?.focus({ preventScroll: true });
    isPicked.current = false;
    onChange(entry);
    search.clear();
    setMarked(-1);
    onPicked(entry);
  };

  const leave = (): void => {
    if (isPicked.current) return;
    if (loading || !hasMatches || (entries.length > 0 && !entries.includes(value))) onChange('');
    search.clear();
  };

  const pressKey = (event: KeyboardEvent): void => {
    const steps: Record<string, number> = { ArrowDown: 1, ArrowUp: -1 };
    const step = steps[event.key];
    const entry = entries[marked];
    if (step !== undefined && entries.length > 0) {
      event.preventDefault();
      setMarked((marked + step + entries.length) % entries.length);
    } else if (event.key === 'Enter' && entry !== undefined) {
      event.preventDefault();
      event.stopPropagation();
      pick(entry);
    }
  };

  const found = !loading && entries.length > 0;
  return (
    <div ref={fieldRef} className={styles.field} tabIndex={-1} onKeyDownCapture={pressKey} onBlur={leave}>
      <SearchBox
        hint={hint}
        value={value}
        onChange={type}
        suggestions={{ listId, isOpen: found, marked: marked < 0 ? undefined : `${listId}-${marked}` }}
      />
      {/* A touch on the list must not take the focus from the field, which would empty it. */}
      {/* oxlint-disable-next-line jsx-a11y/no-static-element-interactions */}
      <div className={styles.overlay} onMouseDown={(event) => event.preventDefault()}>
        {loading && (
          <div className={styles.waiting}>
            <Spinner />
          </div>
        )}
        {found && (
          <div id={listId} className={styles.list} role="listbox" aria-label={hint}>
            {entries.map((entry, index) => (
              // The arrow keys and Enter of the field choose as well.
              // oxlint-disable-next-line jsx-a11y/click-events-have-key-events
              <div
                key={index}
                id={`${listId}-${index}`}
                className={classNames(text.inkRegular14, styles.entry)}
                role="option"
                tabIndex={-1}
                aria-selected={index === marked}
                onClick={() => pick(entry)}
              >
                <span className={classNames(text.twoLines, styles.name)}>{entry}</span>
              </div>
            ))}
          </div>
        )}
        {!loading && !hasMatches && value !== '' && (
          <button
            type="button"
            className={classNames(text.inkRegular14, styles.entry)}
            onClick={() => pick('')}
          >
            <SearchX size="20rem" aria-hidden />
            {pair('No matching items.', 'لا توجد نتائج مطابقة.')}
          </button>
        )}
      </div>
    </div>
  );
}
