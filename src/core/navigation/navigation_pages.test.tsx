/*
 * Draws PageStack and OverlayHost once, with small pages of its own, and checks what is in the
 * document, where the focus is and which taps count. The tests press buttons or call the
 * navigation functions, then wait until the drawing has followed. The hosts, the stack and
 * `drawRewards` are shared by all tests, and before each one replaceAllPages begins again with
 * MainShell. Some tests stop the timers and move them by hand; those about quick taps set the
 * clock and the time stamps of the clicks.
 */
import { type ReactNode, useState } from 'react';
import { createRoot, type Root } from 'react-dom/client';
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';

import { click, type Pointer, press, pressAll, see, text, type } from '#app/testing.tsx';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';

import { applyLanguageCode, pair } from '../language.ts';
import {
  closePage,
  currentRouteName,
  preparePage,
  pushPage,
  pushPageFromBottom,
  replaceAllPages,
  replacePage,
  systemBack,
} from './navigation.ts';
import { OverlayHost } from './OverlayHost.tsx';
import { isOverlayRouteOpen, showBar, showDialog, showDialogWhile, showSheet } from './overlays.ts';
import { PageStack, type PageTable, useBackAction, useIsPrepared, useIsTop, usePage } from './PageStack.tsx';
import { ignoreSecondTaps } from './second_tap.ts';
import { currentStack, topRoute } from './stack.ts';

/**
 * What RewardsPage shows. The page calls this at each drawing, so a test sets it first and then
 * opens the page. Contents with state are components of their own, so the page itself calls no
 * hooks, whichever function is set.
 */
let drawRewards: () => ReactNode = () => <h1>Rewards</h1>;
/**
 * How the next loads in afterItsCode end: each takes one answer off the front. One that rejects
 * makes the load fail, one that is pending holds it up, and with none left the page comes without
 * delay.
 */
const code = { answers: [] as (() => Promise<void>)[] };

/**
 * FavoritesPage and MessagesInboxPage are opened by one test each, so their code can't be there
 * already when its loading is looked at.
 */
const pages: Partial<PageTable> = {
  MainShell: async () => Home,
  ProductDetailsScreen: async () => Item,
  RewardsPage: async () => () => drawRewards(),
  FaqPage: async () => () => <h1>Questions</h1>,
  FavoritesPage: () => afterItsCode(() => <h1>Favorites</h1>),
  MessagesInboxPage: () => afterItsCode(() => <h1>Messages</h1>),
};

async function afterItsCode(page: () => ReactNode): Promise<() => ReactNode> {
  await code.answers.shift()?.();
  return page;
}

function Home(): ReactNode {
  // Prepared is told before the other two, since a prepared page isn't on top either and would
  // otherwise read "covered".
  const [isTop, isPrepared] = [useIsTop(), useIsPrepared()];
  const [answer, setAnswer] = useState('');
  // A page closed without a result gives undefined, which String turns into that word, so the
  // output tells an empty answer from none so far.
  const open = async (): Promise<void> =>
    setAnswer(String(await pushPage('ProductDetailsScreen', { productId: 'tent' })));
  return (
    <>
      <h1>{pair('Home', 'الرئيسية')}</h1>
      <p>{isPrepared ? 'prepared' : isTop ? 'on top' : 'covered'}</p>
      <button onClick={() => void open()}>Open the tent</button>
      <output>{answer}</output>
    </>
  );
}

function Item({ productId }: { productId: string }): ReactNode {
  const { close } = usePage<string>();
  const [note, setNote] = useState('');
  // Until the note is empty, nobody loses it by going back.
  useBackAction(() => {
    // This doesn't change the `note` of the current drawing, so the line below still sees the old
    // text. With text there, back is dealt with and the page stays; the next time the note is
    // empty, the answer is false, and the page closes.
    setNote('');
    return note !== '';
  });
  return (
    <>
      <h1>{productId}</h1>
      <input aria-label="Note" value={note} onChange={({ currentTarget }) => setNote(currentTarget.value)} />
      <button onClick={() => close(`kept ${productId}`)}>Keep it</button>
    </>
  );
}

