import Search from 'lucide-react/icons/search';
import type { ReactNode, Ref } from 'react';

import { currentTextDirection } from '#core/language.ts';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { pressActionKey } from './action_key.ts';
import styles from './SearchBox.module.css';

interface SearchBoxProps {
  hint: string;
  value: string;
  onChange: (text: string) => void;
  /** The keyboard's search key; it only puts the keyboard away when absent. */
  onSubmit?: () => void;
  /** For a field that lists suggestions: the list, whether it is open, and the entry marked with the arrow keys. */
  suggestions?: { listId: string; isOpen: boolean; marked: string | undefined };
  /** In place of the magnifying glass. */
  end?: ReactNode;
  className?: string;
  ref?: Ref<HTMLInputElement>;
}

/** The round white search field, as wide as its place. */
export function SearchBox(props: SearchBoxProps): ReactNode {
  const { hint, value, onChange, onSubmit, suggestions, end, className, ref } = props;
  return (
    <search className={classNames(styles.box, className)}>
      <input
        ref={ref}
        className={classNames(text.inkRegular14, styles.input)}
        dir={currentTextDirection()}
        type="text"
        role={suggestions ? 'combobox' : 'searchbox'}
        aria-autocomplete={suggestions && 'list'}
        aria-expanded={suggestions?.isOpen}
        aria-controls={suggestions?.listId}
        aria-activedescendant={suggestions?.marked}
        inputMode="search"
        enterKeyHint="search"
        autoCapitalize="sentences"
        autoComplete="off"
        // Names of places and things aren't mistakes.
        autoCorrect="off"
        spellCheck={false}
        value={value}
        placeholder={hint}
        aria-label={hint}
        onChange={(event) => onChange(event.currentTarget.value)}
        onKeyDown={(event) => pressActionKey(event, 'search', onSubmit)}
      />
      {end ? (
        <span className={styles.end}>{end}</span>
      ) : (
        <Search className={styles.glass} size="20rem" strokeWidth={2.4} aria-hidden />
      )}
    </search>
  );
}
