import { useState, type RefObject } from 'react';

import { trackApplicationSearched } from '#core/analytics_events.ts';
import { shortestKeyword, useDebouncer } from '#ui_kit/fields/debouncer.ts';

interface SearchText {
  typed: string;
  /** What to search for now; none while the member types. */
  keyword: string | null;
  /** The member looks for something, so that the proposals make room. */
  isSearching: boolean;
  type: (text: string) => void;
  submit: () => void;
  pickSuggestion: (text: string) => void;
}

/** The text of the search field, and when it is searched for: once the member has stopped typing for a second. */
export function useSearchText(fieldRef: RefObject<HTMLInputElement | null>): SearchText {
  const [typed, setTyped] = useState('');
  const [keyword, setKeyword] = useState<string | null>(null);
  const debouncer = useDebouncer();

  function search(text: string, wasSuggested = false): void {
    debouncer.cancel();
    fieldRef.current?.blur();
    trackApplicationSearched(text, wasSuggested);
    setTyped(text);
    setKeyword(text);
  }

  function type(text: string): void {
    debouncer.cancel();
    setTyped(text);
    setKeyword(null);
    if (text.length >= shortestKeyword) debouncer.run(() => search(text));
  }

  return {
    typed,
    keyword,
    isSearching: keyword !== null || typed.length >= shortestKeyword,
    type,
    submit: () => typed !== '' && keyword === null && search(typed),
    pickSuggestion: (text) => search(text, true),
  };
}
