/*
 * Shows page frames, a hint, lists and cards in the test app, then compares what can be read there
 * and what a press calls. Most tests are tables whose rows bring the element to show and the words
 * expected from it. `inOneLine` and `text` give the page as plain words, with labelled parts such
 * as the back arrow in brackets, and `press` finds a button by such words. The last test puts its
 * own `IntersectionObserver` in place of the browser's, so that nothing has to be scrolled.
 */
import { type ReactNode, useState } from 'react';
import { expect, test, vi } from 'vitest';

import { appForTests, inOneLine, press, pressAll, pressKey, see, text } from '#app/testing.tsx';
import { CityEntry } from '#backend/models/configuration.ts';
import type { Loading, LoadingFailure } from '#core/loading.ts';
import { goBack, pushPage, systemBack } from '#core/navigation/navigation.ts';

import { ImageTile } from '../cards/ImageTile.tsx';
import { OptionTile } from '../cards/OptionTile.tsx';
import { EmptyStateCard } from '../feedback/EmptyStateCard.tsx';
import { LoadedView } from '../feedback/LoadedView.tsx';
import { CityListPage } from '../lists/CityListPage.tsx';
import { LanguageList } from '../lists/LanguageList.tsx';
import { CoachMark } from './CoachMark.tsx';
import { CollapsingHeaderPage } from './CollapsingHeaderPage.tsx';
import { HeaderPage } from './HeaderPage.tsx';
import { LargeTitlePageFrame } from './LargeTitlePageFrame.tsx';
import { PageAppBar } from './PageAppBar.tsx';
import { PlainPage } from './PlainPage.tsx';
import { StepPage } from './StepPage.tsx';

const app = appForTests();

const texts = { title: 'Cards', subtitle: 'Yours' };
const rest = { footer: <p>Foot</p>, children: 'Body' };

// A title stands there twice where a small one comes once the large one has scrolled away.
test.each<{ page: ReactNode; read: string }>([
  {
    page: <HeaderPage {...texts} {...rest} showBack showClose />,
    read: '[Back] [Close] Cards Yours Body Foot',
  },
  { page: <HeaderPage>Body</HeaderPage>, read: 'Body' },
  {
    page: <CollapsingHeaderPage headerHeight={200} {...texts} {...rest} showBack showClose />,
    read: '[Back] Cards [Close] Cards Yours Body Foot',
  },
  { page: <CollapsingHeaderPage headerHeight={200}>Body</CollapsingHeaderPage>, read: 'Body' },
  { page: <LargeTitlePageFrame {...texts} {...rest} />, read: '[Back] Cards Cards Yours Body Foot' },
  {
    page: <PageAppBar expandedHeight={200} {...texts} {...rest} action={<p>Edit</p>} stickyHeader="Tabs" />,
    read: '[Back] Cards Edit Cards Yours Tabs Body Foot',
  },
  {
    page: <StepPage title="Photos" {...rest} step={{ number: 3, total: 8 }} end={<p>Tips</p>} />,
    read: '[Back] Photos Tips Photos [Steps] 3/8 Body Foot',
  },
  { page: <PlainPage {...rest} end={<p>Tips</p>} />, read: '[Back] Tips Body Foot' },
  { page: <PlainPage {...rest} start={null} />, read: 'Body Foot' },
])('a page shows all that it is given: "$read"', async ({ page, read }) => {
  await app.show(page);
  // The words come in the order of the markup, and those under `aria-hidden` count too.
  // `CollapsingFrame` has its bar before its header, hence "[Back] Cards [Close] Cards Yours": the
  // small title stands between the buttons, the large one after them.
  expect(inOneLine()).toBe(read);
});

test.each<{ page: (way: () => void) => ReactNode; button: string }>([
  { page: (way) => <HeaderPage showClose onClose={way} {...rest} />, button: 'Close' },
  {
    page: (way) => <CollapsingHeaderPage headerHeight={9} showClose onClose={way} {...rest} />,
    button: 'Close',
  },
  {
    page: (way) => <CollapsingHeaderPage headerHeight={9} showBack onBack={way} {...rest} />,
    button: 'Back',
  },
])('a page decides itself where its way out leads: %#', async ({ page, button }) => {
  // Each case gets a fresh spy, so that a call from another case can't count. That is why `page`
  // is a function that takes the way out.
  const leave = vi.fn();
  await app.show(page(leave));
  await press(button);
  expect(leave).toHaveBeenCalledOnce();
});

