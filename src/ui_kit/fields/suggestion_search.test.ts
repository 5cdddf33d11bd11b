/*
 * Drives SuggestionSearch with fake timers, from a typed text through the pause and the source's
 * answer to what is shown. The callback given to the search overwrites one shared variable, so
 * each check sees only the latest state. Timers are advanced asynchronously because the source's
 * promises have to settle between them.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { noSuggestions, type Suggestion, SuggestionSearch, type Suggestions } from './suggestion_search.ts';

const pause = 1000;
let shown: Suggestions<Suggestion>;
let search: SuggestionSearch<Suggestion>;

beforeEach(() => {
  vi.useFakeTimers();
  shown = noSuggestions;
  search = new SuggestionSearch((suggestions) => {
    shown = suggestions;
  });
});

/** Answers after so many milliseconds with what it takes for the place. */
function slowSource(delays: Record<string, number>) {
  return vi.fn(async (typed: string) => {
    await new Promise((resolve) => setTimeout(resolve, delays[typed] ?? 0));
    return [{ name: `What fits ${typed}` }];
  });
}

test('asks once, a second after the last letter, and shows all that the source finds', async () => {
  const source = slowSource({});
  for (const typed of ['o', 'ol', 'ola', 'olay']) {
    search.type(typed, source);
    // Half a pause never lets the debouncer fire: each letter starts the wait again, so two
    // seconds pass here without a request.
    await vi.advanceTimersByTimeAsync(pause / 2);
  }
  expect(source).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(pause);
  expect(source.mock.calls).toEqual([['olay']]);
  expect(shown).toEqual({ entries: [{ name: 'What fits olay' }], loading: false, hasMatches: true });
});

test('two letters ask nobody', async () => {
  const source = slowSource({});
  search.type('ol', source);
  await vi.advanceTimersByTimeAsync(2 * pause);
  expect(source).not.toHaveBeenCalled();
  expect(shown).toEqual(noSuggestions);
});

test('an answer that comes late never takes the place of a newer one', async () => {
  // The answer for "ola" is due at 6000 ms, the one for "olaya" at 2100 ms. The second request has
  // raised the search's counter by then, so the older answer no longer matches and is dropped.
  const source = slowSource({ ola: 5000, olaya: 100 });
  search.type('ola', source);
  await vi.advanceTimersByTimeAsync(pause);
  search.type('olaya', source);
  await vi.advanceTimersByTimeAsync(pause + 100);
  expect(shown.entries).toEqual([{ name: 'What fits olaya' }]);
  await vi.advanceTimersByTimeAsync(5000);
  expect(shown.entries).toEqual([{ name: 'What fits olaya' }]);
});

test('an answer that comes after the field was left shows nothing', async () => {
  search.type('olaya', slowSource({ olaya: 500 }));
  await vi.advanceTimersByTimeAsync(pause);
  expect(shown.loading).toBe(true);
  search.clear();
  await vi.advanceTimersByTimeAsync(500);
  expect(shown).toEqual(noSuggestions);
});

test('a source that fails ends the waiting, without a word about matches', async () => {
  search.type('olaya', () => Promise.reject(new Error('no network')));
  await vi.advanceTimersByTimeAsync(pause);
  // A failure becomes null rather than an empty list, which keeps hasMatches true; only a real
  // answer of length 0, as in the next test, makes it false.
  expect(shown).toEqual(noSuggestions);
});

test('an answer without entries is no match', async () => {
  search.type('olaya', async () => []);
  await vi.advanceTimersByTimeAsync(pause);
  expect(shown).toEqual({ entries: [], loading: false, hasMatches: false });
});
