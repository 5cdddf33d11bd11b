import {
  createContext,
  use,
  useCallback,
  useDeferredValue,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
  useSyncExternalStore,
  type ComponentType,
  type ReactNode,
} from 'react';

import { useLanguage } from '../language.ts';
import { DrawingBoundary } from './DrawingBoundary.tsx';
import { refuseFocus, useFocusOfPage } from './focus_of_page.ts';
import { glidePage } from './motion.ts';
import { useNameByTitle } from './named_by_title.ts';
import { closePage } from './navigation.ts';
import type { PageArguments, PageName } from './pages.ts';
import styles from './PageStack.module.css';
import {
  changeStack,
  currentStack,
  layerOf,
  nextBackTurn,
  takeOverBack,
  topRoute,
  watchStack,
  type Route,
} from './stack.ts';
import { useSwipeBack } from './swipe_back.ts';

/** Where each page lives; a page is loaded when it is first opened. */
export type PageTable = {
  readonly [Name in PageName]: () => Promise<ComponentType<PageArguments<Name>>>;
};

interface PageStackProps {
  pages: Partial<PageTable>;
  /** Stands for a page whose code is on its way. */
  waitingPage: ReactNode;
  /** Stands for a page whose code could not be loaded. */
  missingPage: (retry: () => Promise<void>) => ReactNode;
  /** Stands for a page that could not be drawn. */
  brokenPage: (redraw: () => void) => ReactNode;
}

const loadedPages = new Map<PageName, ComponentType<object>>();

/** Loads a page's code ahead, so that its first opening doesn't wait. */
export async function loadPage(pages: Partial<PageTable>, name: PageName): Promise<ComponentType<object>> {
  const known = loadedPages.get(name);
  if (known) return known;
  const load = pages[name];
  if (!load) throw new Error(`There is no page "${name}".`);
  const page = (await load()) as ComponentType<object>;
  loadedPages.set(name, page);
  return page;
}

export function PageStack(props: PageStackProps): ReactNode {
  const { routes, overlays } = useSyncExternalStore(watchStack, currentStack);
  const top = routes.findLast((route) => route.phase === 'open');
  const topIsCovered = overlays.some((each) => !each.leaving && each.routeKey === top?.key);
  const [uncovered, setUncovered] = useState(false);
  const stackRef = useRef<HTMLDivElement>(null);
  useSwipeBack(stackRef, setUncovered);
  const isArriving = top?.hasArrived !== true;

  const openRoutes = routes.filter(({ phase }) => phase === 'open').reverse();
  const isAnyLeaving = routes.some(isOnItsWayOut);
  const isScrolling = useIsScrolling(stackRef);

  /**
   * The page below the top one is painted while nothing moves, so that going back shows it at once. What lies further
   * below stays as it is until the others have moved.
   */
  function sightOf(route: Route): Sight {
    if (route.phase === 'prepared') return 'prepared';
    if (isOnItsWayOut(route)) return 'shown';
    const depth = openRoutes.indexOf(route);
    if (depth === 0 || (depth === 1 && (isArriving || uncovered))) return 'shown';
    const isPainted = isArriving ? depth === 2 : depth === 1 && !isAnyLeaving;
    return isPainted && !isScrolling ? 'covered' : 'hidden';
  }

  return (
    <div ref={stackRef} className={styles.stack}>
      {routes.map((route) => (
        <PageFrame
          key={route.key}
          {...props}
          route={route}
          layer={layerOf(route.key)}
          isTop={route === top}
          sight={sightOf(route)}
          hasSheets={route === top && topIsCovered}
        />
      ))}
      {isArriving && <div className={styles.shield} style={{ zIndex: layerOf(top?.key) }} />}
    </div>
  );
}

/** Short, since many go back soon after they have scrolled: a page that isn't painted by then comes in half empty. */
const restMilliseconds = 500;

/** Whatever is painted costs each frame some time, and a list that is flung needs all of it. */
function useIsScrolling(stackRef: React.RefObject<HTMLElement | null>): boolean {
  const [isScrolling, setIsScrolling] = useState(false);
  useEffect(() => {
    const stack = stackRef.current;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const follow = (): void => {
      setIsScrolling(true);
      clearTimeout(timer);
      timer = setTimeout(() => setIsScrolling(false), restMilliseconds);
    };
    stack?.addEventListener('scroll', follow, { capture: true, passive: true });
    return () => {
      clearTimeout(timer);
      stack?.removeEventListener('scroll', follow, { capture: true });
    };
  }, [stackRef]);
  return isScrolling;
}

function isOnItsWayOut({ phase }: Route): boolean {
  return phase === 'leaving' || phase === 'replaced';
}

/** "prepared" and "covered" pages are painted, but lie behind others, out of everybody's reach. */
type Sight = 'shown' | 'covered' | 'hidden' | 'prepared';

interface PageFrameProps extends PageStackProps {
  route: Route;
  layer: number;
  isTop: boolean;
  sight: Sight;
  /** Or dialogs. */
  hasSheets: boolean;
}

/** After that, who has tapped wants to see that something is happening. */
const lateMilliseconds = 500;

