/*
 * Drives the kit's parts the way a member does: a test shows a component or opens a page in the
 * one shared app, presses things by their label and reads back the text on the screen. Answers,
 * animations and opened windows are replaced by mocks, so that a test decides when something
 * arrives and can count what was asked for. What is under way stays an unawaited promise while the
 * test goes on pressing, and is awaited at the end for its result.
 */
import { type ReactNode, useState } from 'react';
import { describe, expect, test, vi } from 'vitest';

import { appForTests, isChosen, press, pressKey, see } from '#app/testing.tsx';
import { ContentItem } from '#backend/models/configuration.ts';
import { applyLanguageCode } from '#core/language.ts';
import type { PageOfItems } from '#core/list_pages.ts';
import { type Outcome, useLoadingPages } from '#core/loading.ts';
import { pushPage, systemBack } from '#core/navigation/navigation.ts';

import { MoreMenu } from './buttons/MoreMenu.tsx';
import { TabRow } from './buttons/TabRow.tsx';
import { ProductRating } from './cards/ProductPrice.tsx';
import { whileSending } from './feedback/while_sending.tsx';
import { FadingPageStack } from './frames/FadingPageStack.tsx';
import { EndlessList } from './lists/EndlessList.tsx';
import { alphabeticalSort, showSortSheet, type Sort } from './sheets/SortSheet.tsx';

const app = appForTests();

describe('a list', () => {
  type Answer = Outcome<PageOfItems<string>>;
  // The total stays 4 whatever the page holds: Tent and Bag, then Stove and Lamp, make up the
  // whole list.
  const page = (...items: string[]): Answer => ({ kind: 'done', data: { items, total: 4 } });
  const silence: Answer = { kind: 'unreachable', message: 'Nobody answers.' };

  async function showList(...answers: Answer[]) {
    // Each answer serves one request, in the order given. A request beyond them would get
    // undefined instead of a promise, so a test must queue as many as it causes.
    const ask = vi.fn<(number: number) => Promise<Answer>>();
    for (const answer of answers) ask.mockResolvedValueOnce(answer);
    function List(): ReactNode {
      const list = useLoadingPages(ask, '', (name) => name);
      return (
        <EndlessList list={list} keyOf={(name) => name} emptyMessage="There are no tents.">
          {(name) => <p>{name}</p>}
        </EndlessList>
      );
    }
    await app.show(<List />);
    return ask;
  }

  test('goes on by itself, and where that fails, when the member wants it', async () => {
    const ask = await showList(page('Tent', 'Bag'), silence, page('Stove', 'Lamp'));
    expect(await see('Nobody answers.')).toBe('Tent\nBag\nNobody answers.\nRETRY');
    await press('RETRY');
    expect(await see('Lamp')).toBe('Tent\nBag\nStove\nLamp');
    // Page 0 came, page 1 failed, and RETRY asked for page 1 again: the failure neither skips a
    // page nor starts the list over.
    expect(ask.mock.calls).toEqual([[0], [1], [1]]);
  });

  test('that doesn’t come at all says why, and one without anything in it as well', async () => {
    // With no items yet, ListFooter gives the whole place to FailureView instead of a row with the
    // message, hence the other text than in the test above.
    await showList(silence, { kind: 'done', data: { items: [], total: 0 } });
    await see('Poor Connection');
    await press('RETRY');
    await see('There are no tents.');
  });
});

test('the page before stays in sight until the one that was chosen has come', async () => {
  let arrive = () => {};
  // The promise runs its callback at once, so arrive is the real resolver before anything can call
  // it.
  const finished = new Promise<void>((resolve) => (arrive = resolve));
  vi.stubGlobal('matchMedia', () => ({ matches: false }));
  const animate = vi.spyOn(HTMLElement.prototype, 'animate');
  function Tabs(): ReactNode {
    const [index, setIndex] = useState(0);
    return (
      <>
        <button onClick={() => setIndex(1)}>Rentals</button>
        <FadingPageStack index={index} pages={[<p key="home">Home</p>, <p key="rentals">Mine</p>]} />
      </>
    );
  }
  await app.show(<Tabs />);
  // Set only after the first drawing. From here on an animation counts as finished when arrive is
  // called, and not by the clock.
  animate.mockReturnValue({ finished, cancel() {} } as unknown as Animation);
  const hidden = () => document.querySelector('[data-hidden="true"]')?.textContent;
  await press('Rentals');
  // The animation is still pending, so neither page may be marked as hidden yet.
  expect(hidden()).toBeUndefined();
  arrive();
  await expect.poll(hidden).toBe('Home');
  // The spy sits on the prototype that all elements share; left there, it would reach into the
  // tests below.
  animate.mockRestore();
  vi.unstubAllGlobals();
});