let root: Root;
// One root serves all tests, so pages really come and go in a running app rather than in a new one
// each time.
beforeAll(() => {
  ignoreSecondTaps();
  root = createRoot(document.body.appendChild(document.createElement('div')));
  root.render(
    <>
      <PageStack
        pages={pages}
        waitingPage="On its way"
        missingPage={(retry) => <button onClick={() => void retry()}>Try again</button>}
        brokenPage={(redraw) => <button onClick={redraw}>Draw again</button>}
      />
      <OverlayHost brokenContent={(close) => <button onClick={() => close()}>Close it</button>} />
    </>,
  );
});
beforeEach(async () => {
  // The pages of the last test go, and sheets that it left open go with them. Waiting for "on top"
  // keeps a test from pressing buttons before Home is there.
  replaceAllPages('MainShell');
  await see('on top');
});
afterAll(() => root.unmount());

const pageNamed = (name: string) => document.querySelector<HTMLElement>(`[data-page="${name}"]`);
/** Where the focus is, as a screen reader says it. */
function place(): string {
  const at = document.activeElement;
  // A missing reference looks up the empty id, finds nothing, and leaves the element's own text as
  // its name. A sheet with title and message reads "DIV Error: Nobody answers.", a plain button
  // "BUTTON Later".
  const [title, message] = ['aria-labelledby', 'aria-describedby'].map(
    (reference) => document.getElementById(at?.getAttribute(reference) ?? '')?.textContent,
  );
  return `${at?.tagName} ${title ?? at?.textContent}${message ? `: ${message}` : ''}`;
}

const dialogs = () => [...document.querySelectorAll<HTMLElement>('[role="dialog"]')];

/** From here on, time stands still until `pass` is called. */
const stopTime = () => vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });

async function pass(milliseconds: number): Promise<void> {
  // setImmediate isn't among the functions that stopTime replaces, so these turns still pass and
  // let promises and drawing go on while the timers stand still.
  const draw = async () => {
    for (let turn = 0; turn < 5; turn += 1) await new Promise(setImmediate);
  };
  // What is due to be drawn may set timers of its own, and these have to exist before the clock
  // moves, or the time would not count for them.
  await draw();
  vi.advanceTimersByTime(milliseconds);
  await draw();
}

test('a page answers who has opened it, and lies above that one until then', async () => {
  await press('Open the tent');
  await see('Keep it');
  expect(pageNamed('MainShell')?.textContent).toContain('covered');
  expect(pageNamed('MainShell')?.getAttribute('aria-hidden')).toBe('true');
  await press('Keep it');
  // The result passes from `close` through the promise of pushPage into Home's output.
  expect(await see('kept tent')).toContain('on top');
  expect(pageNamed('ProductDetailsScreen')).toBeNull();
});

test('what is typed in a page stays while another one covers it, and a page may keep who goes back by accident', async () => {
  await press('Open the tent');
  await type('Note', 'for the weekend');
  void pushPageFromBottom('FaqPage');
  await see('Questions');
  systemBack();
  await see('Keep it');
  // The page was only covered, not taken down, so the state of its input is still there.
  expect(document.querySelector('input')?.value).toBe('for the weekend');
  // The back action of Item empties the note and answers true, so this step leaves the page open.
  systemBack();
  expect(currentRouteName()).toBe('ProductDetailsScreen');
  // The step after this one closes the page only when the back action has been drawn with the
  // empty note; before that it would still see the old text.
  await expect.poll(() => document.querySelector('input')?.value).toBe('');
  systemBack();
  await see('Home');
});

test('a page whose code is on its way leaves the screen to the one before it, though not for long', async () => {
  const arrival = Promise.withResolvers<void>();
  code.answers = [() => arrival.promise];
  stopTime();
  replacePage('FavoritesPage');
  // One millisecond short of half a second: the new page still waits unseen, and MainShell keeps
  // the screen.
  await pass(499);
  expect(pageNamed('FavoritesPage')?.dataset['waiting']).toBe('true');
  expect(pageNamed('MainShell')?.dataset['sight']).toBe('shown');
  // At 500 ms in all, the waiting page takes the screen, and the replaced one is gone from the
  // document.
  await pass(1);
  expect(pageNamed('FavoritesPage')?.dataset['waiting']).toBe('false');
  expect([text(), pageNamed('MainShell')]).toEqual(['On its way', null]);
  arrival.resolve();
  await pass(0);
  expect(text()).toBe('Favorites');
});

