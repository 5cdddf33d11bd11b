import type { ReactNode } from 'react';
import { createRoot, type Root } from 'react-dom/client';
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test } from 'vitest';

import { see, until } from '#app/testing.tsx';

import { applyLanguageCode } from '../language.ts';
import { currentRouteName, pushPage, replaceAllPages } from './navigation.ts';
import { OverlayHost } from './OverlayHost.tsx';
import { isOverlayRouteOpen, showSheet } from './overlays.ts';
import { PageStack } from './PageStack.tsx';

type Point = readonly [x: number, y: number];

/** Where the finger goes, from point to point: "5,400 200,400". */
const pointsOf = (way: string): Point[] =>
  way.split(' ').map((point) => {
    const [x = 0, y = 0] = point.split(',').map(Number);
    return [x, y];
  });

const [width, height] = [390, 844];
/** In a wide window, the app is a column in its middle. */
const columnStart = 300;

let root: Root;
beforeAll(() => {
  Object.assign(HTMLElement.prototype, {
    animate: () => ({ finished: Promise.resolve() }),
    getBoundingClientRect: () => new DOMRect(columnStart, 0, width, height),
  });
  root = createRoot(document.body.appendChild(document.createElement('div')));
  const pages = {
    MainShell: async () => () => <h1>Home</h1>,
    FaqPage: async () => () => (
      <>
        <h1>Questions</h1>
        <div data-takes-fingers="true">Photo</div>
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
afterEach(() => applyLanguageCode('en'));
afterAll(() => root.unmount());

/** The time counts from the moment at which the finger comes down. */
function tell(target: Element, kind: string, milliseconds: number, details: object): void {
  const event = Object.assign(new Event(kind, { bubbles: true, cancelable: true }), details);
  target.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: 60_000 + milliseconds }));
}

describe('a page under a finger', () => {
  const touch = ([x, clientY]: Point, pointerId = 1, pointerType = 'touch') => ({
    ...{ clientX: columnStart + x, clientY, pointerId, pointerType },
  });

  async function swipe(
    way: string,
    milliseconds: number,
    { at = 'h1', as = 'touch', end = 'pointerup' } = {},
  ) {
    const target = await until(() => document.querySelector(`[data-page="FaqPage"] ${at}`));
    const [start = [0, 0], ...further] = pointsOf(way);
    tell(target, 'pointerdown', 0, touch(start, 1, as));
    for (const point of further) tell(target, 'pointermove', 0, touch(point));
    tell(target, end, milliseconds, touch(further.at(-1) ?? start));
  }

  test.each<[how: string, way: string, milliseconds: number, goes: boolean, details?: object]>([
    ['is swiped far from the edge', '5,400 200,400', 1000, true],
    ['is swiped a little', '5,400 100,400', 1000, false],
    ['is flung', '5,400 100,400', 100, true],
    ['is swiped from its middle', '100,400 350,400', 100, false],
    ['is scrolled at its edge', '5,400 8,440 200,440', 100, false],
    ['is pulled with a mouse', '5,400 200,400', 100, false, { as: 'mouse' }],
    ['is swiped where a photo is moved', '5,400 200,400', 100, false, { at: 'div' }],
    ['loses the finger to the system', '5,400 200,400', 100, false, { end: 'pointercancel' }],
  ])('that %s', async (_how, way, milliseconds, goes, details = {}) => {
    void pushPage('FaqPage');
    await see('Questions');
    await swipe(way, milliseconds, details);
    expect(currentRouteName()).toBe(goes ? 'MainShell' : 'FaqPage');
  });

  test('goes the other way in Arabic', async () => {
    applyLanguageCode('ar');
    void pushPage('FaqPage');
    await see('Questions');
    await swipe('5,400 200,400', 100);
    expect(currentRouteName()).toBe('FaqPage');
    await swipe('385,400 190,400', 100);
    expect(currentRouteName()).toBe('MainShell');
  });

  test('stays below its sheet, and for two fingers', async () => {
    void pushPage('FaqPage');
    await see('Questions');
    const page = await until(() => document.querySelector('[data-page="FaqPage"] h1'));
    tell(page, 'pointerdown', 0, touch([5, 400]));
    tell(page, 'pointermove', 0, touch([200, 400]));
    tell(page, 'pointerdown', 0, touch([100, 500], 2));
    tell(page, 'pointerup', 100, touch([200, 400]));
    expect(currentRouteName()).toBe('FaqPage');
    void showSheet(() => <h2>Sure?</h2>);
    await see('Sure?');
    await swipe('5,400 200,400', 100);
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
  async function pull(at: string, way: string, milliseconds: number): Promise<string | undefined> {
    const target = await until(() => sheet()?.querySelector(at));
    const finger = ([x, clientY]: Point) => ({ touches: [{ clientX: columnStart + x, clientY }] });
    const [start = [0, 0], ...further] = pointsOf(way);
    tell(target, 'touchstart', 0, finger(start));
    for (const point of further) tell(target, 'touchmove', 0, finger(point));
    const followed = sheet()?.style.transform;
    tell(target, 'touchend', milliseconds, { touches: [] });
    return followed;
  }

  test.each<[how: string, way: string, milliseconds: number, followed: string, goes: boolean]>([
    ['is pulled far', '0,50 0,350', 2000, 'translateY(300px)', true],
    ['is pulled a little', '0,50 0,250', 2000, 'translateY(200px)', false],
    ['is flung', '0,50 0,150', 100, 'translateY(100px)', true],
    ['is only touched', '0,50 0,65', 10, 'translateY(15px)', false],
    ['is pushed up', '0,350 0,50', 100, '', false],
    ['is pulled in a curve', '0,50 6,60 80,350', 2000, 'translateY(300px)', true],
    ['is swiped across', '0,50 10,55 10,350', 100, '', false],
  ])('that %s', async (_how, way, milliseconds, followed, goes) => {
    void showSheet(() => <Filter />, { draggable: true });
    expect(await pull('li', way, milliseconds)).toBe(followed);
    expect(isOverlayRouteOpen()).toBe(!goes);
    if (!goes) expect(sheet()?.style.transform).toBe('');
  });

  test.each([
    ['li', {}, { draggable: true }, true],
    ['li', {}, {}, false],
    ['input', {}, { draggable: true }, false],
    ['li', { hasGrip: true }, { draggable: true }, false],
    ['[data-grip]', { hasGrip: true }, { draggable: true }, true],
  ])('that is pulled at "%s", %o, %o, goes: %s', async (at, content, look, goes) => {
    void showSheet(() => <Filter {...content} />, look);
    await pull(at, '0,50 0,350', 1000);
    expect(isOverlayRouteOpen()).toBe(!goes);
  });

  test('whose list is scrolled down scrolls up again', async () => {
    void showSheet(() => <Filter />, { draggable: true });
    const list = await until(() => sheet()?.querySelector('ul'));
    list.scrollTop = 200;
    await pull('li', '0,50 0,350', 1000);
    expect(isOverlayRouteOpen()).toBe(true);
  });
});
