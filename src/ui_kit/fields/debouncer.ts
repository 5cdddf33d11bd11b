import { useEffect, useState } from 'react';

const pauseMilliseconds = 1000;

/** Letters from which on a search begins by itself, once the member has stopped typing. */
export const shortestKeyword = 3;

/** Runs an action once the member has stopped typing for a second; of several, only the last one. */
export class Debouncer {
  #timer: ReturnType<typeof setTimeout> | undefined;

  run(action: () => void): void {
    this.cancel();
    this.#timer = setTimeout(action, pauseMilliseconds);
  }

  cancel(): void {
    clearTimeout(this.#timer);
  }
}

/** One for a view: it ends with the view. */
export function useDebouncer(): Debouncer {
  const [debouncer] = useState(() => new Debouncer());
  useEffect(() => () => debouncer.cancel(), [debouncer]);
  return debouncer;
}