test('a page whose code can’t be had is there once it comes', async () => {
  const fail = () => Promise.reject(new Error('No connection'));
  // The first load and the first "Try again" use up these two failures; the second "Try again"
  // finds the list empty and gets the page.
  code.answers = [fail, fail];
  void pushPage('MessagesInboxPage');
  await pressAll('Try again', 'Try again');
  await see('Messages');
});

test('a page that can’t be drawn takes no other along, and can be drawn again', async () => {
  drawRewards = () => {
    throw new Error('This can’t be drawn.');
  };
  void pushPage('RewardsPage');
  await see('Draw again');
  // Set before the button is pressed, since drawing again calls the function that is there by
  // then. It also leaves a heading that can be drawn to the tests after this one.
  drawRewards = () => <h1>Rewards</h1>;
  await press('Draw again');
  await see('Rewards');
  systemBack();
  await see('on top');
});

test('a page that is prepared behind the first one takes its place without being drawn anew', async () => {
  replaceAllPages('RewardsPage');
  await see('Rewards');
  preparePage('MainShell');
  // Asked for while MainShell is prepared already, so it is ignored, and no FaqPage is found
  // below.
  preparePage('FaqPage');
  await expect.poll(() => pageNamed('MainShell')?.textContent).toContain('prepared');
  expect([text(), pageNamed('FaqPage'), currentRouteName()]).toEqual(['Rewards', null, 'RewardsPage']);
  const prepared = pageNamed('MainShell');
  // The prepared route is opened with its key unchanged, so React keeps its element; the check for
  // the very same node below would fail if the page were drawn anew.
  replaceAllPages('MainShell');
  await see('on top');
  expect(pageNamed('MainShell')).toBe(prepared);
  expect(pageNamed('RewardsPage')).toBeNull();
});

test('all open pages and sheets speak the language that is chosen', async () => {
  void showSheet(() => <h2>{pair('Sure?', 'متأكد؟')}</h2>);
  await see('Sure?');
  applyLanguageCode('ar');
  await see('متأكد؟');
  expect(pageNamed('MainShell')?.textContent).toContain('الرئيسية');
  // The language outlives this test, so it is set back for those that follow.
  applyLanguageCode('en');
});