describe('the order of a list', () => {
  const byPrice: Sort = { by: 'price', isAscending: true };
  // An answer of undefined means that the sheet was closed without a result, while a sort of null
  // is a result: no order at all. Low to High is already chosen at the start, so pressing it takes
  // the choice away and gives null.
  test.each<[steps: string[], answer: { sort: Sort | null } | undefined]>([
    [['SHOW RESULT'], { sort: byPrice }],
    [['High to Low', 'SHOW RESULT'], { sort: { by: 'price', isAscending: false } }],
    [['Z-A', 'SHOW RESULT'], { sort: { by: 'alphabeticalSort', isAscending: false } }],
    [['Low to High', 'SHOW RESULT'], { sort: null }],
    [['CLEAR SELECTION', 'SHOW RESULT'], { sort: null }],
    [['Z-A', 'Close'], undefined],
  ])('from low prices on, and then %j', async (steps, answer) => {
    await app.open(null, 'MainShell');
    const options = [{ name: 'price', heading: () => 'Price' }, alphabeticalSort];
    // Not awaited here: the promise settles only once the steps below have closed the sheet.
    const sorted = showSortSheet<string>(options, byPrice);
    await see('Price');
    expect(['Low to High', 'High to Low', 'A-Z'].map(isChosen)).toEqual([true, false, false]);
    for (const step of steps) await press(step);
    expect(await sorted).toEqual(answer);
  });
});

test('tabs and menus can be walked through with the arrow keys', async () => {
  const share = vi.fn();
  function Walk(): ReactNode {
    const [tab, setTab] = useState('items');
    return (
      <>
        <TabRow
          tabs={['items', 'reviews', 'about'].map((value) => ({ value, label: value }))}
          selected={tab}
          onSelect={setTab}
        />
        <MoreMenu
          entries={[
            { label: 'Edit', onChosen: undefined },
            { label: 'Delete', onChosen: () => {} },
            { label: 'Share', onChosen: share },
          ]}
        />
      </>
    );
  }
  await app.show(<Walk />);
  const selected = () => document.querySelector('[aria-selected="true"]') as HTMLElement;
  const tabAfter = async (key: string) => {
    // Keys go to whatever has the focus, and a press elsewhere may have moved it.
    selected().focus();
    await pressKey(key);
    return selected().textContent;
  };
  // Each step starts where the one before ended: items, reviews, back to items, and from the first
  // tab round to the last, about.
  expect([await tabAfter('ArrowRight'), await tabAfter('ArrowLeft'), await tabAfter('ArrowLeft')]).toEqual([
    'reviews',
    'items',
    'about',
  ]);
  await press('More');
  expect(await see('SHARE')).toContain('✗ EDIT');
  await press('SHARE');
  expect(share).toHaveBeenCalledOnce();
  // They stand the other way round.
  applyLanguageCode('ar');
  // From about, the last tab, the right arrow now goes one back to reviews; read from left to
  // right it would have gone round to items.
  expect(await tabAfter('ArrowRight')).toBe('reviews');
});

test('a page that can’t be drawn leads back, or tries again where there is no way back', async () => {
  let isBroken = true;
  function Page(): ReactNode {
    if (isBroken) throw new Error('This belongs to the test.');
    return 'All is well';
  }
  await app.show(<Page />);
  // A plain variable, so changing it draws nothing; the page recovers only through the press that
  // follows.
  isBroken = false;
  await press('TRY AGAIN');
  await see('All is well');
  // Without an item the page fails while drawing. This time another page lies below it, so the way
  // out is GO BACK.
  void pushPage('WebContentPage', { item: null as unknown as ContentItem });
  await see('Unexpected error');
  await press('GO BACK');
  await see('All is well');
});

test('a text of the back end can lead to other pages, but not to the one site that is kept out', async () => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  const links = [
    'https://zumbal.example/terms',
    'mailto:help@zumbal.example',
    'http://zumbal.example/old',
    'https://www.youtube.com/x',
    'http://www.youtube.com/x',
    '#end',
  ];
  const summary = links.map((link) => `<a href="${link}">${link}</a>`).join(' ');
  const item = ContentItem.of({ title: 'Terms', arabicTitle: 'الشروط', summary, arabicSummary: 'مرحبا' });
  await app.open(null, 'WebContentPage', { item });
  // Both are looked up anew at each call, so no frame or document that has been replaced meanwhile
  // is held on to.
  const frame = () => document.querySelector('iframe') as HTMLIFrameElement;
  const inside = () => frame().contentDocument?.body;
  // It takes the height of its text once that is there.
  await expect.poll(() => frame().style.blockSize).toMatch(/^[1-9]/);
  // A phone that darkens pages leaves it as light as the app.
  expect(frame().contentDocument?.querySelector('[name=color-scheme]')).toHaveProperty(
    'content',
    'only light',
  );
  for (const link of inside()?.querySelectorAll('a') ?? []) link.click();
  // Of six links three arrive: the first two unchanged and the http one as https. The two to the
  // refused site and the jump within the text never open a window.
  expect(open.mock.calls.map(([address]) => address)).toEqual([
    ...links.slice(0, 2),
    'https://zumbal.example/old',
  ]);
  applyLanguageCode('ar');
  await see('الشروط');
  await expect.poll(() => inside()?.textContent).toContain('مرحبا');
});

test('who sends photos sees how many have gone', async () => {
  await app.show(<ProductRating rating={4.56} />);
  const gone = Promise.withResolvers<string>();
  let tell: (share: number) => void = () => {};
  const sent = whileSending((onSent) => {
    tell = onSent;
    return gone.promise;
  });
  await see('Loading...');
  // The device's back button doesn't leave what is under way.
  systemBack();
  // A share of 1, so 0.4 shows as 40. That it still shows proves the back button left the sending
  // alone.
  tell(0.4);
  await expect.poll(() => document.querySelector('[aria-label="Sent"][aria-valuenow="40"]')).toBeTruthy();
  gone.resolve('done');
  expect(await sent).toBe('done');
  // The page beneath is back, with 4.56 rounded to one decimal.
  await see('4.6');
});