test.each<[way: string, leave: () => unknown]>([
  ['it is understood', () => press('Got it')],
  ['the member goes back', systemBack],
  ['the member presses Escape', () => pressKey('Escape')],
])('a hint covers the page until %s', async (_way, leave) => {
  // `CoachMark` only tells that it should end; its owner has to stop drawing it, and its cleanup
  // then takes `inert` off what it covered. The button must be its sibling, since the mark covers
  // the other children of its parent element.
  function Hinted(): ReactNode {
    const [isHinted, setHinted] = useState(true);
    const end = () => setHinted(false);
    return (
      <>
        <button type="button">Rent</button>
        {isHinted && (
          <CoachMark words="Choose your days here" onEnd={end}>
            <button type="button" onClick={end}>
              Got it
            </button>
          </CoachMark>
        )}
      </>
    );
  }
  await app.show(<Hinted />);
  // Rent comes before the mark in the markup, so it is the first button found.
  const rent = document.querySelector('button');
  // `text` lists Rent even while it is inert, so the attribute has to be checked by itself.
  expect([rent?.hasAttribute('inert'), text()]).toEqual([true, 'Rent\n[Choose your days here]\nGot it']);
  // The mark itself took the focus when it came, not the button in it, so Enter must leave the
  // hint standing. Its own key listener sits on the nearest `[data-page]` around it and answers
  // Escape only.
  await pressKey('Enter');
  await see('Got it');
  await leave();
  await press('Rent');
  // The whole text is compared, so neither the mark's label nor its button may be left.
  expect(text()).toBe('Rent');
});

/**
 * Shared by all cases of the table below. As each expects another value, a call left from an
 * earlier case can't pass for the one awaited.
 */
const choose = vi.fn();
/**
 * The name serves as id too, so the spy is told "Abha" when Abha is tapped. Only Buraydah can't be
 * had.
 */
const cities = ['Abha', 'Buraydah', 'Taif'].map((cityname) =>
  CityEntry.of({ id: cityname, cityname, isAvailable: cityname !== 'Buraydah' }),
);

// In `read`, ✓ stands before what is chosen in a list and ✗ before what can't be had. Tents has
// `selectable` false as Bags does, but it is selected, so it bears no ✗ and a tap still reaches
// `onTap`.
test.each<{ view: ReactNode; read: string; tap: string; chosen: string }>([
  {
    view: <CityListPage cities={cities} chosenId="Taif" onChoose={({ id }) => choose(id)} />,
    read: 'Abha ✗ Buraydah Coming Soon ✓ Taif',
    tap: 'Abha',
    chosen: 'Abha',
  },
  { view: <LanguageList onChoose={choose} />, read: '✓ English العربية', tap: 'العربية', chosen: 'ar' },
  {
    view: (
      <>
        <ImageTile url={null} caption="Tents" selected selectable={false} onTap={() => choose('tents')} />
        <ImageTile url={null} caption="Bags" selected={false} selectable={false} onTap={() => {}} />
      </>
    ),
    read: 'Tents ✗ Bags',
    tap: 'Tents',
    chosen: 'tents',
  },
  {
    view: <OptionTile color="red" picture={null} label="I lend" value onTap={() => choose('lending')} />,
    read: 'I lend',
    tap: 'I lend',
    chosen: 'lending',
  },
])('a tap chooses among what can be had: $chosen', async ({ view, read, tap, chosen }) => {
  await app.show(view);
  expect(inOneLine()).toContain(read);
  await press(tap);
  expect(choose).toHaveBeenLastCalledWith(chosen);
});

