import { openOverlays, topRoute, watchStack } from './stack.ts';

/** A finger is still on its way to what lay there before. */
const reactingMilliseconds = 300;
/** So long it takes to see that another button is there. */
const noticingMilliseconds = 1000;
/** Pixels at most between two taps that a restless finger means for the same place. */
const restlessDistance = 30;

/** When something else has last come to be tapped. */
let changedAt = -Infinity;

/** For a button whose place another one takes while the page stays: the next photo's, or "Finish" after "Next". */
export function noteReplacedButton(): void {
  changedAt = performance.now();
}

/** The buttons that commit the member to something, and since when each of them is drawn. */
const committingButtons = new WeakMap<Element, number>();

/** The `ref` of a button that sends, pays, publishes or says yes: no tap may press it that was meant for another one. */
export function guardFromSlips(button: HTMLButtonElement): () => void {
  committingButtons.set(button, performance.now());
  return () => committingButtons.delete(button);
}

/**
 * Two quick taps on a button that closes its page are one wish. The second one must not press what then lies under the
 * finger: after "Finish" that may be "Publish".
 */
export function ignoreSecondTaps(): void {
  let uppermost: number | undefined;
  let isFinger = false;
  let last = { timeStamp: -Infinity, clientX: 0, clientY: 0 };

  watchStack(() => {
    // Below a loader everything stays: who turns a photo four times doesn't wait in between.
    const { key } = openOverlays().findLast(({ appearsLate }) => !appearsLate) ?? topRoute() ?? {};
    if (key !== uppermost) noteReplacedButton();
    uppermost = key;
  });
  // A click doesn't tell: an iPhone's says "mouse" also for a finger.
  window.addEventListener('pointerdown', ({ pointerType }) => (isFinger = pointerType !== 'mouse'), true);

  function isMeantForAnother({ target, detail, timeStamp, clientX, clientY }: MouseEvent): boolean {
    if (!isFinger) return detail > 1 && changedAt >= last.timeStamp;
    if (timeStamp - changedAt < reactingMilliseconds) return true;
    const button = target instanceof Element ? target.closest('button') : null;
    const drawnAt = button ? committingButtons.get(button) : undefined;
    return (
      drawnAt !== undefined &&
      timeStamp - Math.max(drawnAt, changedAt) < noticingMilliseconds &&
      Math.hypot(clientX - last.clientX, clientY - last.clientY) <= restlessDistance
    );
  }

  window.addEventListener(
    'click',
    (click) => {
      // A key or a screen reader has chosen its button.
      if (click.detail === 0) return;
      if (isMeantForAnother(click)) {
        click.preventDefault();
        click.stopPropagation();
      }
      last = click;
    },
    true,
  );
}