function PageFrame({
  route,
  pages,
  waitingPage,
  missingPage,
  brokenPage,
  layer,
  isTop,
  sight,
  hasSheets,
}: PageFrameProps): ReactNode {
  const language = useLanguage();
  const frameRef = useRef<HTMLElement>(null);
  const [page, setPage] = useState(() => loadedPages.get(route.name));
  const [isMissing, setIsMissing] = useState(false);
  const arrived = route.hasArrived === true;
  const isPrepared = route.phase === 'prepared';
  // A page that takes another one's place leaves that on the screen until it has something to show, unless it takes long.
  const hasContent = page !== undefined || isMissing;
  const [isLate, setIsLate] = useState(false);
  const ready = hasContent || isLate || route.transition !== 'fade';
  useEffect(() => {
    if (hasContent || isPrepared) return;
    const timer = setTimeout(() => setIsLate(true), lateMilliseconds);
    return () => clearTimeout(timer);
  }, [hasContent, isPrepared]);

  const load = useCallback(
    () =>
      loadPage(pages, route.name).then(
        (loaded) => setPage(() => loaded),
        () => setIsMissing(true),
      ),
    [pages, route.name],
  );

  useEffect(() => {
    if (!page) void load();
  }, [page, load]);

  useLayoutEffect(() => {
    const frame = frameRef.current;
    if (!frame || !ready || arrived || route.phase !== 'open') return;
    const isFirst = currentStack().routes[0]?.key === route.key;
    void (isFirst ? Promise.resolve() : glidePage(frame, route.transition, 'in')).then(() =>
      settle(route.key),
    );
  }, [ready, arrived, route]);

  useLayoutEffect(() => {
    const frame = frameRef.current;
    if (!frame || route.phase !== 'leaving') return;
    void glidePage(frame, route.transition, 'out').then(() => dropRoute(route.key));
  }, [route.phase, route.key, route.transition]);

  // Making a page inert styles all of it anew. The sheet is there first, and takes the touches from its first moment.
  const isInert = useDeferredValue(hasSheets);
  useNameByTitle(frameRef, sight === 'shown' && hasContent);
  useFocusOfPage(frameRef, isTop && arrived && !hasSheets && !isInert);

  const content = useMemo(() => {
    const Page = page;
    if (Page) return <Page {...route.arguments} />;
    return isMissing ? missingPage(load) : waitingPage;
    // The language is named so that every text of the page is drawn again when it changes.
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [page, isMissing, missingPage, waitingPage, load, route.arguments, language]);

  // Drawn bit by bit, so that what the member sees meanwhile goes on moving.
  const preparedContent = useDeferredValue(content, isPrepared ? null : content);

  return (
    // It only guards the focus.
    // oxlint-disable-next-line jsx-a11y/no-noninteractive-element-interactions
    <main
      ref={frameRef}
      className={styles.page}
      style={{ zIndex: isPrepared ? undefined : layer }}
      data-page={route.name}
      data-sight={sight}
      data-waiting={!ready}
      data-leaving={isOnItsWayOut(route)}
      inert={isInert}
      aria-hidden={sight !== 'shown'}
      tabIndex={-1}
      onFocus={sight === 'shown' ? undefined : refuseFocus}
    >
      <RouteKeyContext value={route.key}>
        <DrawingBoundary instead={brokenPage}>{isPrepared ? preparedContent : content}</DrawingBoundary>
      </RouteKeyContext>
    </main>
  );
}

function dropRoute(key: number): void {
  changeStack({ routes: currentStack().routes.filter((route) => route.key !== key) });
}

/** The page stands still: those whose place it has taken can go. */
function settle(key: number): void {
  const { routes } = currentStack();
  const index = routes.findIndex((route) => route.key === key);
  changeStack({
    routes: routes
      .map((route) => (route.key === key ? { ...route, hasArrived: true as const } : route))
      .filter((route, at) => at >= index || route.phase !== 'replaced'),
  });
}

const RouteKeyContext = createContext<number | null>(null);

interface PageHandle<Result> {
  /** False once it was closed or replaced, also while it is still to be seen. */
  isOpen: () => boolean;
  close: (result?: Result) => void;
}

/** What a page may do with itself. A sheet counts as open as long as it is there. */
export function usePage<Result = void>(): PageHandle<Result> {
  const routeKey = use(RouteKeyContext);
  const close = useCallback(
    (result?: Result) => {
      if (routeKey !== null) closePage(routeKey, result);
    },
    [routeKey],
  );
  const isOpen = useCallback(
    () =>
      routeKey === null ||
      currentStack().routes.some((route) => route.key === routeKey && !isOnItsWayOut(route)),
    [routeKey],
  );
  return { isOpen, close };
}

/**
 * No other page covers it. Who asks is drawn again whenever that changes, but not a view that is out of sight all the
 * same.
 */
export function useIsTop(isOutOfSight = false): boolean {
  const routeKey = use(RouteKeyContext);
  // Not from the context: a change there would be looked for in all of a long page.
  const read = () => !isOutOfSight && topRoute()?.key === routeKey;
  return useSyncExternalStore(watchStack, read, read);
}

/** True while the page is drawn ahead and out of sight: nothing may open by itself yet. */
export function useIsPrepared(): boolean {
  const routeKey = use(RouteKeyContext);
  const read = () => currentStack().routes.some(({ key, phase }) => key === routeKey && phase === 'prepared');
  return useSyncExternalStore(watchStack, read, read);
}

/** Lets the page answer the back button and the back gesture itself; `true` means that it has dealt with it. */
export function useBackAction(action: () => boolean): void {
  const routeKey = use(RouteKeyContext);
  const goBack = useEffectEvent(action);
  const [turn] = useState(nextBackTurn);
  // Before the page can be seen, and so before anybody can go back from it.
  useLayoutEffect(() => {
    if (routeKey === null) return;
    return takeOverBack(routeKey, () => goBack(), turn);
  }, [routeKey, turn]);
}
