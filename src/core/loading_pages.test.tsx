/*
 * Drives the loading hooks through small views and plays the back end by hand. A view's request
 * goes into the shared `questions` queue; a test takes it out with `next`, answers it when it
 * likes and reads the screen. Holding an answer back is how the tests bring about late, overtaken
 * and failed replies. Questions are taken in the order they were asked, so the tests check what is
 * asked as well as what is shown.
 */
import { type ReactNode, useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';

import { appForTests, press, see, text } from '#app/testing.tsx';
import { noteChange } from '#backend/changes.ts';
import { useChanges, useChangesInSight } from '#backend/use_changes.ts';

import type { PageOfItems } from './list_pages.ts';
import { type Outcome, useLoading, useLoadingPages, useReloadOnReturn } from './loading.ts';
import { setMarketClock, useMarketTime } from './market_time.ts';
import { pushPage, replaceAllPages, systemBack } from './navigation/navigation.ts';
import { writePlainDate } from './plain_date.ts';
import { SessionEnded } from './session.ts';

const app = appForTests();

interface Question {
  readonly about: string;
  answer(outcome: Outcome<never> | { kind: 'done'; data: unknown }): void;
  /** Somebody has signed in meanwhile. */
  end(): void;
}

/** What the pages have asked and nobody has answered yet. */
let questions: Question[] = [];
// Several tests end with questions still open. Left in the queue, they would stand before the
// first question of the next test.
beforeEach(() => void (questions = []));

function ask<Value>(about: string): Promise<Outcome<Value>> {
  return new Promise((resolve, reject) => {
    // The promise stays open until a test calls `answer` or `end`, so the order of replies is the
    // test's choice and not a matter of timing.
    questions.push({
      about,
      answer: (outcome) => resolve(outcome as Outcome<Value>),
      end: () => reject(new SessionEnded()),
    });
  });
}

async function next(about: string): Promise<Question> {
  // Looks at the front of the queue alone, so an unexpected earlier question fails the test
  // instead of being skipped. The question is removed after it has matched.
  await expect.poll(() => questions[0]?.about, { interval: 1 }).toBe(about);
  return questions.shift() as Question;
}

/**
 * In a .tsx file the comma after `Data` keeps the type parameter from being read as a JSX tag.
 */
const done = <Data,>(data: Data) => ({ kind: 'done', data }) as const;
const unreachable = { kind: 'unreachable', message: 'No connection' } as const;
const refused = { kind: 'refused', message: 'Not for you' } as const;

/** Whatever follows from what is on the screen has happened. */
async function settled(): Promise<void> {
  // One answer can set off a chain: the hook goes on, the view is drawn, effects run and another
  // question follows. One turn of the event loop may not be enough for all of that.
  for (let turn = 0; turn < 5; turn += 1) await new Promise(setImmediate);
}
async function askedNow(): Promise<string[]> {
  // Leaves the questions in the queue, so a test can look at them and still take them with `next`.
  // An empty list means that nothing was asked even after things had settled.
  await settled();
  return questions.map(({ about }) => about);
}
async function findNetwork(): Promise<void> {
  // The hook begins to listen for the network in an effect, once the failure has been drawn. An
  // event sent before that would be lost.
  await settled();
  window.dispatchEvent(new Event('online'));
}
async function returnToApp(): Promise<void> {
  await settled();
  document.dispatchEvent(new Event('visibilitychange'));
}

/**
 * `follows` may call hooks, as it runs in the middle of drawing. A test must therefore pass it
 * from the first drawing on and not add or drop it later.
 */
function Item({ follows }: { follows?: (load: () => Promise<unknown>) => void }): ReactNode {
  const [id, setId] = useState<string | null>('tent');
  const { value, isLoading, failure, load } = useLoading<string>(() => ask(String(id)), id);
  follows?.(load);
  return (
    <>
      <h1>{value ?? 'Nothing yet'}</h1>
      <p>{[isLoading && 'loading', failure?.message].filter(Boolean).join(', ') || 'still'}</p>
      <button onClick={() => void load()}>Refresh</button>
      <button onClick={() => setId('lamp')}>Lamp</button>
      <button onClick={() => setId(null)}>None</button>
    </>
  );
}

/**
 * The heading shows the value and the next line the state, so two lines tell all that the hook
 * gives.
 */
const shown = () => text().split('\n').slice(0, 2);

test('what has come stays while it is loaded again, and when that fails', async () => {
  await app.show(<Item />);
  expect(shown()).toEqual(['Nothing yet', 'loading']);
  (await next('tent')).answer(done('A tent for two'));
  await see('still');
  await press('Refresh');
  expect(shown()).toEqual(['A tent for two', 'loading']);
  (await next('tent')).answer(refused);
  await see('Not for you');
  expect(shown()).toEqual(['A tent for two', 'Not for you']);
  await press('Refresh');
  (await next('tent')).answer(done('A tent for three'));
  await see('still');
  expect(shown()).toEqual(['A tent for three', 'still']);
});

test('who turns to another item never reads about the one before it, however late its answer comes', async () => {
  await app.show(<Item />);
  const late = await next('tent');
  await press('Lamp');
  expect(shown()).toEqual(['Nothing yet', 'loading']);
  (await next('lamp')).answer(done('A lamp'));
  await see('A lamp');
  // The lamp's question has raised the attempt counter, so this answer no longer belongs to the
  // latest attempt and is dropped.
  late.answer(done('A tent for two'));
  expect([await askedNow(), shown()]).toEqual([[], ['A lamp', 'still']]);
  await press('None');
  expect([await askedNow(), shown()]).toEqual([[], ['Nothing yet', 'still']]);
  // With null as the subject `load` returns before it asks, so even a refresh by hand sends
  // nothing.
  await press('Refresh');
  expect([await askedNow(), shown()]).toEqual([[], ['Nothing yet', 'still']]);
});

test('what nothing has answered is asked again with the network; a refusal isn’t', async () => {
  await app.show(<Item />);
  (await next('tent')).answer(unreachable);
  await see('No connection');
  await findNetwork();
  (await next('tent')).answer(refused);
  await see('Not for you');
  await findNetwork();
  expect(await askedNow()).toEqual([]);
});

test('a guest who signs in meanwhile gets the member’s answer, whoever has left gets none', async () => {
  await app.show(<Item />);
  (await next('tent')).end();
  const again = await next('tent');
  // The page has to be left before the session ends: `useAttempts` asks again after `SessionEnded`
  // for as long as its page is open.
  replaceAllPages('FaqPage');
  again.end();
  expect(await askedNow()).toEqual([]);
});

test('who comes back to a page, or to the app, reads what is true now', async () => {
  await app.show(<Item follows={(load) => useReloadOnReturn({ load })} />);
  (await next('tent')).answer(done('A tent'));
  await see('still');
  await returnToApp();
  (await next('tent')).answer(done('A tent'));
  void pushPage('RewardsPage');
  await see('Rewards');
  // While another page lies on top, the covered one has taken back its listener for the return to
  // the app. It makes up for that when it is on top again.
  await returnToApp();
  expect(await askedNow()).toEqual([]);
  systemBack();
  (await next('tent')).answer(done('A lent tent'));
  await see('A lent tent');
});

test('what is changed elsewhere is asked for at once, or when its page is in sight again', async () => {
  const useNews = (load: () => Promise<unknown>) => {
    useChanges(['orders'], load);
    useChangesInSight(['messages'], load);
  };
  await app.show(<Item follows={useNews} />);
  await next('tent');
  for (const subject of ['orders', 'messages'] as const) {
    noteChange(subject);
    await next('tent');
  }
  noteChange('items');
  void pushPage('RewardsPage');
  await see('Rewards');
  // Two changes out of sight lead to one question on return, while a change of orders is asked for
  // even under another page. Coming back without news, as at the end of this test, asks nothing.
  noteChange('messages');
  noteChange('messages');
  expect(await askedNow()).toEqual([]);
  noteChange('orders');
  await next('tent');
  systemBack();
  await next('tent');
  void pushPage('RewardsPage');
  await see('Rewards');
  systemBack();
  await see('Refresh');
  expect(await askedNow()).toEqual([]);
});

/**
 * A question reads like "all 0": the search, then the page number counted from 0. Each letter is
 * its own key, so a letter that comes twice is taken for the same item.
 */
function Letters(): ReactNode {
  const [search, setSearch] = useState<string | null>('all');
  const { items, condition, failure, loadMore, reload, renew } = useLoadingPages<string>(
    (page) => ask<PageOfItems<string>>(`${search} ${page}`),
    search,
    (letter) => letter,
  );
  // This `loadMore` comes from the drawing before the pull. `reload` marks the list as refreshing
  // before it first waits, and `loadMore` reads that newest state, so it asks for no second page.
  function pullAtTheEnd(): void {
    void reload();
    loadMore?.();
  }
  return (
    <>
      <h1>{items.join('') || 'Nothing'}</h1>
      <p>{[condition, failure?.message].filter(Boolean).join(', ')}</p>
      {loadMore && <button onClick={loadMore}>More</button>}
      <button onClick={() => void reload()}>Pull down</button>
      <button onClick={renew}>Renew</button>
      <button onClick={pullAtTheEnd}>Pull at the end</button>
      <button onClick={() => setSearch('few')}>Few</button>
      <button onClick={() => setSearch(null)}>None</button>
    </>
  );
}

const lettersOf = (text: string): string[] => text.split('');
const page = (letters: string, total = 5) => done({ items: lettersOf(letters), total });
const mayLoadMore = () => text().includes('More');

test('a list grows page by page to its end; a page that fails can be asked for again', async () => {
  await app.show(<Letters />);
  expect([...shown(), mayLoadMore()]).toEqual(['Nothing', 'loading', false]);
  (await next('all 0')).answer(page('ab'));
  await see('still');
  await press('More');
  expect([...shown(), mayLoadMore()]).toEqual(['ab', 'loading more', false]);
  // A failed page doesn't raise the page count, so the next press of More asks for page 1 again
  // and not for page 2.
  (await next('all 1')).answer(refused);
  await see('failed');
  expect(shown()).toEqual(['ab', 'failed, Not for you']);
  await press('More');
  expect(shown()).toEqual(['ab', 'loading more']);
  (await next('all 1')).answer(page('cd'));
  await see('still');
  await press('More');
  (await next('all 2')).answer(page('e'));
  await see('abcde');
  expect([...shown(), mayLoadMore()]).toEqual(['abcde', 'still', false]);
});

test('a list that is pulled down keeps what it has until it begins anew, and when that fails', async () => {
  await app.show(<Letters />);
  (await next('all 0')).answer(unreachable);
  await see('No connection');
  expect([...shown(), mayLoadMore()]).toEqual(['Nothing', 'failed, No connection', true]);
  // Nothing has come yet, so there is no list to renew. `renew` sees the failed state and asks for
  // the first page instead.
  await findNetwork();
  (await next('all 0')).answer(page('ab'));
  await see('still');
  await press('Pull down');
  expect(shown()).toEqual(['ab', 'refreshing']);
  // A failed pull puts the list back to "still" and not to "failed", so More goes on with the next
  // page. The list is marked as outdated, to be renewed later.
  (await next('all 0')).answer(refused);
  await see('Not for you');
  expect([...shown(), mayLoadMore()]).toEqual(['ab', 'still, Not for you', true]);
  await press('Pull down');
  (await next('all 0')).answer(page('xy'));
  await see('xy');
  expect(shown()).toEqual(['xy', 'still']);
});

test('a pull that nothing has answered is made up for with the network, for the whole list', async () => {
  await readToEnd('abcdefghijkl');
  await press('Pull down');
  (await next('all 0')).answer(unreachable);
  await findNetwork();
  // The l that stood last is gone, so the renewal can stop only when it has as many letters as
  // before: six pages of two.
  expect([await answerFrom('nabcdefghijk'), ...shown()]).toEqual(['012345', 'nabcdefghijk', 'still']);
});

test('no change is lost with a pull that is refused, whether it came before or meanwhile', async () => {
  await app.show(<Letters />);
  (await next('all 0')).answer(page('ab', 6));
  await see('ab');
  await press('Pull down');
  const pull = await next('all 0');
  await press('Renew');
  pull.answer(refused);
  (await next('all 0')).answer(page('ac', 6));
  await see('ac');
  await press('Renew');
  await next('all 0');
  // A pull takes the place of the renewal on its way, whose question is never answered here. When
  // the pull is refused as well, the outdated mark is what remembers the change.
  await press('Pull down');
  (await next('all 0')).answer(refused);
  await see('Not for you');
  await press('More');
  // More asks for page 1 first. The mark left by the refused pull then has pages 0 and 1 renewed,
  // which gives "101" and puts the x in the place of the a.
  expect([await answerFrom('xbcdef'), ...shown()]).toEqual(['101', 'xbcd', 'still']);
});

test('a list is renewed as far as it was read, without a word, also while its next page is on its way', async () => {
  await app.show(<Letters />);
  (await next('all 0')).answer(page('ab'));
  await see('still');
  await press('Renew');
  expect(shown()).toEqual(['ab', 'still']);
  (await next('all 0')).answer(page('ac'));
  await see('ac');
  expect(await askedNow()).toEqual([]);
  await press('More');
  const more = await next('all 1');
  await press('Renew');
  expect(shown()).toEqual(['ac', 'loading more']);
  // The list now has two pages, and the running renewal compares itself with the list as it is
  // after each answer. That is why it goes on to page 1 and replaces the x's too.
  more.answer(page('xx'));
  (await next('all 0')).answer(page('ab'));
  (await next('all 1')).answer(page('cd'));
  await see('abcd');
  expect(shown()).toEqual(['abcd', 'still']);
});

test('a list that is pulled down at its end begins anew', async () => {
  await app.show(<Letters />);
  (await next('all 0')).answer(page('ab'));
  await see('still');
  await press('Pull at the end');
  (await next('all 0')).answer(page('ac'));
  await see('ac');
  expect([await askedNow(), mayLoadMore()]).toEqual([[], true]);
});

/** Answers everything from this list, two letters a page, until nothing more is asked. Gives the pages' numbers. */
async function answerFrom(letters: string, total: number | null = letters.length): Promise<string> {
  let asked = '';
  for (;;) {
    await settled();
    const question = questions.shift();
    if (!question) return asked;
    const number = Number(question.about.split(' ')[1]);
    // `asked` is a text, so the numbers are strung together: page 2 followed by pages 0, 1 and 2
    // gives "2012".
    asked += number;
    // Page 2 of "abcdef" is "ef". A page past the end comes back empty, as from a back end whose
    // list has become shorter.
    const items = lettersOf(letters.slice(number * 2, number * 2 + 2));
    question.answer(done({ items, total }));
  }
}

async function readToEnd(letters: string): Promise<void> {
  await app.show(<Letters />);
  // The first turn answers the question that opening the view has asked; each later one needs a
  // press of More.
  for (let asked = ''; asked === '' || mayLoadMore();) {
    if (asked) await press('More');
    asked += await answerFrom(letters);
  }
  expect(shown()).toEqual([letters, 'still']);
}

// Four letters are read before the list changes. With "nabcdef" page 2 brings "de": d is known
// already and the total is 7 instead of 6, so all three pages are renewed. With "nabcdf" the total
// is still 6, and the repeated d alone gives the move away.
test.each([
  ['nothing has changed', 'abcdef', 'abcdef', '2'],
  ['a new entry on top', 'nabcdef', 'nabcde', '2012'],
  ['an entry that has ended', 'bcdef', 'bcdef', '2012'],
  ['one that came and one that went', 'nabcdf', 'nabcdf', '2012'],
  ['a page of new ones', 'mnabcdef', 'mnabcd', '2012'],
])('the next page is there at once, and those before it fit: %s', async (_case, now, whole, asked) => {
  await app.show(<Letters />);
  await answerFrom('abcdef');
  await press('More');
  await answerFrom('abcdef');
  await press('More');
  expect([await answerFrom(now), shown()]).toEqual([asked, [whole, 'still']]);
});

// The same last page again is taken as the end and renews nothing. The beginning again, "ab" after
// "abc", looks like a list that has moved, so pages 0 to 2 are asked for once more. In the third
// case the b in two pages causes one renewal; its result counts as up to date even though b is
// double there too, or it would never stop.
test.each([
  ['its last page comes again', 'abcde', ['ab', 'cd', 'e', 'e'], '0123'],
  ['its beginning comes again', 'abc', ['ab', 'c', 'ab'], '012012'],
  [
    'nothing comes; what stands in it twice is a reason to renew it once',
    'abcde',
    ['ab', 'bc', 'de'],
    '010123',
  ],
])('a list without a total ends where %s', async (_case, whole, pages, numbers) => {
  await app.show(<Letters />);
  let asked = '';
  for (let number = 0; number === 0 || mayLoadMore(); number += 1) {
    if (number > 0) await press('More');
    for (;;) {
      await settled();
      const question = questions.shift();
      if (!question) break;
      const asksFor = Number(question.about.split(' ')[1]);
      asked += asksFor;
      question.answer(done({ items: lettersOf(pages[asksFor] ?? ''), total: null }));
    }
  }
  expect([asked, ...shown()]).toEqual([numbers, whole, 'still']);
});

test('a list is renewed at once, when all of its pages have come', async () => {
  await readToEnd('abcdef');
  await press('Renew');
  for (const [number, letters] of ['na', 'bc', 'de'].entries()) {
    // The old letters stay on the screen until the third page is in, and each page is asked for
    // only after the one before it.
    expect([await askedNow(), ...shown()]).toEqual([[`all ${number}`], 'abcdef', 'still']);
    (await next(`all ${number}`)).answer(page(letters, 6));
  }
  expect([await askedNow(), ...shown()]).toEqual([[], 'nabcde', 'still']);
});

// The member has seen l as the last letter. With four new ones on top, six pages reach only h, so
// the renewal goes on to page 7, where l stands. With four gone, eight letters match the new total
// and page 3 is the last.
test.each([
  ['come', 'mnopabcdefghijkl', '01234567', 'mnopabcdefghijkl'],
  ['gone', 'efghijkl', '0123', 'efghijkl'],
])('what the member looks at is never gone, however much has %s above it', async (...parts) => {
  const [, now, asked, whole] = parts;
  await readToEnd('abcdefghijkl');
  await press('Renew');
  expect([await answerFrom(now), shown()[0]]).toEqual([asked, whole]);
});

test('a list that was read halfway doesn’t grow with each new entry', async () => {
  await app.show(<Letters />);
  await answerFrom('abcdef');
  await press('More');
  await answerFrom('abcdef');
  await press('Renew');
  // More was still to come, so it is enough to find the first of the last four letters, a. Two
  // pages hold it, and d moves to the page after them.
  expect([await answerFrom('nabcdef'), shown()[0]]).toEqual(['01', 'nabc']);
});

test('a next page that a renewal has brought already isn’t the end of the list', async () => {
  await app.show(<Letters />);
  await answerFrom('abcdef');
  await press('More');
  await answerFrom('abcdef');
  await press('More');
  const late = await next('all 2');
  await press('Renew');
  expect(await answerFrom('mnopabcdef')).toBe('012');
  // The renewal has brought three pages, so an answer for page 2 is no longer the next one and is
  // left out. Joined on, it would bring nothing new and so end the list at 6 of 10 letters.
  late.answer(page('ab', 10));
  expect([await askedNow(), ...shown(), mayLoadMore()]).toEqual([[], 'mnopab', 'still', true]);
});

test('an empty list is renewed with its first page alone', async () => {
  await app.show(<Letters />);
  await answerFrom('');
  await press('Renew');
  // An empty list has no last item to look for, so the first page already reaches as far as
  // before.
  expect([await answerFrom('abcdef'), ...shown()]).toEqual(['0', 'ab', 'still']);
});

test('a list that changes again while it is renewed misses nothing', async () => {
  await readToEnd('abcdef');
  await press('Renew');
  (await next('all 0')).answer(page('ab', 6));
  const late = await next('all 1');
  await press('Renew');
  // The second renewal has taken over, so the first one stops here and its half-built list is
  // thrown away. Going on with it would mix pages from before and after the change.
  late.answer(page('cd', 6));
  expect([await answerFrom('nabcde'), shown()[0]]).toEqual(['012', 'nabcde']);
});

// With 14 letters the renewal stops at l, the old end, and leaves the last two to More. In the
// other cases it stops when the new total is reached or a page brings nothing.
test.each([
  ['shorter', 'abcdefg', 'abcdefg'],
  ['much shorter', 'abc', 'abc'],
  ['longer', 'abcdefghijklmn', 'abcdefghijkl'],
  ['empty', '', ''],
])('a list that has become %s ends where it does now', async (_how, now, whole) => {
  await readToEnd('abcdefghijkl');
  await press('Renew');
  await answerFrom(now);
  expect([shown()[0], mayLoadMore()]).toEqual([whole || 'Nothing', now.length > 12]);
});

test('a renewal keeps nobody from the next page, whether it is slow or fails', async () => {
  await app.show(<Letters />);
  (await next('all 0')).answer(page('ab', 8));
  await press('More');
  (await next('all 1')).answer(page('cd', 8));
  await see('abcd');
  await press('Renew');
  const first = await next('all 0');
  await press('More');
  // The next page and the renewal count their attempts apart, so neither makes the other's answer
  // void. With a single counter, pressing More would have dropped the renewal.
  (await next('all 2')).answer(page('ef', 8));
  await see('abcdef');
  first.answer(page('ax', 8));
  (await next('all 1')).answer(unreachable);
  // Nobody asks on and on. With the network, or the next page, it is made up for.
  expect([await askedNow(), ...shown(), mayLoadMore()]).toEqual([[], 'abcdef', 'still, No connection', true]);
  await findNetwork();
  (await next('all 0')).answer(refused);
  await see('Not for you');
  await press('More');
  // Page 3 completes the list, and the mark left by the failed renewals then has all four pages
  // asked for again.
  expect([await answerFrom('axcdefgh'), ...shown()]).toEqual(['30123', 'axcdefgh', 'still']);
});

test('of two answers, the one to the later question counts', async () => {
  await app.show(<Letters />);
  (await next('all 0')).answer(page('ab'));
  await see('ab');
  await press('Renew');
  const late = [await next('all 0')];
  await press('Renew');
  late.push(await next('all 0'));
  await press('Pull down');
  (await next('all 0')).answer(page('xy'));
  await see('xy');
  // The second renewal has replaced the first, and the pull both of them. Their answers come last
  // but change nothing.
  for (const question of late) question.answer(page('ac'));
  expect([await askedNow(), shown()]).toEqual([[], ['xy', 'still']]);
});

test('another search begins a list of its own, and none asks for nothing', async () => {
  await app.show(<Letters />);
  (await next('all 0')).answer(page('ab'));
  await see('still');
  // Its answer may never come.
  await press('Renew');
  await next('all 0');
  await press('Few');
  // The kept list still belongs to the old search, so an empty one is shown in its place from the
  // first drawing on.
  expect([...shown(), mayLoadMore()]).toEqual(['Nothing', 'loading', false]);
  (await next('few 0')).answer(page('x', 1));
  await see('still');
  expect([...shown(), mayLoadMore()]).toEqual(['x', 'still', false]);
  await press('Renew');
  (await next('few 0')).answer(page('x', 1));
  await press('None');
  expect([await askedNow(), ...shown()]).toEqual([[], 'Nothing', 'still']);
  await press('Pull down');
  expect([await askedNow(), ...shown()]).toEqual([[], 'Nothing', 'still']);
});

test('who looks at a calendar at midnight sees the new day begin', async () => {
  // The clock stands five seconds before 21:00 UTC, when the market's new day begins, and ten
  // seconds carry it across. Timeouts and `setImmediate` aren't faked, so waiting for the screen
  // still works.
  vi.useFakeTimers({
    toFake: ['Date', 'setInterval', 'clearInterval'],
    now: Date.parse('2026-12-31T20:59:55Z'),
  });
  setMarketClock(new Date().toUTCString());
  const Today = (): ReactNode => <h1>{writePlainDate(useMarketTime().today)}</h1>;
  await app.show(<Today />);
  expect(text()).toBe('2026-12-31');
  vi.advanceTimersByTime(10_000);
  await see('2027-01-01');
  vi.useRealTimers();
  // Must follow the return to real timers, or the market clock would be set by the faked date
  // again.
  setMarketClock(new Date().toUTCString());
});
