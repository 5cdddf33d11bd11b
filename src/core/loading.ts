import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';

import { onAppResume } from '#platform/app_visibility.ts';
import { onConnected } from '#platform/connection.ts';

import { type ListSoFar, nothingYet, type PageOfItems, reachesAsFar, withNextPage } from './list_pages.ts';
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
  /** The items of all pages so far. */
  readonly items: readonly Item[];
  /** How many there are with those that haven't come yet, as the back end counts them; null before the first answer. */
  readonly total: number | null;
  /** "refreshing" keeps the earlier items until the new first page has come. */
  readonly condition: 'loading' | 'refreshing' | 'loading more' | 'failed' | 'still';
  readonly failure: LoadingFailure | undefined;
  /** Loads the next page, or again the one that failed. Absent while one is on its way, and at the end of the list. */
  readonly loadMore: (() => void) | undefined;
  /** Begins the list anew, since the member wants it. What keeps it from that is told; the list then stays as it was. */
  readonly reload: () => Promise<LoadingFailure | undefined>;
  /**
   * What is shown may have changed, so all of it is asked for again. Nobody notices but by what has changed, and nothing
   * waits for it.
   */
  readonly renew: () => void;
}

/** `useLoading` for a list that comes in pages. Each new subject, such as a search, begins a new list. */
export function useLoadingPages<Item>(
  askForPage: (pageNumber: number) => Promise<Outcome<PageOfItems<Item>>>,
  subject: string | null = '',
  /** By what an item is known again. */
  keyOf: (item: Item) => unknown,
): LoadingPages<Item> {
  const [list, setList] = useState<List<Item>>(() => emptyList(subject));
  const latest = useRef({ askForPage, keyOf, list });
  const attemptNext = useAttempts();
  const attemptRenewal = useAttempts();
  // Before the effects of what shows the list: those may ask for the next page.
  useLayoutEffect(() => {
    Object.assign(latest.current, { askForPage, keyOf });
  });

  const change = useCallback((changed: Partial<List<Item>>) => {
    latest.current.list = { ...latest.current.list, ...changed };
    setList(latest.current.list);
  }, []);

  /** Page after page, and then all at once: the list is never half old and half new. */
  const renewPages = useCallback(async () => {
    const { current } = latest;
    // A list that begins anew has nothing to renew: answers are never older than what has changed.
    if (current.list.pageCount === 0) return;
    change({ isOutdated: false, failure: undefined });
    let renewed: ListSoFar<Item> = nothingYet;
    do {
      const page = await attemptRenewal(() => current.askForPage(renewed.pageCount));
      if (!page) return;
      if (page.kind !== 'done') return change({ failure: page, isOutdated: true });
      renewed = withNextPage(renewed, page.data, current.keyOf);
    } while (renewed.hasMore && !reachesAsFar(renewed, current.list, current.keyOf));
    change({ ...renewed, isOutdated: false });
  }, [attemptRenewal, change]);

  const loadNext = useCallback(
    async (condition: List<Item>['condition']): Promise<LoadingFailure | undefined> => {
      if (subject === null) return undefined;
      change({ condition, failure: undefined });
      const number = condition === 'loading more' ? latest.current.list.pageCount : 0;
      const page = await attemptNext(() => latest.current.askForPage(number));
      if (!page) return undefined;
      if (page.kind !== 'done') {
        // A renewal may have given way to the pull that has failed.
        change(
          condition === 'refreshing'
            ? { condition: 'still', failure: page, isOutdated: true }
            : { condition: 'failed', failure: page },
        );
        return page;
      }
      const before = number === 0 ? nothingYet : latest.current.list;
      // A renewal may have brought it already, or found that the list has become shorter.
      const isNext = before.pageCount === number;
      const next = isNext && withNextPage(before, page.data, latest.current.keyOf);
      change({ ...next, condition: 'still', failure: undefined });
      if (latest.current.list.isOutdated) void renewPages();
      return undefined;
    },
    [subject, attemptNext, change, renewPages],
  );

  const reload = useCallback(() => {
    const { list: before } = latest.current;
    const isNew = before.subject !== subject || before.items.length === 0;
    if (isNew) change(emptyList(subject));
    // In the place of the renewal that may be on its way.
    void attemptRenewal(async () => {});
    return loadNext(isNew ? 'loading' : 'refreshing');
  }, [subject, change, attemptRenewal, loadNext]);
  const loadMore = useCallback(() => {
    const { list: before } = latest.current;
    if (mayGoOn(before)) void loadNext(before.pageCount > 0 ? 'loading more' : 'loading');
  }, [loadNext]);
  const renew = useCallback(() => {
    if (latest.current.list.condition === 'failed') loadMore();
    void renewPages();
  }, [loadMore, renewPages]);

  useEffect(() => void reload(), [reload]);

  const shown = list.subject === subject ? list : emptyList<Item>(subject);
  const { items, total, condition, failure } = shown;
  useRepetition(failure, renew);
  return {
    items,
    total: shown.pageCount > 0 ? (total ?? items.length) : null,
    condition,
    failure,
    loadMore: mayGoOn(shown) ? loadMore : undefined,
    reload,
    renew,
  };
}

interface List<Item> extends ListSoFar<Item>, Pick<LoadingPages<Item>, 'condition'> {
  readonly subject: string | null;
  /** Of the latest attempt. */
  readonly failure: LoadingFailure | undefined;
}

const mayGoOn = ({ condition, hasMore }: List<unknown>): boolean =>
  condition === 'failed' || (condition === 'still' && hasMore);

function emptyList<Item>(subject: string | null): List<Item> {
  const condition = subject === null ? 'still' : 'loading';
  return { subject, ...nothingYet, condition, failure: undefined };
}

/** What nothing has answered is asked for again as soon as the device finds a network. */
function useRepetition(failure: LoadingFailure | undefined, repeat: () => unknown): void {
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
