import { useCallback, useEffect, useRef, useState } from 'react';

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
  /** Loads it again: to refresh it, or after a failure. */
  readonly load: () => Promise<void>;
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
    if (subject === null) return;
    setShown((before) => ({ ...(before.subject === subject && before), subject, isLoading: true }));
    const outcome = await attempt(() => latestAsk.current());
    if (!outcome) return;
    setShown((before) => ({
      subject,
      isLoading: false,
      value: outcome.kind === 'done' ? outcome.data : before.value,
      failure: outcome.kind === 'done' ? undefined : outcome,
    }));
  }, [subject, attempt]);

  useEffect(() => void load(), [load]);

  // Between a new subject and its first answer there is nothing to show.
  const isCurrent = shown.subject === subject;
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

/** Loads again whenever the page comes back to the top: what it shows may have been changed from another one. */
export function useReloadOnReturn({ load }: Pick<Loading<unknown>, 'load'>): void {
  const isTop = useIsTop();
  const wasTop = useRef(isTop);
  useEffect(() => {
    if (isTop && !wasTop.current) void load();
    wasTop.current = isTop;
  }, [isTop, load]);
}

export interface PageOfItems<Item> {
  readonly items: readonly Item[];
  /** How many items all pages hold together. Without it, the list ends with a page that brings none. */
  readonly total: number | null;
}

export interface LoadingPages<Item> {
  /** Those of all pages so far. */
  readonly items: readonly Item[];
  /** "refreshing" keeps the earlier items until the new first page has come. */
  readonly condition: 'loading' | 'refreshing' | 'loading more' | 'failed' | 'still';
  readonly failure: LoadingFailure | undefined;
  /** Loads the next page, or again the one that failed. Absent while something loads, and at the end of the list. */
  readonly loadMore: (() => void) | undefined;
  /** Begins the list anew. */
  readonly reload: () => Promise<void>;
}

/** The same for a list that comes in pages. Each new subject, such as a search, begins a new list. */
export function useLoadingPages<Item>(
  askForPage: (pageNumber: number) => Promise<Outcome<PageOfItems<Item>>>,
  subject: string | null = '',
): LoadingPages<Item> {
  const [list, setList] = useState<List<Item>>(() => emptyList(subject));
  const attempt = useAttempts();
  const latestAsk = useRef(askForPage);
  useEffect(() => {
    latestAsk.current = askForPage;
  });

  const loadPage = useCallback(
    async (pageNumber: number) => {
      if (subject === null) return;
      setList((before) => {
        if (before.subject !== subject) return emptyList(subject);
        const isFirst = pageNumber === 0;
        const condition = !isFirst ? 'loading more' : before.items.length > 0 ? 'refreshing' : 'loading';
        return { ...before, condition, failure: undefined };
      });
      const outcome = await attempt(() => latestAsk.current(pageNumber));
      if (!outcome) return;
      setList((before) => {
        if (outcome.kind !== 'done') {
          return { ...before, nextPage: pageNumber, condition: 'failed', failure: outcome };
        }
        const { items: added, total } = outcome.data;
        const items = pageNumber === 0 ? added : [...before.items, ...added];
        return {
          subject,
          items,
          nextPage: pageNumber + 1,
          hasMore: mayHaveMore(added.length, items.length, total),
          condition: 'still',
          failure: undefined,
        };
      });
    },
    [subject, attempt],
  );

  useEffect(() => void loadPage(0), [loadPage]);

  const shown = list.subject === subject ? list : emptyList<Item>(subject);
  const { items, condition, failure, hasMore, nextPage } = shown;
  const mayLoad = condition === 'failed' || (condition === 'still' && hasMore);
  const loadMore = useCallback(() => void loadPage(nextPage), [loadPage, nextPage]);
  const reload = useCallback(() => loadPage(0), [loadPage]);
  return { items, condition, failure, loadMore: mayLoad ? loadMore : undefined, reload };
}

/** A page that brings nothing is the last one, whatever the back end counts. */
export function mayHaveMore(added: number, shown: number, total: number | null): boolean {
  return added > 0 && shown !== total;
}

interface List<Item> extends Pick<LoadingPages<Item>, 'items' | 'condition' | 'failure'> {
  readonly subject: string | null;
  /** The one that failed, or the one after the last. */
  readonly nextPage: number;
  readonly hasMore: boolean;
}

function emptyList<Item>(subject: string | null): List<Item> {
  return {
    subject,
    items: [],
    nextPage: 0,
    hasMore: false,
    condition: subject === null ? 'still' : 'loading',
    failure: undefined,
  };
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
