/*
 * Drives the page swipe and the sheet drag with made-up touch events on a `PageStack` and an
 * `OverlayHost` that are mounted once for all tests. A path written as text becomes points in
 * time, `draw` sends them as touch events, and the tests then look at the stack and at the inline
 * `transform`. What has to be seen or to happen while the finger is down goes into `beforeEnd`.
 * Times are written into the events, so speeds don't depend on how fast a test runs.
 */
import type { ReactNode } from 'react';
import { flushSync } from 'react-dom';
import { createRoot, type Root } from 'react-dom/client';
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';

import { see, until } from '#app/testing.tsx';

import { applyLanguageCode } from '../language.ts';
import {
  currentRouteName,
  pushPage,
  pushPageFromBottom,
  replaceAllPages,
  replacePage,
  systemBack,
} from './navigation.ts';
import { OverlayHost } from './OverlayHost.tsx';
import { isOverlayRouteOpen, showSheet } from './overlays.ts';
import { PageStack } from './PageStack.tsx';
import { openOverlays, openRoutes } from './stack.ts';

type Point = readonly [x: number, y: number, milliseconds: number];

/**
 * Where the finger is after how many milliseconds: "5,400,0 200,400,1000". It is told every 20 ms on its way, and leaves
 * the screen at the last point.
 */
function pointsOf(way: string): Point[] {
  const [start = [], ...further] = way.split(' ').map((point) => point.split(',').map(Number));
  const points: Point[] = [[start[0] ?? 0, start[1] ?? 0, 0]];
  for (const to of further) {
    const from = points.at(-1) ?? [0, 0, 0];
    // Rounded up, so a step takes 20 ms at most: 90 ms become 5 steps of 18 ms. A stretch without
    // movement gives points as well, which is how a resting finger is told.
    const steps = Math.ceil(((to[2] ?? 0) - from[2]) / 20);
    for (let step = 1; step <= steps; step += 1) {
      const at = (axis: 0 | 1 | 2): number => from[axis] + (((to[axis] ?? 0) - from[axis]) * step) / steps;
      points.push([at(0), at(1), at(2)]);
    }
  }
  return points;
}

const [width, height] = [390, 844];
/** In a wide window, the app is a column in its middle. */
const columnStart = 300;

let root: Root;
beforeAll(() => {
  // Animations end at once, and each element claims to fill the column from 300 to 690.
  Object.assign(HTMLElement.prototype, {
    animate: () => ({ finished: Promise.resolve(), cancel() {} }),
    getBoundingClientRect: () => new DOMRect(columnStart, 0, width, height),
  });
  root = createRoot(document.body.appendChild(document.createElement('div')));
  const pages = {
    MainShell: async () => () => <h1>Home</h1>,
    FaqPage: async () => () => (
      <>
        <h1>Questions</h1>
        <div data-takes-fingers="true">Photo</div>
        <input type="range" />
      </>
    ),
  };
  root.render(
    <>
      <PageStack pages={pages} waitingPage="" missingPage={() => ''} brokenPage={() => ''} />
      <OverlayHost brokenContent={() => ''} />
    </>,
  );
});
beforeEach(async () => {
  replaceAllPages('MainShell');
  await see('Home');
});
// Left in Arabic, the next test's swipes would count from the other side.
afterEach(() => applyLanguageCode('en'));
afterAll(() => root.unmount());

/**
 * Points count from the column's left edge: an x of 5 becomes a `clientX` of 305.
 */
const touchAt = ([x, clientY]: Point, identifier = 1) => ({ clientX: columnStart + x, clientY, identifier });
type FingerOnScreen = ReturnType<typeof touchAt>;

/** The time counts from the moment at which the finger comes down. */
function tell(
  target: Element,
  kind: string,
  milliseconds: number,
  touches: FingerOnScreen[],
  changedTouches = touches,
): void {
  const event = new Event(kind, { bubbles: true, cancelable: true });
  Object.assign(event, { touches, changedTouches });
  target.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: 60_000 + milliseconds }));
}

/** Calls `beforeEnd` while the finger is still on the screen. */
function draw(target: Element, way: string, { end = 'touchend', beforeEnd = () => {} } = {}): void {
  const points = pointsOf(way);
  points.forEach((point, index) => {
    tell(target, index === 0 ? 'touchstart' : 'touchmove', point[2], [touchAt(point)]);
  });
  beforeEnd();
  // No touches are left, by which `followFinger` knows that its finger is gone.
  tell(target, end, points.at(-1)?.[2] ?? 0, []);
}

