import { openOverlays, topRoute } from './stack.ts';

const doubleTapMilliseconds = 300;

function whatIsOnTop(): number | undefined {
  return openOverlays().at(-1)?.key ?? topRoute()?.key;
}

/**
 * Two quick taps on a button that closes its page are one wish. The second one must not press what then lies under the
 * finger: after "Finish" that may be "Publish".
 */
export function ignoreSecondTaps(): void {
  let isTouch = false;
  let first = { at: -Infinity, onTop: whatIsOnTop() };

  window.addEventListener('pointerdown', ({ pointerType }) => (isTouch = pointerType === 'touch'), true);
  window.addEventListener(
    'click',
    (event) => {
      // A mouse counts its clicks itself.
      const isSecond = isTouch ? event.timeStamp - first.at < doubleTapMilliseconds : event.detail > 1;
      const onTop = whatIsOnTop();
      if (!isSecond || onTop === first.onTop) {
        first = { at: event.timeStamp, onTop };
        return;
      }
      event.preventDefault();
      event.stopPropagation();
    },
    true,
  );
}
