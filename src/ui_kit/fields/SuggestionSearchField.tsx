import SearchX from 'lucide-react/icons/search-x';
import { useEffect, useId, useRef, useState, type KeyboardEvent, type ReactNode } from 'react';

import { pair } from '#core/language.ts';

import { Spinner } from '../feedback/Spinner.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { ScreenReaderNews } from '../texts/ScreenReaderText.tsx';
import { isEnter } from './action_key.ts';
import { SearchBox } from './SearchBox.tsx';
import {
  noSuggestions,
  type Suggestion,
  SuggestionSearch,
  type Suggestions,
  type SuggestionSource,
} from './suggestion_search.ts';
import styles from './SuggestionSearchField.module.css';

interface SuggestionSearchFieldProps<Entry extends Suggestion> {
  hint: string;
  value: string;
  onChange: (text: string) => void;
  source: SuggestionSource<Entry>;
  onPicked: (entry: Entry) => void;
  /** The keyboard's search key: the member means the text as it is. */
  onSubmit: () => void;
}

/** A search field that lists what fits under itself. */
export function SuggestionSearchField<Entry extends Suggestion>(
  props: SuggestionSearchFieldProps<Entry>,
): ReactNode {
  const { hint, value, onChange, source, onPicked, onSubmit } = props;
  const fieldRef = useRef<HTMLDivElement>(null);
  const listId = useId();
  const [suggestions, setSuggestions] = useState<Suggestions<Entry>>(noSuggestions);
  const [search] = useState(() => new SuggestionSearch<Entry>(setSuggestions));
  const [marked, setMarked] = useState(-1);
  const { entries, loading, hasMatches } = suggestions;
  useEffect(() => () => search.clear(), [search]);

  const type = (typed: string): void => {
    onChange(typed);
    setMarked(-1);
    search.type(typed, source);
  };

  /** The keyboard goes, and doesn't come back when a sheet above the page gives the focus back. */
  const finish = (): void => {
    fieldRef.current?.focus({ preventScroll: true });
    search.clear();
    setMarked(-1);
  };

  const pick = (entry: Entry): void => {
    finish();
    onChange(entry.name);
    onPicked(entry);
  };

  const submit = (): void => {
    finish();
    if (value.trim() !== '') onSubmit();
  };

  const pressKey = (event: KeyboardEvent): void => {
    const steps: Record<string, number> = { ArrowDown: 1, ArrowUp: -1 };
    const step = steps[event.key];
    const entry = entries[marked];
    if (step !== undefined && entries.length > 0) {
      event.preventDefault();
      setMarked((marked + step + entries.length) % entries.length);
    } else if (isEnter(event) && entry !== undefined) {
      event.preventDefault();
      event.stopPropagation();
      pick(entry);
    }
  };

  const found = !loading && entries.length > 0;
  return (
    // It only hears of what happens inside.
    // oxlint-disable-next-line jsx-a11y/no-noninteractive-element-interactions
    <div
      ref={fieldRef}
      className={styles.field}
      role="group"
      // Whoever has picked a place hears which one it is.
      aria-label={value || hint}
      tabIndex={-1}
      onKeyDownCapture={pressKey}
      // A screen reader takes the focus along to what is proposed.
      onBlur={({ currentTarget, relatedTarget }) => {
        if (!currentTarget.contains(relatedTarget)) search.clear();
      }}
    >
      <SearchBox
        hint={hint}
        value={value}
        onChange={type}
        onSubmit={submit}
        suggestions={{ listId, isOpen: found, marked: marked < 0 ? undefined : `${listId}-${marked}` }}
      />
      <ScreenReaderNews>
        {found ? pair(`Suggestions: ${entries.length}`, `الاقتراحات: ${entries.length}`) : ''}
      </ScreenReaderNews>
      {/* A touch on the list must not take the focus from the field, which would close it. */}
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
                <span className={classNames(text.twoLines, styles.name)}>{entry.name}</span>
              </div>
            ))}
          </div>
        )}
        {!hasMatches && (
          <p className={classNames(text.inkRegular14, styles.entry)} role="status">
            <SearchX size="20rem" aria-hidden />
            {pair('No matching items.', 'لا توجد نتائج مطابقة.')}
          </p>
        )}
      </div>
    </div>
  );
}
