import type { ReactNode } from 'react';

import type { PageName } from './pages.ts';

/**
 * The one stack of everything that is open: pages, and the sheets and dialogs above each of them.
 * What was closed stays in the lists as "leaving" until its view has slid away; the questions asked of the
 * stack ("which page is on top?") never count it, so they are right within the same tick.
 */

export type Transition = 'side' | 'bottom' | 'fade';

export interface Route {
  readonly key: number;
  readonly name: PageName;
  readonly arguments: object;
  readonly transition: Transition;
  readonly result: Promise<unknown>;
  /**
   * "prepared" pages are drawn out of sight, for when they are opened. "replaced" pages stay visible beneath until the
   * page that took their place has appeared.
   */
  readonly phase: 'prepared' | 'open' | 'leaving' | 'replaced';
  /** It has come in and stands still. Until then the page below is still to be seen. */
  readonly hasArrived?: true;
}

export type Close<Result> = (result?: Result) => void;

export interface OverlayLook {
  /** What a screen reader says when it opens; a heading inside does as well. */
  label?: string;
  /** The member may drag a sheet down to close it. */
  draggable?: boolean;
  /** A tap beside it closes it: so it is for a sheet that can be dragged, unless this is false. */
  dismissible?: boolean;
  /** A dialog stands at this element, below it where there is room, in place of the screen's middle. */
  anchor?: Element;
  /** "none": the content paints its own ground. */
  ground?: 'white' | 'none';
  barrierColor?: string;
  /** The system's back action does nothing while it is open. */
  refusesBack?: boolean;
  /** Takes all touches at once, but appears only when it stays open for a moment. */
  appearsLate?: boolean;
  /** That moment begins only once this is over, such as a page of the phone's that lies above the app. */
  appearsAfter?: Promise<unknown> | undefined;
}

export interface Overlay extends OverlayLook {
  readonly key: number;
  readonly kind: 'sheet' | 'dialog';
  readonly routeKey: number | null;
  readonly leaving: boolean;
  readonly content: (close: Close<unknown>) => ReactNode;
}

export interface Bar {
  readonly key: number;
  readonly leaving: boolean;
  /** What it says, by which it is known again. */
  readonly words: string;
  readonly content: () => ReactNode;
}

export interface Stack {
  readonly routes: readonly Route[];
  readonly overlays: readonly Overlay[];
  readonly bars: readonly Bar[];
}

const emptyStack: Stack = { routes: [], overlays: [], bars: [] };

let stack = emptyStack;
let lastKey = 0;
const watchers = new Set<() => void>();
const answers = new Map<number, (result: unknown) => void>();
const backActions = new Map<number, readonly BackAction[]>();
let lastTurn = 0;

export function nextKey(): number {
  lastKey += 1;
  return lastKey;
}

export function currentStack(): Stack {
  return stack;
}

export function watchStack(watcher: () => void): () => void {
  watchers.add(watcher);
  return () => {
    watchers.delete(watcher);
  };
}

/** Ends as soon as this holds for what is open; at once when it does already. */
export function untilStack(holds: () => boolean): Promise<void> {
  return new Promise((resolve) => {
    const look = (): void => {
      if (!holds()) return;
      stop();
      resolve();
    };
    const stop = watchStack(look);
    look();
  });
}

export function changeStack(change: Partial<Stack>): void {
  stack = { ...stack, ...change };
  for (const watcher of [...watchers]) watcher();
}

/** A promise of the result that the page, sheet or dialog with this key is closed with. */
export function resultOf(key: number): Promise<unknown> {
  return new Promise((resolve) => {
    answers.set(key, resolve);
  });
}

export function answer(key: number, result: unknown): void {
  answers.get(key)?.(result);
  answers.delete(key);
}

export function openRoutes(): readonly Route[] {
  return stack.routes.filter((route) => route.phase === 'open');
}

export function topRoute(): Route | undefined {
  return stack.routes.findLast((route) => route.phase === 'open');
}

/** How high a page lies. Its sheets and dialogs have the layer between it and the next page. */
export function layerOf(routeKey: number | null | undefined): number {
  const place = stack.routes.findIndex(({ key }) => key === routeKey);
  return 2 * (place === -1 ? stack.routes.length : place);
}

/** The sheets and dialogs above the page on top, lowest first. */
export function openOverlays(): readonly Overlay[] {
  const top = topRoute()?.key ?? null;
  return stack.overlays.filter((overlay) => !overlay.leaving && overlay.routeKey === top);
}

/** Closes pages, and with each of them what is open above it. */
export function closeRoutes(
  closes: (route: Route) => boolean,
  phase: 'leaving' | 'replaced',
  result?: unknown,
): void {
  const closing = openRoutes().filter(closes);
  const keys = new Set(closing.map((route) => route.key));
  const orphans = stack.overlays.filter((each) => each.routeKey !== null && keys.has(each.routeKey));
  changeStack({
    routes: takeReplacedAlong(
      stack.routes.map((route) => (keys.has(route.key) ? { ...route, phase } : route)),
    ),
    overlays: stack.overlays.filter((overlay) => !orphans.includes(overlay)),
  });
  for (const overlay of orphans) answer(overlay.key, undefined);
  for (const route of closing) {
    backActions.delete(route.key);
    answer(route.key, result);
  }
}

/** A page that was to take another one's place, and is left before it has come in, takes that one along. */
function takeReplacedAlong(routes: readonly Route[]): readonly Route[] {
  return routes.map((route, index) => {
    const successor = routes.slice(index + 1).find(({ phase }) => phase !== 'replaced');
    return route.phase === 'replaced' && successor?.phase === 'leaving'
      ? { ...route, phase: 'leaving' }
      : route;
  });
}

export function closeOverlay(key: number, result?: unknown): void {
  changeStack({
    overlays: stack.overlays.map((each) => (each.key === key ? { ...each, leaving: true } : each)),
  });
  answer(key, result);
}

export function closeBar(key: number): void {
  changeStack({ bars: stack.bars.map((bar) => (bar.key === key ? { ...bar, leaving: true } : bar)) });
}

interface BackAction {
  readonly action: () => boolean;
  /** The higher it is, the earlier the action is asked. */
  readonly turn: number;
}

/** For a view, when it is first drawn: what stands in it is drawn later, and asked before it. */
export function nextBackTurn(): number {
  lastTurn += 1;
  return lastTurn;
}

/** Lets a page do something of its own on the back action; true means that it has dealt with it. */
export function takeOverBack(
  routeKey: number,
  action: () => boolean,
  turn: number = nextBackTurn(),
): () => void {
  const taken = [...(backActions.get(routeKey) ?? []), { action, turn }];
  backActions.set(
    routeKey,
    taken.sort((one, other) => other.turn - one.turn),
  );
  return () => {
    const others = backActions.get(routeKey)?.filter((each) => each.action !== action) ?? [];
    if (others.length > 0) backActions.set(routeKey, others);
    else backActions.delete(routeKey);
  };
}

/** Asks the latest action first, and the ones before it while none has dealt with the step. */
export function backActionOf(routeKey: number): (() => boolean) | undefined {
  const actions = backActions.get(routeKey);
  return actions && (() => actions.some(({ action }) => action()));
}
