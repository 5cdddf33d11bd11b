import { Debouncer, shortestKeyword } from './debouncer.ts';

/** Where the entries come from, for instance a service that knows places. */
export type SuggestionSource = (typed: string) => Promise<readonly string[]>;

export interface Suggestions {
  readonly entries: readonly string[];
  readonly loading: boolean;
  /** False: nothing fits what was typed. */
  readonly hasMatches: boolean;
}

export const noSuggestions: Suggestions = { entries: [], loading: false, hasMatches: true };

/** Asks its source once the member pauses, and keeps of the answer what contains the typed text. */
export class SuggestionSearch {
  readonly #show: (suggestions: Suggestions) => void;
  readonly #debouncer = new Debouncer();
  #typed = '';
  #newestRequest = 0;

  constructor(show: (suggestions: Suggestions) => void) {
    this.#show = show;
  }

  type(typed: string, source: SuggestionSource): void {
    this.#typed = typed;
    this.#debouncer.run(() => void this.#fetch(source));
  }

  /** Forgets what was found and whatever is still under way. */
  clear(): void {
    this.#debouncer.cancel();
    this.#newestRequest += 1;
    this.#show(noSuggestions);
  }

  async #fetch(source: SuggestionSource): Promise<void> {
    this.clear();
    if (this.#typed.length < shortestKeyword) return;
    const request = this.#newestRequest;
    this.#show({ ...noSuggestions, loading: true });
    // A source that fails has nothing to offer; the member can type on.
    const answer = await source(this.#typed).catch(() => null);
    if (request !== this.#newestRequest) return;
    const wanted = this.#typed.toLowerCase();
    const entries = answer?.filter((entry) => entry.toLowerCase().includes(wanted)) ?? [];
    this.#show({
      entries,
      loading: false,
      hasMatches: answer === null || entries.length > 0 || wanted === '',
    });
  }
}
