import { openOverlays, topRoute } from './stack.ts';

const doubleTapMilliseconds = 300;

let replacedButtons = 0;

/** For a button whose place another one takes while the page stays: the next photo's, or "Finish" after "Next". */
export function noteReplacedButton(): void {
  replacedButtons += 1;
}

function whatCanBeTapped(): string {
  return `${openOverlays().at(-1)?.key ?? topRoute()?.key} ${replacedButtons}`;
}

/**
 * Two quick taps on a button that closes its page are one wish. The second one must not press what then lies under the
 * finger: after "Finish" that may be "Publish".
 */
export function ignoreSecondTaps(): void {
  let isTouch = false;
  let first = { at: -Infinity, place: whatCanBeTapped() };

  window.addEventListener('pointerdown', ({ pointerType }) => (isTouch = pointerType === 'touch'), true);
  window.addEventListener(
    'click',
    (event) => {
      // A mouse counts its clicks itself.
      const isSecond = isTouch ? event.timeStamp - first.at < doubleTapMilliseconds : event.detail > 1;
      const place = whatCanBeTapped();
      if (!isSecond || place === first.place) {
        first = { at: event.timeStamp, place };
        return;
      }
      event.preventDefault();
      event.stopPropagation();
    },
    true,
  );
}
