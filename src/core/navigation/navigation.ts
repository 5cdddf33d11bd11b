import { isTyping, onFieldLeft } from '#platform/typing.ts';

import type { PageArguments, PageName, PageResult } from './pages.ts';
import {
  answer,
  backActionOf,
  changeStack,
  closeBar,
  closeOverlay,
  closeRoutes,
  currentStack,
  nextKey,
  openOverlays,
  openRoutes,
  resultOf,
  topRoute,
  type Route,
  type Transition,
  watchStack,
} from './stack.ts';

/** A page and what it is opened with. */
export type Opening<Name extends PageName> =
  Record<never, never> extends PageArguments<Name>
    ? [page: Name, pageArguments?: PageArguments<Name>]
    : [page: Name, pageArguments: PageArguments<Name>];

/** Opens a page on top; the promise gives the result that it is closed with. */
export function pushPage<Name extends PageName>(
  ...[name, pageArguments]: Opening<Name>
): Promise<PageResult<Name> | undefined> {
  return open(name, pageArguments, 'side');
}

export function pushPageFromBottom<Name extends PageName>(
  ...[name, pageArguments]: Opening<Name>
): Promise<PageResult<Name> | undefined> {
  return open(name, pageArguments, 'bottom');
}

/** Leads to a page from outside the app. The one on the screen stays, with all that was typed there. */
export function showPage<Name extends PageName>(...[name, pageArguments]: Opening<Name>): void {
  if (!isOnTop(name, pageArguments)) void open(name, pageArguments, 'side');
}

export function replacePage<Name extends PageName>(...[name, pageArguments]: Opening<Name>): void {
  const replaced = topRoute();
  closeRoutes((route) => route === replaced, 'replaced');
  void open(name, pageArguments, 'fade');
}

/** Takes the place of all pages with one of these names; the others stay. */
export function replacePages<Name extends PageName>(
  replaced: readonly PageName[],
  ...[name, pageArguments]: Opening<Name>
): void {
  closeRoutes((route) => replaced.includes(route.name), 'replaced');
  void open(name, pageArguments, 'fade');
}

export function replaceAllPages<Name extends PageName>(...[name, pageArguments]: Opening<Name>): void {
  closeRoutes(() => true, 'replaced');
  const { routes } = currentStack();
  const others = routes.filter(({ phase }) => phase !== 'prepared');
  const prepared = routes.find((route) => route.phase === 'prepared' && route.name === name);
  if (prepared && !pageArguments) {
    changeStack({ routes: [...others, { ...prepared, phase: 'open' }] });
  } else {
    changeStack({ routes: others });
    void open(name, pageArguments, 'fade');
  }
}

/** Puts a page in the place of the lowest one. What lies above it stays. */
export function replaceFirstPage(name: PageName): void {
  const [first] = openRoutes();
  const { routes } = currentStack();
  const below: Route = { ...newRoute(name, {}, 'fade'), hasArrived: true };
  changeStack({ routes: [below, ...routes] });
  closeRoutes((route) => route === first, 'leaving');
}

/** Draws the page that will soon take the place of all others, so that it is there at once. */
export function preparePage(name: PageName): void {
  const { routes } = currentStack();
  if (routes.some(({ phase }) => phase === 'prepared')) return;
  changeStack({ routes: [...routes, { ...newRoute(name, {}, 'fade'), phase: 'prepared' }] });
}

function open<Name extends PageName>(
  name: Name,
  pageArguments: PageArguments<Name> = {},
  transition: Transition,
): Promise<PageResult<Name> | undefined> {
  const top = topRoute();
  if (top && isStillOpening(top, name, pageArguments)) {
    return top.result as Promise<PageResult<Name> | undefined>;
  }
  const route = newRoute(name, pageArguments, transition);
  changeStack({ routes: [...currentStack().routes, route] });
  return route.result as Promise<PageResult<Name> | undefined>;
}

function newRoute(name: PageName, pageArguments: object, transition: Transition): Route {
  const key = nextKey();
  return {
    key,
    name,
    arguments: pageArguments,
    transition,
    result: resultOf(key),
    phase: 'open',
  };
}

/** What is tapped again before its page is there is asked for once. */
function isStillOpening(top: Route, name: PageName, pageArguments: object): boolean {
  if (top.name !== name || top.hasArrived) return false;
  const given = Object.entries(pageArguments);
  const before = top.arguments as Record<string, unknown>;
  return given.length === Object.keys(before).length && given.every(([key, value]) => before[key] === value);
}