describe('a sheet', () => {
  // The barrier is what lies around the sheet; a tap there closes only a sheet that is
  // `dismissible`.
  const tapBeside = () => document.querySelector<HTMLElement>('[data-testid="barrier"]')?.click();
  const pressEscape = () =>
    dialogs()
      .at(-1)
      ?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));

  // The third entry is the look the sheet is opened with, the last tells whether it closes.
  // `refusesBack` holds off Escape just as it holds off the back action.
  test.each([
    ['a tap beside it', tapBeside, {}, false],
    ['a tap beside it, where it may be left so', tapBeside, { dismissible: true }, true],
    ['Escape', pressEscape, {}, true],
    ['Escape, while something is under way', pressEscape, { refusesBack: true }, false],
    ['another key', () => dialogs()[0]?.dispatchEvent(new KeyboardEvent('keydown', { key: 'a' })), {}, false],
  ])('and %s', async (_what, leave, look, closes) => {
    const closed = vi.fn();
    void showSheet(() => <h2>Sure?</h2>, look).then(closed);
    await see('Sure?');
    leave();
    // The stack changes at once, while the dialog goes from the document a little later, so only
    // the next check polls.
    expect(isOverlayRouteOpen()).toBe(!closes);
    await expect.poll(() => dialogs().length).toBe(closes ? 0 : 1);
    expect(closed).toHaveBeenCalledTimes(closes ? 1 : 0);
  });

  test('waits on its page while another one covers that, and answers who has asked', async () => {
    const answer = showSheet<string>((close) => <button onClick={() => close('yes')}>Yes</button>);
    await see('Yes');
    void pushPage('FaqPage');
    await see('Questions');
    // The sheet is out of reach together with its page, although it is still open.
    expect([dialogs()[0]?.parentElement?.inert, pageNamed('FaqPage')?.inert]).toEqual([true, false]);
    // The page slides over both.
    const below = Number(pageNamed('MainShell')?.style.zIndex);
    // With the page at layer n, its sheet is at n + 1 and the next page at n + 2. whatLiesBelow
    // counts on this order when it looks for the sheets that give way with their page.
    const above = [dialogs()[0]?.parentElement, pageNamed('FaqPage')].map((each) => each?.style.zIndex);
    expect(above).toEqual([String(below + 1), String(below + 2)]);
    // Closes FaqPage and not the sheet, which lies below it and can then be answered.
    systemBack();
    await press('Yes');
    await expect(answer).resolves.toBe('yes');
    await see('on top');
  });

  test('that can’t be drawn can be closed, and leaves its page as it was', async () => {
    const answer = showDialog(() => {
      throw new Error('This can’t be drawn.');
    });
    await press('Close it');
    // The button that stands in for the broken content calls `close` without a result.
    await expect(answer).resolves.toBeUndefined();
    await see('on top');
  });

  test('takes all taps from its page, the uppermost from those below it', async () => {
    for (const name of ['First', 'Second']) void showDialog(() => <h2>{name}</h2>, { label: name });
    await see('Second');
    // The sheet is there first, and takes the taps from its first moment.
    await expect.poll(() => pageNamed('MainShell')?.inert).toBe(true);
    // Only the uppermost of the two takes taps; the page below both is out of reach as well.
    expect(dialogs().map((each) => each.parentElement?.inert)).toEqual([true, false]);
    systemBack();
    await see('First');
    expect(dialogs().map((each) => each.getAttribute('aria-label'))).toEqual(['First']);
  });
});

test('what takes a moment is covered at once, and told only when it lasts', async () => {
  const work = Promise.withResolvers<void>();
  stopTime();
  void showDialogWhile(work.promise, () => <p>One moment</p>, { appearsLate: true });
  const isLate = () => dialogs()[0]?.parentElement?.dataset['unseen'];
  // Up to 199 ms the cover is in the document but marked unseen; the next millisecond makes it
  // 200, and it shows.
  await pass(199);
  expect(isLate()).toBe('true');
  await pass(1);
  expect(isLate()).toBe('false');
  // What covers running work can't be left by going back, so the dialog is still counted; it goes
  // when the work ends.
  systemBack();
  await pass(0);
  expect(dialogs()).toHaveLength(1);
  work.resolve();
  await pass(0);
  expect(dialogs()).toHaveLength(0);
});

test('notices come one after the other, each once, and go by themselves or at a tap', async () => {
  const notice = () => document.querySelector<HTMLElement>('[role="alert"]');
  stopTime();
  // The second "Saved" and "Sent" come while the first ones are still shown or waiting, and are
  // dropped. That leaves Saved, Sent and Shared.
  for (const words of ['Saved', 'Sent', 'Saved', 'Sent', 'Shared']) showBar(words, () => words);
  await pass(0);
  expect(notice()?.textContent).toBe('Saved');
  await pass(3999);
  expect(notice()?.dataset['leaving']).toBe('false');
  // Completes the 4000 ms of the first notice. The pass after it lets that notice go and the next
  // one come in.
  await pass(1);
  await pass(0);
  expect(notice()?.textContent).toBe('Sent');
  notice()?.click();
  await pass(0);
  await pass(0);
  expect(notice()?.textContent).toBe('Shared');
  await pass(4000);
  await pass(0);
  expect(notice()).toBeNull();
});