test('an empty list says what to do, and something new each time that the member comes back to it', async () => {
  const [rent, past] = [vi.fn(), vi.fn()];
  const card = {
    title: 'Rent something',
    buttonLabel: 'HOME',
    heading: 'Tovark says',
    picture: 'images/tips_img_1',
  };
  await app.show(<EmptyStateCard {...card} onPressed={rent} onPastRentals={past} />);
  const before = text();
  await pressAll('HOME', 'Past Rentals');
  expect([rent.mock.calls.length, past.mock.calls.length]).toEqual([1, 1]);
  void pushPage('FaqPage');
  // Waits until the other page has come, so that going back really returns to the card.
  await see('[Back]');
  goBack();
  await see('Tovark says');
  expect(text()).not.toBe(before);
  // Without `onPastRentals` the second button is gone, which the comparison of the whole line
  // proves.
  await app.show(<EmptyStateCard {...card} onPressed={rent} aboutLending />);
  expect(inOneLine()).toBe('Rent something HOME Tovark says by lending out your stuff');
});

// A refusal offers only the way out, while the unreachable kind offers another try. With
// `isAnswered` the title is "Error" and the message is shown, yet the button remains RETRY.
test.each<[failure: LoadingFailure, title: string, button: string]>([
  [{ kind: 'refused', message: 'It was deleted.' }, 'Error It was deleted.', 'TO MY ITEMS'],
  [{ kind: 'unreachable', message: '' }, 'Poor Connection Poor network connection.', 'RETRY'],
  [{ kind: 'unreachable', message: 'Busy.', isAnswered: true }, 'Error Busy.', 'RETRY'],
])('what can’t be loaded says why, and offers what may help: %o', async (failure, title, button) => {
  const [load, leave] = [vi.fn(), vi.fn()];
  // Loading is over and brought no value, so the view has only the failure to go by.
  const loading: Loading<string> = { value: undefined, isLoading: false, failure, load };
  await app.show(
    <LoadedView loading={loading} onLeave={leave} leaveLabel="To my items">
      {(value) => value}
    </LoadedView>,
  );
  expect(inOneLine()).toContain(title);
  await press(button);
  // Both spies are counted, so that a button which also called the other one would fail: RETRY
  // gives [1, 0], leaving gives [0, 1].
  expect([load.mock.calls.length, leave.mock.calls.length]).toEqual(button === 'RETRY' ? [1, 0] : [0, 1]);
});

// The late element comes by drawing the same page again, so the frame has to look for it anew.
// `PlainPage` does so when its children change. In `PageAppBar` the subtitle raises the header
// from 150 to 175, and `CollapsingFrame` starts its effect again for the new height.
test.each<[what: string, page: (isLoaded: boolean) => ReactNode]>([
  ['title', (isLoaded) => <PlainPage>{isLoaded && <h1>Late</h1>}</PlainPage>],
  ['line', (isLoaded) => <PageAppBar subtitle={isLoaded ? 'Late' : undefined}>Cards</PageAppBar>],
])('a %s that comes when its page is loaded isn’t seen cut either', async (_what, page) => {
  /** Everything reaches out of its page at the top. */
  class Sight extends IntersectionObserver {
    readonly #tell: IntersectionObserverCallback;
    constructor(tell: IntersectionObserverCallback) {
      super(tell);
      this.#tell = tell;
    }
    /**
     * Answers at once and doesn't call the browser's own `observe`, so the callback hears of
     * nothing but the made-up entry.
     */
    override observe(target: Element): void {
      // The element reaches from -5 to 4 and its root from 0 to 99, so the upper edge of the root
      // cuts it.
      const [boundingClientRect, rootBounds] = [new DOMRect(0, -5, 9, 9), new DOMRect(0, 0, 9, 99)];
      this.#tell([{ target, boundingClientRect, rootBounds } as unknown as IntersectionObserverEntry], this);
    }
  }
  // Has to come before the page is shown, since effects take whichever observer is global when
  // they run.
  vi.stubGlobal('IntersectionObserver', Sight);
  function Loading(): ReactNode {
    const [isLoaded, setLoaded] = useState(false);
    return (
      <>
        {page(isLoaded)}
        <button onClick={() => setLoaded(true)}>Load</button>
      </>
    );
  }
  await app.show(<Loading />);
  await press('Load');
  // Before the press the page held neither a heading nor a subtitle, so the element found can only
  // be the late one.
  expect(document.querySelector('[data-cut="true"]')?.textContent).toBe('Late');
});
