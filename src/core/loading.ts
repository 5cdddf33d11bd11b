import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';

import { onAppResume } from '#platform/app_visibility.ts';
import { onConnected } from '#platform/connection.ts';

import { askForNextPage, askForPages, type ListSoFar, type PageOfItems } from './list_pages.ts';
import { useIsTop, usePage } from './navigation/PageStack.tsx';
import { SessionEnded } from './session.ts';

/** Why something could not be loaded, with the message to show. An answer of the back end is one of these as it is. */
export interface LoadingFailure {
  readonly kind: 'refused' | 'unreachable';
  readonly message: string;
  /** Something has answered, though not with what was asked for: the member's connection isn't to blame. */
  readonly isAnswered?: boolean | undefined;
}

export type Outcome<Value> = { readonly kind: 'done'; readonly data: Value } | LoadingFailure;

export interface Loading<Value> {
  /** What came last. It stays while it is loaded again, and when that fails. */
  readonly value: Value | undefined;
  readonly isLoading: boolean;
  /** Of the latest attempt. */
  readonly failure: LoadingFailure | undefined;
  /** Loads it again: to refresh it, or after a failure. Tells why it failed. */
  readonly load: () => Promise<LoadingFailure | undefined>;
}

/**
 * Loads something when the view opens, and again with each new subject, such as an item's id; null asks for nothing.
 * Only the answer to the latest question counts.
 */
export function useLoading<Value>(
  ask: () => Promise<Outcome<Value>>,
  subject: string | null = '',
): Loading<Value> {
  const [shown, setShown] = useState<Shown<Value>>({ subject, isLoading: subject !== null });
  const attempt = useAttempts();
  const latestAsk = useRef(ask);
  useEffect(() => {
    latestAsk.current = ask;
  });

  const load = useCallback(async () => {
    if (subject === null) return undefined;
    setShown((before) => ({ ...(before.subject === subject && before), subject, isLoading: true }));
    const outcome = await attempt(() => latestAsk.current());
    if (!outcome) return undefined;
    const failure = outcome.kind === 'done' ? undefined : outcome;
    setShown((before) => ({
      subject,
      isLoading: false,
      value: outcome.kind === 'done' ? outcome.data : before.value,
      failure,
    }));
    return failure;
  }, [subject, attempt]);

  useEffect(() => void load(), [load]);

  // Between a new subject and its first answer there is nothing to show.
  const isCurrent = shown.subject === subject;
  useRepetition(isCurrent ? shown.failure : undefined, load);
  return {
    value: isCurrent ? shown.value : undefined,
    isLoading: isCurrent ? shown.isLoading : subject !== null,
    failure: isCurrent ? shown.failure : undefined,
    load,
  };
}

interface Shown<Value> {
  subject: string | null;
  isLoading: boolean;
  value?: Value | undefined;
  failure?: LoadingFailure | undefined;
}

/** Loads again whenever the page comes back to the top, or the member to the app: what it shows may have changed. */
export function useReloadOnReturn({ load }: { load: () => Promise<unknown> }): void {
  const isTop = useIsTop();
  const wasTop = useRef(isTop);
  useEffect(() => {
    if (isTop && !wasTop.current) void load();
    wasTop.current = isTop;
    return isTop ? onAppResume(() => void load()) : undefined;
  }, [isTop, load]);
}

export interface LoadingPages<Item> {
  /** Those of all pages so far. */
  readonly items: readonly Item[];
  /** "refreshing" keeps the earlier items until the new first page has come. */
  readonly condition: 'loading' | 'refreshing' | 'loading more' | 'failed' | 'still';
  readonly failure: LoadingFailure | undefined;
  /** Loads the next page, or again the one that failed. Absent while something loads, and at the end of the list. */
  readonly loadMore: (() => void) | undefined;
  /** Begins the list anew, since the member wants it. What keeps it from that is told; the list then stays as it was. */
  readonly reload: () => Promise<LoadingFailure | undefined>;
  /** Asks again for all that is shown, and replaces it at once: nobody notices but by what has changed. */
  readonly renew: () => Promise<unknown>;
}