describe('a page under a finger', () => {
  async function swipe(
    way: string,
    { at = 'h1', ...details }: { at?: string; end?: string; beforeEnd?: () => void } = {},
  ) {
    draw(await until(() => document.querySelector(`[data-page="FaqPage"] ${at}`)), way, details);
  }

  // As `followFinger` reckons, only the last 100 ms count for the speed. The finger that has
  // rested goes from 8 to 100 in them, 92 / 100 = 0.92 px/ms; the held one doesn't move, so 0; the
  // one flung back goes from 250 to 180, which is -0.7.
  test.each<[how: string, way: string, goes: boolean, details?: object]>([
    ['is swiped far from the edge', '5,400,0 200,400,1000', true],
    ['is swiped a little', '5,400,0 100,400,1000', false],
    ['is flung', '5,400,0 100,400,100', true],
    ['is flung by a finger that has rested', '5,400,0 8,400,900 100,400,1000', true],
    ['is moved quickly, and held', '5,400,0 100,400,100 100,400,300', false],
    ['is flung back', '5,400,0 250,400,500 180,400,600', false],
    ['is swiped from its middle', '100,400,0 350,400,100', false],
    ['is scrolled at its edge', '5,400,0 8,440,50 200,440,100', false],
    ['is swiped where a photo is moved', '5,400,0 200,400,100', false, { at: 'div' }],
    ['is swiped where a slider begins', '5,400,0 200,400,100', false, { at: 'input' }],
    ['loses the finger to the system', '5,400,0 200,400,100', false, { end: 'touchcancel' }],
  ])('that %s', async (_how, way, goes, details = {}) => {
    void pushPage('FaqPage');
    await see('Questions');
    await swipe(way, details);
    expect(currentRouteName()).toBe(goes ? 'MainShell' : 'FaqPage');
  });

  test('goes the other way in Arabic', async () => {
    applyLanguageCode('ar');
    void pushPage('FaqPage');
    await see('Questions');
    // A start at 5 lies at the wrong edge now; 385 is 5 px from the right one.
    await swipe('5,400,0 200,400,100');
    expect(currentRouteName()).toBe('FaqPage');
    await swipe('385,400,0 190,400,100');
    expect(currentRouteName()).toBe('MainShell');
  });

  // Half of the 390 px are done, so the page below still lacks half of its third, 16.67 %, which
  // the pattern below cuts to 16.6.
  test.each([
    ['en', '0,400,0 195,400,1000', ['195px', '-16.6%', '-16.6%']],
    ['ar', '390,400,0 195,400,1000', ['-195px', '16.6%', '16.6%']],
  ])('is followed by the one below and its sheet, a third as fast: %s', async (language, way, places) => {
    applyLanguageCode(language);
    vi.stubGlobal('matchMedia', () => ({ matches: false }));
    // The sheet belongs to `MainShell` and yet isn't hidden, since `OverlayHost` keeps those of
    // the page just below the top one.
    const placesNow = () =>
      ['[data-page="FaqPage"]', '[data-page="MainShell"]', '[data-kind]:not([hidden])'].map((each) =>
        document
          .querySelector<HTMLElement>(each)
          ?.style.transform.replace(/^translateX\((-?\d+\.?\d?)\d*(\w+|%)\)$/, '$1$2'),
      );
    void showSheet(() => 'Sure?');
    await see('Sure?');
    void pushPage('FaqPage');
    await see('Questions');
    await swipe(way, { beforeEnd: () => expect(placesNow()).toEqual(places) });
    await expect.poll(placesNow).toEqual([undefined, '', '']);
    vi.unstubAllGlobals();
  });

  test('takes no other page along when it closes by itself meanwhile', async () => {
    void pushPage('FaqPage');
    await see('Questions');
    // A covered page means that the first `FaqPage` has arrived, so the next one opens on a stack
    // at rest.
    await expect.poll(() => document.querySelector('[data-sight="covered"]')).not.toBeNull();
    void pushPage('FaqPage');
    const top = await until(() => document.querySelectorAll('[data-page="FaqPage"]')[1]);
    // `flushSync` has the closed page drawn as leaving before the finger lifts. Had the lifting
    // closed one more, `MainShell` would be on top.
    draw(top, '5,400,0 200,400,100', { beforeEnd: () => flushSync(() => systemBack()) });
    expect(currentRouteName()).toBe('FaqPage');
  });

  // Two pages are open at first. A new page or a sheet makes three, one in place of another leaves
  // two; had the swipe still closed the page, there would be one fewer.
  test.each<[what: string, open: () => unknown, count: number]>([
    ['a page', () => pushPageFromBottom('MainShell'), 3],
    ['a page in its place', () => replacePage('MainShell'), 2],
    ['a sheet', () => showSheet(() => 'Sure?'), 3],
  ])('leaves %s open that comes meanwhile, and no page out of place', async (_what, open, count) => {
    vi.stubGlobal('matchMedia', () => ({ matches: false }));
    void pushPage('FaqPage');
    await see('Questions');
    await swipe('5,400,0 200,400,100', { beforeEnd: () => flushSync(() => void open()) });
    expect(openRoutes().length + openOverlays().length).toBe(count);
    expect(document.querySelectorAll('main[style*="translate"]')).toHaveLength(0);
    vi.unstubAllGlobals();
  });

  test('stays below its sheet, and for two fingers', async () => {
    void pushPage('FaqPage');
    await see('Questions');
    const page = await until(() => document.querySelector('[data-page="FaqPage"] h1'));
    // Without this finger, 195 px in 90 ms would be a fling that closes the page.
    const second = touchAt([100, 500, 0], 2);
    draw(page, '5,400,0 200,400,90', {
      beforeEnd: () => tell(page, 'touchstart', 95, [touchAt([200, 400, 95]), second], [second]),
    });
    expect(currentRouteName()).toBe('FaqPage');
    void showSheet(() => <h2>Sure?</h2>);
    await see('Sure?');
    await swipe('5,400,0 200,400,100');
    expect([currentRouteName(), isOverlayRouteOpen()]).toEqual(['FaqPage', true]);
  });
});

