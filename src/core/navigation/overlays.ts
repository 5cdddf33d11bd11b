import type { ReactNode } from 'react';

import {
  changeStack,
  closeOverlay,
  currentStack,
  nextKey,
  openOverlays,
  resultOf,
  topRoute,
  type Close,
  type Overlay,
  type OverlayLook,
} from './stack.ts';

type Content<Result> = (close: Close<Result>) => ReactNode;

/**
 * Opens a sheet from the bottom. The content is drawn by a function, so its texts follow the language; it gets
 * the action that closes it, and the promise gives what that was called with.
 */
export function showSheet<Result = void>(
  content: Content<Result>,
  look: OverlayLook = {},
): Promise<Result | undefined> {
  return open('sheet', content, look).result;
}

export function showDialog<Result = void>(
  content: Content<Result>,
  look: OverlayLook = {},
): Promise<Result | undefined> {
  return open('dialog', content, look).result;
}

/** How many promises each dialog of `showDialogWhile` still waits for. */
const awaited = new Map<number, number>();

/** A dialog that stays until the promise has ended, however it ends. A further promise prolongs it. */
export async function showDialogWhile<Value>(
  promise: Promise<Value>,
  content: () => ReactNode,
  look: OverlayLook,
): Promise<Value> {
  const uppermost = openOverlays().at(-1);
  const { key } =
    uppermost && awaited.has(uppermost.key)
      ? uppermost
      : open('dialog', content, { ...look, refusesBack: true });
  awaited.set(key, (awaited.get(key) ?? 0) + 1);
  try {
    return await promise;
  } finally {
    const others = (awaited.get(key) ?? 1) - 1;
    if (others > 0) awaited.set(key, others);
    else {
      awaited.delete(key);
      closeOverlay(key);
    }
  }
}

/** A dialog of `showDialogWhile` is open: something is under way, after which pages may close. */
export function isWaiting(): boolean {
  return awaited.size > 0;
}

function open<Result>(
  kind: Overlay['kind'],
  content: Content<Result>,
  look: OverlayLook,
): { key: number; result: Promise<Result | undefined> } {
  const key = nextKey();
  const result = resultOf(key) as Promise<Result | undefined>;
  const overlay: Overlay = {
    ...look,
    key,
    kind,
    routeKey: topRoute()?.key ?? null,
    leaving: false,
    content,
  };
  changeStack({ overlays: [...currentStack().overlays, overlay] });
  return { key, result };
}

/** `showDialogWhile` for what may never end: the member can leave the dialog, and then there is no value. */
export async function showDialogUntil<Value>(
  promise: Promise<Value>,
  content: Content<undefined>,
  look: OverlayLook,
): Promise<Value | undefined> {
  const { key, result } = open<undefined>('dialog', content, look);
  try {
    return await Promise.race([promise, result]);
  } finally {
    closeOverlay(key);
  }
}

/** A notice at the bottom of the screen. Bars wait for each other; the same words don't wait behind themselves. */
export function showBar(words: string, content: () => ReactNode): void {
  const { bars } = currentStack();
  if (bars.some((bar) => bar.words === words && !bar.leaving)) return;
  changeStack({ bars: [...bars, { key: nextKey(), leaving: false, words, content }] });
}

export function isOverlayRouteOpen(): boolean {
  return openOverlays().length > 0;
}
