import { Debouncer, shortestKeyword } from './debouncer.ts';

export interface Suggestion {
  readonly name: string;
}

/** Where the entries come from, for instance a service that knows places. It decides what fits. */
export type SuggestionSource<Entry extends Suggestion> = (typed: string) => Promise<readonly Entry[]>;

export interface Suggestions<Entry extends Suggestion> {
  readonly entries: readonly Entry[];
  readonly loading: boolean;
  /** False: nothing fits what was typed. */
  readonly hasMatches: boolean;
}

export const noSuggestions: Suggestions<never> = { entries: [], loading: false, hasMatches: true };

/** Asks its source once the member pauses. */
export class SuggestionSearch<Entry extends Suggestion> {
  readonly #show: (suggestions: Suggestions<Entry>) => void;
  readonly #debouncer = new Debouncer();
  #newestRequest = 0;

  constructor(show: (suggestions: Suggestions<Entry>) => void) {
    this.#show = show;
  }

  type(typed: string, source: SuggestionSource<Entry>): void {
    this.#debouncer.run(() => void this.#fetch(typed, source));
  }

  /** Forgets what was found and whatever is still under way. */
  clear(): void {
    this.#debouncer.cancel();
    this.#newestRequest += 1;
    this.#show(noSuggestions);
  }

  async #fetch(typed: string, source: SuggestionSource<Entry>): Promise<void> {
    this.clear();
    if (typed.trim().length < shortestKeyword) return;
    const request = this.#newestRequest;
    this.#show({ ...noSuggestions, loading: true });
    // A source that fails has nothing to offer; the member can type on.
    const entries = await source(typed).catch(() => null);
    if (request !== this.#newestRequest) return;
    this.#show({ entries: entries ?? [], loading: false, hasMatches: entries?.length !== 0 });
  }
}
