import { openOverlays, topRoute, watchStack } from './stack.ts';

const doubleTapMilliseconds = 300;
/** So long it takes to see that another button is there. */
const noticingMilliseconds = 1000;
/** Two taps on the same place aren't further apart; those of a restless finger on one button may be twice as far. */
const fingerWidth = 20;

let replacedButtons = 0;

/** For a button whose place another one takes while the page stays: the next photo's, or "Finish" after "Next". */
export function noteReplacedButton(): void {
  replacedButtons += 1;
}

function whatCanBeTapped(): string {
  return `${openOverlays().at(-1)?.key ?? topRoute()?.key} ${replacedButtons}`;
}

/** The buttons that commit the member to something, and since when each of them is drawn. */
const committingButtons = new WeakMap<Element, number>();

/** The `ref` of a button that sends, pays, publishes or says yes: no tap may press it that was meant for another one. */
export function guardFromSlips(button: HTMLButtonElement): () => void {
  committingButtons.set(button, performance.now());
  return () => committingButtons.delete(button);
}

interface Point {
  readonly x: number;
  readonly y: number;
}

/** What touches the screen itself. A mouse counts its clicks. */
const touching: readonly string[] = ['touch', 'pen'];

interface Tap extends Point {
  /** Where the button lay that it has pressed. */
  readonly button: DOMRect | undefined;
}

const buttonOf = ({ target }: Event): Element | null =>
  target instanceof Element ? target.closest('button') : null;

const holds = ({ left, right, top, bottom }: DOMRect, { x, y }: Point): boolean =>
  x >= left && x <= right && y >= top && y <= bottom;

/** Whether the finger may still have meant what its last tap has pressed. */
function isRepeated(tap: Point, last: Tap): boolean {
  const distance = Math.hypot(tap.x - last.x, tap.y - last.y);
  return distance <= (last.button && holds(last.button, tap) ? 2 * fingerWidth : fingerWidth);
}

/**
 * Two quick taps on a button that closes its page are one wish. The second one must not press what then lies under the
 * finger: after "Finish" that may be "Publish".
 */
export function ignoreSecondTaps(): void {
  let pointer = '';
  let first = { at: -Infinity, place: whatCanBeTapped() };
  let uncovered = first;
  let lastTap: Tap | null = null;

  window.addEventListener('pointerdown', ({ pointerType }) => (pointer = pointerType), true);
  watchStack(() => {
    const place = whatCanBeTapped();
    if (place !== uncovered.place) uncovered = { at: performance.now(), place };
  });

  /**
   * Where a finger or a pen has tapped; null for a mouse, and for the click of a key or a screen reader. On an iPhone the
   * finger's click says "mouse", as if there were none.
   */
  function tapOf(click: PointerEvent): Tap | null {
    const isTap = touching.includes(pointer) || touching.includes(click.pointerType);
    if (!isTap || click.detail === 0) return null;
    return { x: click.clientX, y: click.clientY, button: buttonOf(click)?.getBoundingClientRect() };
  }

  /** A button that commits the member has only just come to lie where they have tapped before. */
  function isSlip(click: Event, tap: Tap): boolean {
    const button = buttonOf(click);
    const drawnAt = button ? committingButtons.get(button) : undefined;
    if (drawnAt === undefined || !tap.button || !lastTap) return false;
    const isNew = click.timeStamp - Math.max(drawnAt, uncovered.at) < noticingMilliseconds;
    return isNew && (holds(tap.button, lastTap) || isRepeated(tap, lastTap));
  }

  /** A sheet that comes by itself slides under a finger that is on its way to the page. */
  function isOvertaken({ timeStamp }: Event): boolean {
    return openOverlays().length > 0 && timeStamp - uncovered.at < doubleTapMilliseconds;
  }

  window.addEventListener(
    'click',
    (event) => {
      const tap = tapOf(event);
      const passed = event.timeStamp - first.at;
      // A mouse counts its clicks, and goes on counting while somebody clicks their way through several steps.
      const isSecond = tap
        ? passed < doubleTapMilliseconds
        : event.detail > 1 && passed < noticingMilliseconds;
      const place = whatCanBeTapped();
      const isIgnored =
        (isSecond && place !== first.place) || (tap !== null && (isSlip(event, tap) || isOvertaken(event)));
      lastTap = tap ?? lastTap;
      if (isIgnored) {
        event.preventDefault();
        event.stopPropagation();
      } else {
        first = { at: event.timeStamp, place };
      }
    },
    true,
  );
}
