import { useState, type RefObject } from 'react';

import { trackApplicationSearched } from '#core/analytics_events.ts';
import { shortestKeyword, useSearchWhileTyping } from '#ui_kit/fields/debouncer.ts';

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
  const whileTyping = useSearchWhileTyping(search);

  function search(text: string, wasSuggested = false): void {
    whileTyping.cancel();
    fieldRef.current?.blur();
    trackApplicationSearched(text, wasSuggested);
    setTyped(text);
    setKeyword(text);
  }

  function type(text: string): void {
    setTyped(text);
    setKeyword(null);
    whileTyping.type(text);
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
