/** A finger may rest before it flicks, and stop before it is lifted: only its last moment tells how fast it was. */
const lastMomentMilliseconds = 100;

/** To the right and down, in pixels. */
interface Way {
  readonly across: number;
  readonly down: number;
}

interface Follower {
  /** How far the finger is now from where it came down. */
  move: (way: Way) => void;
  /** How far it went in a millisecond, at last. Where the system has taken it over, it wasn't lifted. */
  end: (speed: Way, isLifted: boolean) => void;
}

/**
 * Follows the finger that has just come down, whatever others do. By touch events: the browser cancels pointers while
 * something still scrolls. And at the touched element: one that is replaced meanwhile no longer tells what was around it.
 */
export function followFinger(begin: TouchEvent, { move, end }: Follower): void {
  const touched = begin.target as HTMLElement;
  const first = begin.changedTouches[0];
  if (!first) return;
  const findIn = ({ touches }: TouchEvent): Touch | undefined =>
    [...touches].find(({ identifier }) => identifier === first.identifier);
  const start = { across: 0, down: 0, at: begin.timeStamp };
  const places = [start];
  let last = start;

  const follow = (event: TouchEvent): void => {
    const touch = findIn(event);
    if (!touch) return;
    const [across, down] = [touch.clientX - first.clientX, touch.clientY - first.clientY];
    last = { across, down, at: event.timeStamp };
    places.push(last);
    move(last);
  };
  const finish = (event: TouchEvent): void => {
    if (findIn(event)) return;
    listening.abort();
    const since = event.timeStamp - lastMomentMilliseconds;
    const before = places.findLast(({ at }) => at <= since) ?? start;
    const time = Math.max(event.timeStamp - Math.max(before.at, since), 1);
    const speed = { across: (last.across - before.across) / time, down: (last.down - before.down) / time };
    end(speed, event.type === 'touchend');
  };

  const listening = new AbortController();
  const { signal } = listening;
  // What is around the element may still forbid the page to scroll: it is asked later.
  touched.addEventListener('touchmove', follow, { signal, passive: true, capture: true });
  touched.addEventListener('touchend', finish, { signal });
  touched.addEventListener('touchcancel', finish, { signal });
}
