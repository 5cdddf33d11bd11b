/*
 * Turns pointer and wheel events on an element into a zoom and position of the photo inside it.
 * The state lives in the closure: the fingers that are down, the current zoom and the time of the
 * last tap. Each gesture computes a new zoom, and show alone stores it, after fitting it to the
 * frame, and writes it to the photo's style. The caller must run the returned function when the
 * photo goes away, since some listeners sit on the window.
 */
import { keepInSight, openingZoom, smallestScale, zoomAround, type Zoom } from './photo_zoom.ts';

const doubleTapMilliseconds = 300;
const doubleTapScale = 2;

interface Point {
  x: number;
  y: number;
}

/**
 * Two fingers zoom the photo, one moves it, two taps bring it close and back; a mouse wheel zooms as well. The photo
 * moves without drawing the page again. Returns what ends it.
 */
export function followFingers(place: HTMLElement, photo: HTMLImageElement): () => void {
  const fingers = new Map<number, Point>();
  let zoom = openingZoom;
  let lastTap = 0;
  let hasMoved = false;

  function show(next: Zoom, glides = false): void {
    // Until the picture has loaded its natural size is 0; the 1 keeps the proportions computable.
    const size = { width: photo.naturalWidth || 1, height: photo.naturalHeight || 1 };
    zoom = keepInSight(next, size, { width: place.clientWidth, height: place.clientHeight });
    // A finger at the screen's edge moves the photo, too, and not the page.
    place.dataset['takesFingers'] = String(zoom.scale > smallestScale);
    photo.style.transition = glides ? 'transform 200ms ease-out' : '';
    photo.style.transform = `translate(${zoom.x}px, ${zoom.y}px) scale(${zoom.scale})`;
  }

  // Gives positions relative to the middle of the frame: in one of 400 by 600 at the window's
  // corner, a touch at (300, 100) becomes (100, -200).
  function fromMiddle({ clientX, clientY }: MouseEvent): Point {
    const { left, top, width, height } = place.getBoundingClientRect();
    return { x: clientX - left - width / 2, y: clientY - top - height / 2 };
  }

  /** The middle between the fingers and how far they are apart. */
  function grip(): { middle: Point; span: number } {
    // With one finger down, both points are the same and the span is 0, which follow takes as
    // moving without zooming.
    const [one = { x: 0, y: 0 }, other = one] = fingers.values();
    const middle = { x: (one.x + other.x) / 2, y: (one.y + other.y) / 2 };
    return { middle, span: Math.hypot(one.x - other.x, one.y - other.y) };
  }

  const begin = (event: PointerEvent): void => {
    // Only the first finger begins a possible tap. Any further one marks the gesture as moved, so
    // that lifting two fingers doesn't count as a double tap.
    hasMoved = fingers.size > 0;
    if (fingers.size < 2) fingers.set(event.pointerId, fromMiddle(event));
  };

  const follow = (event: PointerEvent): void => {
    const finger = fingers.get(event.pointerId);
    if (!finger) return;
    const before = grip();
    const next = fromMiddle(event);
    // A finger trembles a little even in a tap, so steps of up to 3 pixels don't count as
    // movement.
    if (Math.hypot(next.x - finger.x, next.y - finger.y) > 3) hasMoved = true;
    fingers.set(event.pointerId, next);
    const after = grip();
    // Fingers that go from 100 to 150 pixels apart enlarge the photo by 1.5. A span of 0 would
    // divide by zero or shrink the photo to nothing, so the factor is 1 then.
    const factor = before.span && after.span ? after.span / before.span : 1;
    show(zoomAround(zoom, factor, before.middle, after.middle));
  };

  const end = (event: PointerEvent): void => {
    // The finger is forgotten first, even if the gesture was cancelled; one left in the map would
    // take part in the next grip.
    if (!fingers.delete(event.pointerId) || event.type !== 'pointerup' || hasMoved) return;
    const isSecond = event.timeStamp - lastTap < doubleTapMilliseconds;
    // Taps at 1000 and 1250 ms make a pair. The reset to 0 then keeps a third quick tap from
    // pairing with the second.
    lastTap = isSecond ? 0 : event.timeStamp;
    if (!isSecond) return;
    const isClose = zoom.scale > smallestScale;
    // The zoom is changed by a factor, so the wanted scale is divided by the present one.
    show(isClose ? openingZoom : zoomAround(zoom, doubleTapScale / zoom.scale, fromMiddle(event)), true);
  };

  const turn = (event: WheelEvent): void => {
    event.preventDefault();
    // The exponent makes equal turns cancel out: 100 down gives about 0.78, 100 up about 1.28,
    // together 1 again.
    show(zoomAround(zoom, Math.exp(-event.deltaY / 400), fromMiddle(event)));
  };

  show(zoom);
  place.addEventListener('pointerdown', begin);
  // Listened to on the window, so that a finger that slides off the frame is still followed and
  // its lifting noticed.
  window.addEventListener('pointermove', follow);
  window.addEventListener('pointerup', end);
  window.addEventListener('pointercancel', end);
  // In a passive listener preventDefault would have no effect, and the page would scroll along
  // with the zoom.
  place.addEventListener('wheel', turn, { passive: false });
  return () => {
    place.removeEventListener('pointerdown', begin);
    window.removeEventListener('pointermove', follow);
    window.removeEventListener('pointerup', end);
    window.removeEventListener('pointercancel', end);
    place.removeEventListener('wheel', turn);
  };
}