test('who goes by the keyboard, or hears the app, is led from page to page and back to where they were', async () => {
  // The first button in the document is Home's "Open the tent". It is the last place that the
  // focus has to find again, after all sheets and the page have closed.
  const opener = document.querySelector('button');
  opener?.focus();
  opener?.click();
  await expect.poll(place).toBe('MAIN tent');
  document.querySelector('input')?.focus();
  void showSheet(() => <h2>Sure?</h2>);
  await expect.poll(place).toBe('DIV Sure?');
  // The Tab key finds what lies behind it.
  opener?.focus();
  // Looked at without waiting: the sheet has to take the focus back before focus() returns.
  expect(place()).toBe('DIV Sure?');
  systemBack();
  await expect.poll(() => document.activeElement?.tagName).toBe('INPUT');
  void showSheet(() => ['Sooner', 'Later'].map((label) => <button key={label}>{label}</button>));
  await see('Later');
  // The last button in the document is "Later", in the sheet that is open. The sheet above it has
  // to give the focus back there, and not to the page.
  [...document.querySelectorAll('button')].at(-1)?.focus();
  void showSheet(() => <h2>How much later?</h2>);
  await expect.poll(place).toBe('DIV How much later?');
  systemBack();
  await expect.poll(place).toBe('BUTTON Later');
  systemBack();
  await expect.poll(() => document.activeElement?.tagName).toBe('INPUT');
  // A sheet without a title is called by what it says; a field that is off meanwhile can't have the focus again.
  void showSheet(() => <p data-message>All is well.</p>);
  // The message serves as the name, so it isn't told a second time after a colon.
  await expect.poll(place).toBe('DIV All is well.');
  // Done while the sheet is open, so the place to return to can no longer take the focus and the
  // page takes it instead.
  document.querySelector('input')?.setAttribute('disabled', '');
  systemBack();
  await expect.poll(place).toBe('MAIN tent');
  systemBack();
  await expect.poll(place).toBe('BUTTON Open the tent');
});

test('who taps what goes with the tap stays where it was', async () => {
  function Tags(): ReactNode {
    const [tags, setTags] = useState(['Travel', 'Weddings']);
    const remove = (tag: string) => setTags(tags.filter((each) => each !== tag));
    return (
      <section>
        {tags.map((tag) => (
          <button key={tag} onClick={() => remove(tag)}>
            {tag}
          </button>
        ))}
        {tags.length === 0 && <p>No tags</p>}
      </section>
    );
  }
  drawRewards = () => <Tags />;
  void pushPage('RewardsPage');
  await see('Travel');
  // Each button goes with its own click. After the first, the focus is expected on the section,
  // whose text is then just "Weddings"; after the second, on the paragraph that has come in for
  // the last tag.
  for (const [tag, next] of [
    ['Travel', 'SECTION Weddings'],
    ['Weddings', 'P No tags'],
  ] as const) {
    const button = [...document.querySelectorAll('button')].find(({ textContent }) => textContent === tag);
    button?.focus();
    button?.click();
    await expect.poll(place).toBe(next);
  }
});

test('who has said yes stays where the button was, also when it goes only after the back end has answered', async () => {
  function Request(): ReactNode {
    const [isAccepted, setAccepted] = useState(false);
    async function accept(): Promise<void> {
      await showSheet((close) => <button onClick={() => close()}>Yes</button>);
      // The sheet has closed and given the focus back before the button goes. So the button is
      // lost in a second step, as when an answer comes later, and the focus has to move on to the
      // article.
      await expect.poll(place).toBe('BUTTON Accept');
      setAccepted(true);
    }
    return (
      <article>{isAccepted ? 'Accepted' : <button onClick={() => void accept()}>Accept</button>}</article>
    );
  }
  drawRewards = () => <Request />;
  void pushPage('RewardsPage');
  await see('Accept');
  document.querySelector<HTMLElement>('article button')?.focus();
  await pressAll('Accept', 'Yes');
  await expect.poll(place).toBe('ARTICLE Accepted');
});