describe('a sheet under a finger', () => {
  const Filter = ({ hasGrip = false }): ReactNode => (
    <>
      {hasGrip && <i data-grip>Grip</i>}
      <ul>
        <li>List</li>
      </ul>
      <input type="range" />
    </>
  );
  const sheet = () => document.querySelector<HTMLElement>('[role="dialog"]');

  /** Gives how far the sheet has followed. */
  async function pull(at: string, way: string): Promise<string | undefined> {
    let followed;
    // Read before the finger lifts, as the end closes the sheet or glides it back.
    draw(await until(() => sheet()?.querySelector(at)), way, {
      beforeEnd: () => (followed = sheet()?.style.transform),
    });
    return followed;
  }

  // A slow pull must exceed 0.3 of the panel's height: 300 px do, 200 don't. A fling needs over
  // 0.6 px/ms and over 20 px, so 15 px in 10 ms, though 1.5 px/ms, closes nothing. The curve has
  // gone down 8 px when it is 4.8 px across, so it stays a pull; the swipe across is 6.7 px across
  // and only 3.3 down, and is dropped.
  test.each<[how: string, way: string, followed: string, goes: boolean]>([
    ['is pulled far', '0,50,0 0,350,2000', 'translateY(300px)', true],
    ['is pulled a little', '0,50,0 0,250,2000', 'translateY(200px)', false],
    ['is flung', '0,50,0 0,150,100', 'translateY(100px)', true],
    ['is flung by a finger that has rested', '0,50,0 0,55,900 0,150,1000', 'translateY(100px)', true],
    ['is moved quickly, and held', '0,50,0 0,150,100 0,150,300', 'translateY(100px)', false],
    ['is only touched', '0,50,0 0,65,10', 'translateY(15px)', false],
    ['is pushed up', '0,350,0 0,50,100', '', false],
    ['is pulled in a curve', '0,50,0 6,60,100 80,350,2000', 'translateY(300px)', true],
    ['is swiped across', '0,50,0 10,55,50 10,350,100', '', false],
  ])('that %s', async (_how, way, followed, goes) => {
    void showSheet(() => <Filter />, { draggable: true });
    expect(await pull('li', way)).toBe(followed);
    expect(isOverlayRouteOpen()).toBe(!goes);
    if (!goes) expect(sheet()?.style.transform).toBe('');
  });

  // The pull is the same 300 px each time, enough by itself, so the result hangs on where it
  // begins and on `draggable`. A grip makes the rest of the sheet useless for pulling, the list
  // included.
  test.each([
    ['li', {}, { draggable: true }, true],
    ['li', {}, {}, false],
    ['input', {}, { draggable: true }, false],
    ['li', { hasGrip: true }, { draggable: true }, false],
    ['[data-grip]', { hasGrip: true }, { draggable: true }, true],
  ])('that is pulled at "%s", %o, %o, goes: %s', async (at, content, look, goes) => {
    void showSheet(() => <Filter {...content} />, look);
    await pull(at, '0,50,0 0,350,1000');
    expect(isOverlayRouteOpen()).toBe(!goes);
  });

  test('doesn’t jump when a second finger comes or goes, nor stay when what was touched has gone', async () => {
    void showSheet(() => <Filter />, { draggable: true });
    const row = await until(() => sheet()?.querySelector('li'));
    const [first, second] = [touchAt([0, 150, 0]), touchAt([50, 400, 0], 2)];
    draw(row, '0,50,0 0,150,900', {
      beforeEnd() {
        tell(row, 'touchstart', 910, [first, second], [second]);
        // The order is turned round: the follower must find its finger by `identifier`, or the
        // sheet would jump by 250 px.
        tell(row, 'touchmove', 920, [second, first]);
        tell(row, 'touchend', 930, [first], [second]);
        expect(sheet()?.style.transform).toBe('translateY(100px)');
        // The end is sent to the removed row, out of the panel's reach; it is heard because
        // `followFinger` listens at the touched element itself.
        row.remove();
      },
    });
    expect([isOverlayRouteOpen(), sheet()?.style.transform]).toEqual([true, '']);
  });

  test('whose list is scrolled down scrolls up again', async () => {
    void showSheet(() => <Filter />, { draggable: true });
    const list = await until(() => sheet()?.querySelector('ul'));
    // `useDragDown` leaves the finger to the list when something around the touched element is
    // scrolled; otherwise these 300 px would close the sheet.
    list.scrollTop = 200;
    await pull('li', '0,50,0 0,350,1000');
    expect(isOverlayRouteOpen()).toBe(true);
  });
});
