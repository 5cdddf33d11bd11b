import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';

import { onAppResume } from '#platform/app_visibility.ts';
import { onConnected } from '#platform/connection.ts';

import {
  isRenewed,
  type ListSoFar,
  type LoadedPage,
  listOf,
  outdatedPages,
  type PageOfItems,
  type Places,
  twiceAsFar,
  wholeList,
  withNextPage,
  withRenewedPages,
} from './list_pages.ts';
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
   * What is shown may have changed. Pages near the screen are asked for again at once, the others when they come near.
   * Nobody notices but by what has changed, and nothing waits for it.
   */
  readonly renew: () => void;
  /** For the view: which items are near the screen. Without a word, all are. */
  readonly noteNear: (places: Places) => void;
}

const itself = (item: unknown): unknown => item;

/** `useLoading` for a list that comes in pages. Each new subject, such as a search, begins a new list. */
export function useLoadingPages<Item>(
  askForPage: (pageNumber: number) => Promise<Outcome<PageOfItems<Item>>>,
  subject: string | null = '',
  /** By what an item is known again. */
  keyOf: (item: Item) => unknown = itself,
): LoadingPages<Item> {
  const [list, setList] = useState<List<Item>>(() => emptyList(subject));
  const latest = useRef({
    askForPage,
    keyOf,
    list,
    near: wholeList,
    renewal: undefined as object | undefined,
  });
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

  /**
   * All of them at once, so that the list is never half old and half new where the member looks. When much has come or
   * gone above, what they look at is on another page by now: that one is looked for before anything changes.
   */
  const renewNear = useCallback(async () => {
    const { current } = latest;
    if (current.renewal) return;
    const renewal = {};
    current.renewal = renewal;
    let { near } = current;
    let searched = near;
    let renewed = new Map<number, LoadedPage<Item>>();
    for (;;) {
      const { list: before, keyOf: knownBy } = current;
      if (before.condition === 'refreshing' || before.failure) break;
      const now = renewed.size > 0 ? withRenewedPages(before, renewed, knownBy) : before;
      const { edition } = now;
      if (edition !== before.edition) change({ edition });
      if (isRenewed(now, before, near, knownBy)) {
        if (renewed.size === 0) break;
        change(now);
        renewed = new Map();
        ({ near } = current);
        searched = near;
        continue;
      }
      const numbers = outdatedPages(now, searched);
      searched = twiceAsFar(searched);
      const answers = await attemptRenewal(() =>
        Promise.all(numbers.map((number) => current.askForPage(number))),
      );
      // The list has begun anew, or nobody looks at it any more.
      if (!answers || current.renewal !== renewal) return;
      const missed = answers.find((answer) => answer.kind !== 'done');
      if (missed && current.list.edition === edition) change({ failure: missed });
      if (missed) continue;
      answers.forEach((answer, index) => {
        if (answer.kind === 'done') renewed.set(numbers[index] ?? 0, { ...answer.data, edition });
      });
    }
    current.renewal = undefined;
  }, [attemptRenewal, change]);

  const loadNext = useCallback(
    async (condition: List<Item>['condition']): Promise<LoadingFailure | undefined> => {
      if (subject === null) return undefined;
      change({ condition, failure: undefined });
      const { edition, pages } = latest.current.list;
      const number = condition === 'loading more' ? pages.length : 0;
      const page = await attemptNext(() => latest.current.askForPage(number));
      if (!page) return undefined;
      if (page.kind !== 'done') {
        change({ condition: condition === 'refreshing' ? 'still' : 'failed', failure: page });
        return page;
      }
      const { list: now, keyOf: knownBy } = latest.current;
      const before = number === 0 ? listOf(now.edition, [], knownBy) : now;
      if (number === 0) latest.current.near = wholeList;
      // It may have become shorter than that.
      const isNext = before.pages.length === number;
      const next = isNext && withNextPage(before, { ...page.data, edition }, knownBy);
      change({ ...next, condition: 'still', failure: undefined });
      void renewNear();
      return undefined;
    },
    [subject, attemptNext, change, renewNear],
  );

  const reload = useCallback(() => {
    const { list: before } = latest.current;
    const isNew = before.subject !== subject || before.items.length === 0;
    // Whatever is still on its way belongs to the list as it was.
    change({ ...(isNew && emptyList<Item>(subject)), edition: before.edition + 1 });
    latest.current.renewal = undefined;
    return loadNext(isNew ? 'loading' : 'refreshing');
  }, [subject, change, loadNext]);
  const loadMore = useCallback(() => {
    const { list: before } = latest.current;
    if (mayGoOn(before)) void loadNext(before.pages.length > 0 ? 'loading more' : 'loading');
  }, [loadNext]);
  const renew = useCallback(() => {
    const { edition, condition } = latest.current.list;
    change({ edition: edition + 1, failure: undefined });
    if (condition === 'failed') loadMore();
    void renewNear();
  }, [change, loadMore, renewNear]);
  const noteNear = useCallback(
    (near: Places) => {
      latest.current.near = near;
      void renewNear();
    },
    [renewNear],
  );

  useEffect(() => void reload(), [reload]);

  const shown = list.subject === subject ? list : emptyList<Item>(subject);
  const { pages, items, condition, failure } = shown;
  const last = pages.at(-1);
  useRepetition(failure, renew);
  return {
    items,
    total: last ? (last.total ?? items.length) : null,
    condition,
    failure,
    loadMore: mayGoOn(shown) ? loadMore : undefined,
    reload,
    renew,
    noteNear,
  };
}

interface List<Item> extends ListSoFar<Item>, Pick<LoadingPages<Item>, 'condition'> {
  readonly subject: string | null;
  /** Of the latest attempt. Until the next one succeeds, or something changes, nothing is renewed. */
  readonly failure: LoadingFailure | undefined;
}

const mayGoOn = ({ condition, hasMore }: List<unknown>): boolean =>
  condition === 'failed' || (condition === 'still' && hasMore);

function emptyList<Item>(subject: string | null): List<Item> {
  const condition = subject === null ? 'still' : 'loading';
  return { subject, ...listOf<Item>(0, [], itself), condition, failure: undefined };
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