test('who hears the app is told the title that is in sight, and the message of a sheet', async () => {
  function Tabs(): ReactNode {
    const [shown, setShown] = useState(0);
    // "Loading" is in the document only while it is shown, the other two titles are there
    // throughout. The first "Next" thus takes a title away, while the second changes nothing but
    // `data-selected`, and useNameByTitle has to notice both.
    const titles = ['Loading', 'Mine', 'Others'];
    return (
      <>
        {titles.map((title, index) => (
          <div key={title} data-selected={index === shown}>
            {(index > 0 || shown === 0) && <h1>{title}</h1>}
          </div>
        ))}
        <button onClick={() => setShown(shown + 1)}>Next</button>
      </>
    );
  }
  drawRewards = () => <Tabs />;
  void pushPage('RewardsPage');
  await expect.poll(place).toBe('MAIN Loading');
  for (const title of ['Mine', 'Others']) {
    await press('Next');
    await expect.poll(place).toBe(`MAIN ${title}`);
  }
  void showSheet(() => [
    <h2 key="title">Error</h2>,
    <p key="message" data-message>
      Nobody answers.
    </p>,
  ]);
  // The heading names the sheet and the paragraph marked `data-message` describes it, which
  // `place` puts after the colon.
  await expect.poll(place).toBe('DIV Error: Nobody answers.');
});