/** The same for a list that comes in pages. Each new subject, such as a search, begins a new list. */
export function useLoadingPages<Item>(
  askForPage: (pageNumber: number) => Promise<Outcome<PageOfItems<Item>>>,
  subject: string | null = '',
  /** By what an item is known again. */
  keyOf?: (item: Item) => unknown,
): LoadingPages<Item> {
  const [list, setList] = useState<List<Item>>(() => emptyList(subject));
  const attempt = useAttempts();
  const latest = useRef({ askForPage, keyOf, list });
  /** What is shown may have changed, and hasn't come anew yet. */
  const isOutdated = useRef(false);
  // Before the effects of what shows the list: those may ask for the next page.
  useLayoutEffect(() => {
    latest.current = { askForPage, keyOf, list };
  });

  /** Without a condition, the list looks the same meanwhile. */
  const load = useCallback(
    async (
      ask: (list: List<Item>) => Promise<Outcome<ListSoFar<Item>>>,
      condition?: (list: List<Item>) => List<Item>['condition'],
    ) => {
      if (subject === null) return undefined;
      setList((before) => {
        const shown = before.subject === subject ? before : emptyList<Item>(subject);
        return condition ? { ...shown, condition: condition(shown), failure: undefined } : shown;
      });
      const outcome = await attempt(() => ask(latest.current.list));
      if (!outcome) return undefined;
      if (outcome.kind === 'done') {
        isOutdated.current = false;
        setList({ ...outcome.data, subject, condition: 'still', failure: undefined });
        return undefined;
      }
      setList((before) => ({ ...before, condition: afterFailure[before.condition], failure: outcome }));
      return outcome;
    },
    [subject, attempt],
  );
  const ask = useCallback((pageNumber: number) => latest.current.askForPage(pageNumber), []);

  const reload = useCallback(() => {
    isOutdated.current = true;
    return load(
      () => askForPages(ask, 1, latest.current.keyOf),
      ({ items }) => (items.length > 0 ? 'refreshing' : 'loading'),
    );
  }, [load, ask]);
  const loadMore = useCallback(
    () =>
      void load(
        (before) =>
          isOutdated.current
            ? askForPages(ask, before.pageCount + 1, latest.current.keyOf)
            : askForNextPage(ask, before, latest.current.keyOf),
        ({ pageCount }) => (pageCount > 0 ? 'loading more' : 'loading'),
      ),
    [load, ask],
  );
  const renew = useCallback(() => {
    isOutdated.current = true;
    return load(({ pageCount, condition }) =>
      askForPages(ask, Math.max(pageCount + (condition === 'loading more' ? 1 : 0), 1), latest.current.keyOf),
    );
  }, [load, ask]);

  useEffect(() => void reload(), [reload]);

  const shown = list.subject === subject ? list : emptyList<Item>(subject);
  const { items, condition, failure, hasMore } = shown;
  useRepetition(failure, renew);
  const mayLoad = condition === 'failed' || (condition === 'still' && hasMore);
  return { items, condition, failure, loadMore: mayLoad ? loadMore : undefined, reload, renew };
}

/** What was there before a failed attempt stays; only what is still missing has failed. */
const afterFailure = {
  loading: 'failed',
  'loading more': 'failed',
  failed: 'failed',
  refreshing: 'still',
  still: 'still',
} as const;

interface List<Item> extends ListSoFar<Item>, Pick<LoadingPages<Item>, 'condition'> {
  readonly subject: string | null;
  /** Of the latest attempt. */
  readonly failure: LoadingFailure | undefined;
}

function emptyList<Item>(subject: string | null): List<Item> {
  return {
    subject,
    items: [],
    total: null,
    pageCount: 0,
    hasMore: false,
    condition: subject === null ? 'still' : 'loading',
    failure: undefined,
  };
}

/** What nothing has answered is asked for again as soon as the device finds a network. */
function useRepetition(failure: LoadingFailure | undefined, repeat: () => Promise<unknown>): void {
  const isUnreachable = failure?.kind === 'unreachable';
  useEffect(() => (isUnreachable ? onConnected(() => void repeat()) : undefined), [isUnreachable, repeat]);
}

/**
 * Gives the outcome of the latest attempt only, and none once the view has gone or its page is left. A page that stays
 * open while a guest signs in asks again, for the member.
 */
function useAttempts(): <Value>(ask: () => Promise<Value>) => Promise<Value | undefined> {
  const latest = useRef(0);
  const { isOpen } = usePage();

  useEffect(
    () => () => {
      latest.current += 1;
    },
    [],
  );

  return useCallback(
    async (ask) => {
      latest.current += 1;
      const own = latest.current;
      while (latest.current === own && isOpen()) {
        try {
          const outcome = await ask();
          return latest.current === own ? outcome : undefined;
        } catch (error) {
          if (!(error instanceof SessionEnded)) throw error;
        }
      }
      return undefined;
    },
    [isOpen],
  );
}