/** Closes what is uppermost: a notice bar, a sheet or dialog, or the page on top. */
export function goBack(result?: unknown): void {
  // The others wait until it has gone: nobody has seen them yet.
  const [bar] = currentStack().bars;
  if (bar && !bar.leaving) return closeBar(bar.key);
  const overlay = openOverlays().at(-1);
  if (overlay) return closeOverlay(overlay.key, result);
  const top = topRoute();
  if (top && canGoBack()) closePage(top.key, result);
}

/** Closes one page, whatever is open above it. */
export function closePage(routeKey: number, result?: unknown): void {
  closeRoutes((route) => route.key === routeKey, 'leaving', result);
}

/** The back button or gesture of the device. False: nothing is left to close. */
export function systemBack(): boolean {
  const overlay = openOverlays().at(-1);
  if (overlay) {
    if (!overlay.refusesBack) closeOverlay(overlay.key);
    return true;
  }
  const top = topRoute();
  if (!top) return false;
  if (backActionOf(top.key)?.()) return true;
  if (!canGoBack()) return false;
  closePage(top.key);
  return true;
}

/** Closes all pages with one of these names, whatever lies above them or below. */
export function closePages(names: readonly PageName[]): void {
  closeRoutes((route) => names.includes(route.name), 'leaving');
}

/** Leaves only the page on top. */
export function closePagesBelow(): void {
  const top = topRoute();
  closeRoutes((route) => route !== top, 'leaving');
}

export function canGoBack(): boolean {
  return openRoutes().length > 1;
}

/** Goes back to the uppermost page of this name, or to the first page. */
export function popUntilRouteNamed(name: PageName): void {
  goBackTo(openRoutes().findLastIndex((route) => route.name === name));
}

export function popToFirstRoute(): void {
  goBackTo(0);
}

/** Closes what is open above the page, sheets and dialogs among them; a loading overlay stays as long as it has to. */
function goBackTo(index: number): void {
  const above = new Set(openRoutes().slice(Math.max(index, 0) + 1));
  closeRoutes((route) => above.has(route), 'leaving');
  for (const { key, refusesBack } of openOverlays()) {
    if (!refusesBack) closeOverlay(key);
  }
}

/** The page on top; sheets, dialogs and bars above it don't count. */
export function currentRouteName(): PageName | undefined {
  return topRoute()?.name;
}

/**
 * Waits for what is asked for, or told, on the page on top. False: another page is there by now, perhaps that of a link,
 * so nothing that was to follow may close or open pages any more.
 */
export async function isStillThereAfter(ended: Promise<unknown>): Promise<boolean> {
  const top = topRoute();
  await ended;
  return topRoute()?.key === top?.key;
}

/** Whether the page on top is this one, with these of its arguments. Records are the same when they say the same. */
export function isOnTop<Name extends PageName>(
  name: Name,
  pageArguments: Partial<PageArguments<Name>> = {},
): boolean {
  const top = topRoute();
  if (top?.name !== name) return false;
  const before = top.arguments as Record<string, unknown>;
  return Object.entries(pageArguments).every(
    ([key, value]) => JSON.stringify(before[key]) === JSON.stringify(value),
  );
}

export function isPageOpen(name: PageName): boolean {
  return openRoutes().some((route) => route.name === name);
}

/**
 * Nothing is open above the tabs, or just on its way out, and nobody types there: a question may be asked that nobody waits
 * for.
 */
export function areTabsAlone(): boolean {
  const { routes } = currentStack();
  return routes.every(({ name }) => name === 'MainShell') && openOverlays().length === 0 && !isTyping();
}

export function untilTabsAreAlone(): Promise<void> {
  return new Promise((resolve) => {
    const look = (): void => {
      if (!areTabsAlone()) return;
      stopWatching();
      stopListening();
      resolve();
    };
    // By then, what a sheet was closed for has opened, and the next field has the focus, if there is one.
    const lookSoon = (): void => void setTimeout(look);
    const stopWatching = watchStack(lookSoon);
    const stopListening = onFieldLeft(lookSoon);
    lookSoon();
  });
}

/** For tests: forgets everything that is open. */
export function closeEverything(): void {
  for (const each of [...currentStack().routes, ...currentStack().overlays]) answer(each.key, undefined);
  changeStack({ routes: [], overlays: [], bars: [] });
}
