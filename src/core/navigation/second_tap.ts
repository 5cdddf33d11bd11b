import { deviceAnswers } from '#platform/device_answers.ts';

import { openOverlays, topRoute, watchStack } from './stack.ts';

/** So many milliseconds apart two taps are one wish, and so many pixels apart they mean one place. */
const finger = { quick: 300, close: 30 };
const mouse = { quick: 500, close: 10 };
/** So long it takes to see that another button is there. */
const noticingMilliseconds = 1000;

/** The buttons that commit the member to something, and since when each of them is drawn. */
const committingButtons = new WeakMap<Element, number>();

/** The `ref` of a button that sends, pays, publishes or says yes: no tap may press it that was meant for another one. */
export function guardFromSlips(button: HTMLButtonElement): () => void {
  committingButtons.set(button, performance.now());
  return () => committingButtons.delete(button);
}

/**
 * Two quick taps are one wish where the first one takes away what it has pressed. The second one must not press what
 * lies there then: the next row of a list, or "Publish" after "Finish". A button that stays and says the same counts as
 * the one that was tapped: where it stands for something else by now, give it a new `key`.
 */
export function ignoreSecondTaps(): void {
  let uppermost = 0;
  let changedAt = -Infinity;
  let pointer = mouse;
  let last = { timeStamp: -Infinity, clientX: Infinity, clientY: Infinity, uppermost };
  let isStillThere = (): boolean => false;

  watchStack(() => {
    const { key = 0 } = openOverlays().at(-1) ?? topRoute() ?? {};
    if (key !== uppermost) changedAt = performance.now();
    uppermost = key;
  });
  // A click doesn't tell: an iPhone's says "mouse" also for a finger.
  const follow = ({ pointerType }: PointerEvent) => (pointer = pointerType === 'mouse' ? mouse : finger);
  window.addEventListener('pointerdown', follow, true);

  function isMeantForAnother({ detail, timeStamp, clientX, clientY }: MouseEvent, tapped: Element): boolean {
    // Who turns a photo four times doesn't wait in between.
    if (isStillThere()) return false;
    const passed = timeStamp - Math.max(changedAt, last.timeStamp);
    const isSamePlace = Math.hypot(clientX - last.clientX, clientY - last.clientY) <= pointer.close;
    // A mouse tells by itself which clicks belong together. A finger may be on its way to what a new page has covered.
    const isSecond = pointer === mouse ? detail > 1 : isSamePlace || uppermost > last.uppermost;
    if (isSecond && passed < pointer.quick) return true;
    const drawnAt = committingButtons.get(tapped);
    return (
      isSamePlace &&
      drawnAt !== undefined &&
      Math.min(passed, timeStamp - drawnAt) < (deviceAnswers.noticingMilliseconds ?? noticingMilliseconds)
    );
  }

  function judge(click: MouseEvent): void {
    // A key or a screen reader has chosen its button, and a loader takes all taps.
    if (click.detail === 0 || openOverlays().at(-1)?.appearsLate) return;
    const { target, timeStamp, clientX, clientY } = click;
    const tapped = (target as Element).closest('button, label') ?? (target as Element);
    if (isMeantForAnother(click, tapped)) {
      click.preventDefault();
      click.stopPropagation();
      return;
    }
    const words = tapped.textContent;
    // A row of photos moves below the finger of who taps through them.
    isStillThere = () =>
      tapped.textContent === words &&
      tapped.parentElement?.contains(document.elementFromPoint(clientX, clientY)) === true;
    last = { timeStamp, clientX, clientY, uppermost };
  }
  window.addEventListener('click', judge, true);
}