describe('two quick taps', () => {
  const buttonNamed = (name: string) =>
    [...document.querySelectorAll('button')].find(({ textContent }) => textContent === name);

  /** After all that has happened before, in whole milliseconds: differences of fractions are inexact. */
  let later = Math.ceil(performance.now()) + 60_000;
  // Ten seconds are more than the latest moment used in a test, 5300 ms, so no tap of one test
  // falls close to those of the next.
  beforeEach(() => void (later += 10_000));
  /** What happens at that moment. */
  async function at(milliseconds: number, happen: () => unknown): Promise<void> {
    // The clock stands at this moment until `happen` has ended, its promise included. What has to
    // be drawn at that moment must therefore be awaited inside it.
    const clock = vi.spyOn(performance, 'now').mockReturnValue(later + milliseconds);
    await happen();
    clock.mockRestore();
  }
  // The click carries the same moment in its time stamp as the clock shows. Without coordinates,
  // all taps are at one place.
  const tap = (name: string, pointer: Pointer, milliseconds: number, how: PointerEventInit = {}) =>
    at(milliseconds, () => click(buttonNamed(name), pointer, { ...how, timeStamp: later + milliseconds }));

  // A browser counts the clicks of a mouse in `detail`, so the second one says 2; the others come
  // without a count.
  test.each<[Pointer, second: PointerEventInit]>([
    ['mouse', { detail: 2 }],
    ['finger', {}],
    ['finger on an iPhone', {}],
    ['pen', {}],
  ])('are one wish, and press nothing on the page below: %s', async (pointer, second) => {
    await press('Open the tent');
    await see('Keep it');
    await tap('Keep it', pointer, 1000);
    // 299 ms after the tap that closed the page, a tap at the same place is still part of it; at
    // 300 ms it is a new one.
    await tap('Open the tent', pointer, 1000 + 299, second);
    expect(currentRouteName()).toBe('MainShell');
    await tap('Open the tent', pointer, 1000 + 300);
    expect(currentRouteName()).toBe('ProductDetailsScreen');
  });

  test('on what stays there are two, also when something is loaded in between', async () => {
    const taps = vi.fn(() => void showDialogWhile(Promise.resolve(), () => 'Loading', { appearsLate: true }));
    drawRewards = () => <button onClick={taps}>More</button>;
    void pushPage('RewardsPage');
    await see('More');
    // Only 100 ms lie between the taps, but the button is the same and still there, so both count.
    // The wait for the cover to go makes sure that the second one isn't stopped by it.
    for (const milliseconds of [2000, 2100]) {
      await tap('More', 'finger', milliseconds);
      await expect.poll(isOverlayRouteOpen).toBe(false);
    }
    expect(taps).toHaveBeenCalledTimes(2);
  });

  test('take one row out of a list, also when it only goes after a loader', async () => {
    const answer = Promise.withResolvers<void>();
    function List(): ReactNode {
      const [rows, setRows] = useState(['Monday', 'Tuesday', 'Wednesday']);
      async function remove(row: string): Promise<void> {
        await showDialogWhile(answer.promise, () => 'Loading', { appearsLate: true });
        setRows((all) => all.filter((each) => each !== row));
      }
      return rows.map((row) => (
        <button key={row} onClick={() => void remove(row)}>
          {row}
        </button>
      ));
    }
    drawRewards = () => <List />;
    void pushPage('RewardsPage');
    await see('Monday');
    await tap('Monday', 'finger', 0);
    // The clock stays at 700 until the row is gone, because the pause counts from the change of
    // the list and not from the tap at 0.
    await at(700, async () => {
      answer.resolve();
      await expect.poll(() => buttonNamed('Monday')).toBeUndefined();
    });
    // 999 is 299 ms after the row went, so Tuesday stays. At 1000 the 300 ms are over, and
    // Wednesday goes.
    await tap('Tuesday', 'finger', 999);
    await tap('Wednesday', 'finger', 1000);
    await expect.poll(() => buttonNamed('Wednesday')).toBeUndefined();
    expect(buttonNamed('Tuesday')).toBeDefined();
  });

  test('are two at two places: a tap on a row that goes, or on "Back", holds up no other', async () => {
    const pick = vi.fn();
    function Days(): ReactNode {
      const [isFree, setFree] = useState(false);
      return (
        <>
          {!isFree && <button onClick={() => setFree(true)}>Free</button>}
          <button onClick={pick}>Pick</button>
          <button onClick={systemBack}>Leave</button>
        </>
      );
    }
    drawRewards = () => <Days />;
    void pushPage('RewardsPage');
    await see('Free');
    await tap('Free', 'finger', 0);
    // 150 ms is too soon for a second tap at the same place, but this one is 100 pixels away and
    // counts.
    await tap('Pick', 'finger', 150, { clientX: 100 });
    expect(pick).toHaveBeenCalled();
    await tap('Leave', 'finger', 1000);
    // The same holds across pages: "Leave" has closed one, and the button below lies elsewhere.
    await tap('Open the tent', 'finger', 1150, { clientX: 100 });
    expect(currentRouteName()).toBe('ProductDetailsScreen');
  });

  test('at the end of a row that moves below the finger lead on through it', async () => {
    const show = vi.fn();
    drawRewards = () =>
      ['First photo', 'Second photo'].map((photo) => (
        <button key={photo} onClick={() => show(photo)}>
          {photo}
        </button>
      ));
    void pushPage('RewardsPage');
    await see('First photo');
    await tap('First photo', 'finger', 0);
    // Says by hand that the second photo now lies where the first was tapped, as after a row has
    // moved on. In the tests that follow there is no such button, and the answer is null.
    document.elementFromPoint = () => buttonNamed('Second photo') ?? null;
    await tap('Second photo', 'finger', 200);
    expect(show).toHaveBeenLastCalledWith('Second photo');
  });

  test('at two places press nothing that has only just come', async () => {
    const pay = vi.fn();
    drawRewards = () => <button onClick={pay}>Pay</button>;
    await tap('Open the tent', 'finger', 0);
    // The page comes at 500 by itself, so the distance of 100 pixels from the last tap doesn't
    // help: 799 is 299 ms after it and too early, 800 is enough.
    await at(500, () => replacePage('RewardsPage'));
    await see('Pay');
    await tap('Pay', 'finger', 799, { clientX: 100 });
    expect(pay).not.toHaveBeenCalled();
    await tap('Pay', 'finger', 800, { clientX: 100 });
    expect(pay).toHaveBeenCalled();
  });

  test('of a mouse that goes on clicking hold it up for one click only', async () => {
    await press('Open the tent');
    await see('Keep it');
    await tap('Keep it', 'mouse', 3000);
    // 400 ms would be long enough for a finger, but `detail` says that the mouse is still in the
    // same double click. The third click is let through, so that quick clicking doesn't block the
    // button for good.
    await tap('Open the tent', 'mouse', 3400, { detail: 2 });
    expect(currentRouteName()).toBe('MainShell');
    await tap('Open the tent', 'mouse', 3800, { detail: 3 });
    expect(currentRouteName()).toBe('ProductDetailsScreen');
  });

  test('press nothing on a sheet that has come by itself meanwhile', async () => {
    const refuse = vi.fn();
    // No tap has led to this sheet. The 300 ms count from its coming, so nobody answers a question
    // they haven't seen.
    await at(5000, () => void showSheet(() => <button onClick={refuse}>No</button>));
    await see('No');
    await tap('No', 'finger', 5000 + 299);
    expect(refuse).not.toHaveBeenCalled();
    await tap('No', 'finger', 5000 + 300);
    expect(refuse).toHaveBeenCalled();
  });

  // `passed` is the time since the button's page came, `pixels` the distance from the last tap. A
  // finger 25 pixels away still counts as the same place and one 40 away doesn't, while for a
  // mouse 25 is elsewhere already. A click with `detail` 0 comes from a key or a screen reader and
  // isn't held up.
  test.each<[what: string, pointer: Pointer, passed: number, pixels: number, detail: number, pays: boolean]>([
    ['in its first second, where they have tapped last', 'finger', 999, 0, 1, false],
    ['in its first second, close to their last tap', 'finger', 999, 25, 1, false],
    ['in its first second, away from their last tap', 'finger', 300, 40, 1, true],
    ['after that', 'finger', 1000, 0, 1, true],
    ['with the third click of a mouse', 'mouse', 500, 0, 3, false],
    ['with a mouse that clicks once more in the first second', 'mouse', 999, 5, 1, false],
    ['with a mouse that has come from elsewhere', 'mouse', 100, 25, 1, true],
    ['at once, by a key or a screen reader', 'finger', 0, 0, 0, true],
  ])(
    'press what commits a member only when they mean it: %s',
    async (_what, pointer, passed, pixels, detail, pays) => {
      const pay = vi.fn();
      drawRewards = () => <AppButton commits label="Pay" onPressed={pay} />;
      await tap('Open the tent', pointer, 0, { clientX: 100 });
      // At the same moment as the tap, so `passed` counts from both the last tap and the coming of
      // the page.
      await at(0, () => replacePage('RewardsPage'));
      // The label is given as "Pay", but AppButton shows it in capitals.
      await see('PAY');
      await tap('PAY', pointer, passed, { clientX: 100 + pixels, detail });
      expect(pay).toHaveBeenCalledTimes(pays ? 1 : 0);
    },
  );

  test('press nothing that commits a member and lay below a sheet until now', async () => {
    const pay = vi.fn();
    drawRewards = () => <AppButton commits label="Pay" onPressed={pay} />;
    void pushPage('RewardsPage');
    await see('PAY');
    void showSheet<void>((close) => <button onClick={() => close()}>Done</button>);
    await see('Done');
    await tap('Done', 'finger', 0);
    // The button was drawn long before, yet the second counts from the moment the sheet uncovered
    // it: refused at 999, taken at 1000.
    await tap('PAY', 'finger', 999);
    expect(pay).not.toHaveBeenCalled();
    await tap('PAY', 'finger', 1000);
    expect(pay).toHaveBeenCalled();
  });

  test('press nothing that commits a member and has just come into an open page', async () => {
    const pay = vi.fn();
    function Order(): ReactNode {
      const [isLoaded, setLoaded] = useState(false);
      return isLoaded ? (
        <AppButton commits label="Pay" onPressed={pay} />
      ) : (
        <button onClick={() => setLoaded(true)}>Load</button>
      );
    }
    drawRewards = () => <Order />;
    void pushPage('RewardsPage');
    await see('Load');
    // `tap` would let the clock go on as soon as the click is done. Here it stands at 0 until the
    // button has been drawn, so that its second begins there.
    await at(0, async () => {
      click(buttonNamed('Load'), 'finger', { timeStamp: later });
      await see('PAY');
    });
    await tap('PAY', 'finger', 999);
    expect(pay).not.toHaveBeenCalled();
    await tap('PAY', 'finger', 1000);
    expect(pay).toHaveBeenCalled();
  });
});

test('a page below can be closed, and the one that covers it stays', async () => {
  void pushPage('RewardsPage');
  // Kept while the page is on top, since closePage needs its key once another page covers it.
  const rewards = topRoute()?.key ?? 0;
  void pushPage('FaqPage');
  await see('Questions');
  closePage(rewards);
  await expect.poll(() => pageNamed('RewardsPage')).toBeNull();
  expect(text()).toBe('Questions');
  // The closed route has left the list as well as the document, and the page above kept its place.
  expect(currentStack().routes.map(({ name }) => name)).toEqual(['MainShell', 'FaqPage']);
});
