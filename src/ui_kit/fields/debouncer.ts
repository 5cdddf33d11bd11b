import { useEffect, useState } from 'react';

import { deviceAnswers } from '#platform/device_answers.ts';

const pauseMilliseconds = 1000;

/** Letters from which on a search begins by itself, once the member has stopped typing. */
export const shortestKeyword = 3;

/** Runs an action once the member has stopped typing for a second; of several, only the last one. */
export class Debouncer {
  #timer: ReturnType<typeof setTimeout> | undefined;

  run(action: () => void): void {
    this.cancel();
    this.#timer = setTimeout(action, deviceAnswers.typingPauseMilliseconds ?? pauseMilliseconds);
  }

  cancel(): void {
    clearTimeout(this.#timer);
  }
}

interface SearchWhileTyping {
  /** To be told of each letter. */
  type(typed: string): void;
  /** For the keyboard's search key, also for two letters: "TV". */
  searchNow(typed: string): void;
  /** What was typed is no longer wanted. */
  cancel(): void;
}

/** Searches once the member has stopped typing; not when the view has gone by then. */
export function useSearchWhileTyping(search: (keyword: string) => void): SearchWhileTyping {
  const [debouncer] = useState(() => new Debouncer());
  useEffect(() => () => debouncer.cancel(), [debouncer]);
  return {
    type(typed) {
      debouncer.cancel();
      if (typed.length >= shortestKeyword) debouncer.run(() => search(typed));
    },
    searchNow(typed) {
      debouncer.cancel();
      search(typed);
    },
    cancel: () => debouncer.cancel(),
  };
}
