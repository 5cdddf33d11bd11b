/*
 * Sends made-up pointer and wheel events to a place with a photo in it, and reads the outcome from
 * the photo's inline transform and a data attribute of the place. Each test gets a new pair of
 * elements from `beforeEach`, while the clock `now` runs on from test to test. The helpers build
 * whole gestures out of `finger`, so a test can state where the fingers went and compare the
 * transform that results.
 */
import { beforeEach, expect, test } from 'vitest';

import { followFingers } from './photo_gestures.ts';

/** As wide as the place, which has room above and below. */
let place: HTMLElement;
let photo: HTMLImageElement;
let leave: () => void;
beforeEach(() => {
  place = document.body.appendChild(document.createElement('div'));
  photo = place.appendChild(document.createElement('img'));
  // An image without a source has a natural size of 0, so a square one is put in by hand.
  Object.defineProperties(photo, { naturalWidth: { value: 780 }, naturalHeight: { value: 780 } });
  leave = followFingers(place, photo);
});

/** The page has been open for a while. */
let now = 60_000;

/** Points are counted from the middle of the place. */
function finger(kind: string, x: number, y: number, pointerId = 1): void {
  // Each event comes 50 ms after the one before, so a tap lasts 50 ms and the next one can begin
  // 50 ms later. `timeStamp` is read-only on events, which is why it is defined anew on this one.
  now += 50;
  const event = new PointerEvent(`pointer${kind}`, { clientX: x, clientY: y, pointerId, bubbles: true });
  place.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: now }));
}

function tap(x = 0, y = 0): void {
  finger('down', x, y);
  finger('up', x, y);
}

function drag(x: number, y: number): void {
  finger('down', 0, 0);
  finger('move', x, y);
  finger('up', x, y);
}

/**
 * The fingers go from 100 to 200 apart, a factor of 2, and the middle between them goes from 0 to
 * 50.
 */
function pinch(): void {
  finger('down', -50, 0, 1);
  finger('down', 50, 0, 2);
  finger('move', 150, 0, 2);
  finger('up', 150, 0, 2);
  finger('up', -50, 0, 1);
}

const whole = 'translate(0px, 0px) scale(1)';
const shown = () => photo.style.transform;
/** Whether fingers move the photo, and not the page. */
const takesFingers = () => place.dataset['takesFingers'];

test('a whole photo stays in the middle; one that two fingers have brought closer is moved to its edges', () => {
  expect([shown(), takesFingers()]).toEqual([whole, 'false']);
  drag(80, 0);
  expect([shown(), takesFingers()]).toEqual([whole, 'false']);
  pinch();
  // What was in the middle between the fingers still is.
  expect([shown(), takesFingers()]).toEqual(['translate(50px, 0px) scale(2)', 'true']);
  // Sideways the shift adds up, 50 - 30 = 20. Downwards nothing moves, as the photo at twice its
  // size is still no higher than the place.
  drag(-30, 40);
  expect(shown()).toBe('translate(20px, 0px) scale(2)');
  // The edge stops it: 195 is half of what a photo 780 wide has beyond a place of 390.
  drag(1000, 0);
  expect(shown()).toBe('translate(195px, 0px) scale(2)');
});

test('two quick taps bring a photo close where they are, and back', () => {
  tap(100);
  // The second tap begins 350 ms after the first has ended, too late to make a pair. It counts as
  // a first tap instead, so the third completes a pair with it.
  now += 300;
  tap(100);
  expect(shown()).toBe(whole);
  tap(100);
  expect([shown(), photo.style.transition]).toEqual([
    'translate(-100px, 0px) scale(2)',
    expect.stringContaining('transform'),
  ]);
  // The third one begins anew.
  tap(100);
  expect(shown()).toBe('translate(-100px, 0px) scale(2)');
  tap(100);
  expect(shown()).toBe(whole);
});

test('fingers that move, or that the system takes away, aren’t taken for taps', () => {
  tap();
  drag(10, 0);
  expect(shown()).toBe(whole);
  finger('down', 0, 0);
  finger('cancel', 0, 0);
  tap();
  expect(shown()).toBe(whole);
  // No finger is down any more, so this move belongs to no gesture.
  finger('move', 300, 0);
  expect(shown()).toBe(whole);
});

test('a mouse wheel brings a photo closer, until the page is left', () => {
  const turn = () => {
    // `defaultPrevented` can become true on a cancelable event only.
    const wheel = Object.assign(new Event('wheel', { cancelable: true }), { clientX: 0, clientY: 0 });
    // This turn is expected to double the scale, as a factor of exp(-deltaY / 400) does.
    place.dispatchEvent(Object.assign(wheel, { deltaY: -400 * Math.LN2 }));
    return wheel.defaultPrevented;
  };
  expect([turn(), shown()]).toEqual([true, 'translate(0px, 0px) scale(2)']);
  // From here on the wheel is left to the page, and the photo keeps its last transform.
  leave();
  expect([turn(), shown()]).toEqual([false, 'translate(0px, 0px) scale(2)']);
  drag(100, 0);
  expect(shown()).toBe('translate(0px, 0px) scale(2)');
});
