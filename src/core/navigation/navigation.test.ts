/*
 * Checks the stack of pages, overlays and bars by calling the navigation functions and reading the
 * state back; nothing is drawn here. A pushed page therefore doesn't arrive by itself, and what is
 * closed may stay listed, marked as leaving. The stack is one shared state, and the expected lists
 * count on MainShell being open at the start. Promises of sheets and dialogs are awaited to see
 * what those who asked are told.
 */
import { expect, test, vi } from 'vitest';

import {
  closeEverything,
  closePages,
  currentRouteName,
  goBack,
  isOnTop,
  isPageOpen,
  isStillThereAfter,
  popToFirstRoute,
  popUntilRouteNamed,
  preparePage,
  pushPage,
  replaceAllPages,
  replaceFirstPage,
  replacePage,
  replacePages,
  showPage,
  systemBack,
} from './navigation.ts';
import {
  isOverlayRouteOpen,
  isWaiting,
  showBar,
  showDialog,
  showDialogUntil,
  showDialogWhile,
  showSheet,
} from './overlays.ts';
import { currentStack, nextBackTurn, openRoutes, takeOverBack, topRoute, untilStack } from './stack.ts';

test('the latest taker of the back action is asked first, and the earlier ones are still there after it', () => {
  void pushPage('FaqPage');
  const page = topRoute()?.key ?? 0;
  const asked: string[] = [];
  // The push gives the new length, at least 1, so a taker notes that it was asked and then answers
  // `deals`: true ends the back action there, false passes it on.
  const taker = (name: string, deals: boolean) => () => asked.push(name) > 0 && deals;

  const leavePage = takeOverBack(page, taker('page', true));
  const leaveLoader = takeOverBack(page, taker('loader', true));
  systemBack();
  leaveLoader();
  systemBack();
  expect(asked).toEqual(['loader', 'page']);
  expect(currentRouteName()).toBe('FaqPage');

  // The latest taker declines, so the question goes on to `page`; one step back adds both names.
  takeOverBack(page, taker('hidden tab', false));
  systemBack();
  expect(asked).toEqual(['loader', 'page', 'hidden tab', 'page']);

  // Only the hidden tab is left to ask, and it declines, so this time the page itself closes.
  leavePage();
  systemBack();
  expect(currentRouteName()).toBe('MainShell');
});

test('what stands in a tab is asked before the tabs, also when both take over at once', () => {
  const page = topRoute()?.key ?? 0;
  const asked: string[] = [];
  const taker = (name: string) => () => asked.push(name) > 0;
  // Turns are drawn from the outside in, while the takers below register from the inside out. The
  // later turn has to win, not the later registration, or the tabs would be asked first.
  const [tabs, tab] = [nextBackTurn(), nextBackTurn()];
  // The effects of inner views run first.
  takeOverBack(page, taker('tab'), tab);
  takeOverBack(page, taker('tabs'), tabs);
  systemBack();
  expect(asked).toEqual(['tab']);
});

test('a second tap before the page is there opens it no second time, another item’s page does open', () => {
  // The second push meets a top route that hasn't arrived, with the same name and arguments, and
  // gets that route's promise instead of a new route. The kayak differs in `productId` and is
  // added.
  for (const productId of ['tent', 'tent', 'kayak']) void pushPage('ProductDetailsScreen', { productId });
  expect(currentStack().routes.map((route) => route.arguments)).toEqual([
    {},
    { productId: 'tent' },
    { productId: 'kayak' },
  ]);
});

const tent = { productId: 'tent' };

// The last column lists what is open from the lowest page to the top, after starting from Main Faq
// Rewards tent. MyItemsScreen isn't found, which gives index -1; goBackTo raises it to 0, so the
// first page alone stays. Five steps back from four pages end at Main, because canGoBack wants
// more than one open page.
test.each<[way: string, go: () => void, open: string]>([
  ['a link to the page on top', () => showPage('ProductDetailsScreen', tent), 'Main Faq Rewards tent'],
  [
    'a link to another item',
    () => showPage('ProductDetailsScreen', { productId: 'lamp' }),
    'Main Faq Rewards tent lamp',
  ],
  ['a page in place of the top one', () => replacePage('ContactUsPage'), 'Main Faq Rewards ContactUs'],
  [
    'a page in place of several',
    () => replacePages(['FaqPage', 'ProductDetailsScreen'], 'ContactUsPage'),
    'Main Rewards ContactUs',
  ],
  ['another first page', () => replaceFirstPage('WelcomeScreen'), 'Welcome Faq Rewards tent'],
  ['a new beginning', () => replaceAllPages('WelcomeScreen'), 'Welcome'],
  ['the end of some pages', () => closePages(['FaqPage', 'RewardsPage']), 'Main tent'],
  ['the way back to a page', () => popUntilRouteNamed('FaqPage'), 'Main Faq'],
  ['the way back to one that isn’t there', () => popUntilRouteNamed('MyItemsScreen'), 'Main'],
  ['a step back', goBack, 'Main Faq Rewards'],
  ['more steps than there are pages', () => [1, 2, 3, 4, 5].forEach(() => goBack()), 'Main'],
])('what is open after %s', (_way, go, open) => {
  for (const page of ['FaqPage', 'RewardsPage'] as const) void pushPage(page);
  void pushPage('ProductDetailsScreen', tent);
  go();
  const names = openRoutes().map(
    ({ name, arguments: given }) =>
      (given as Partial<typeof tent>).productId ?? name.replace(/Page$|Screen$|Shell$/, ''),
  );
  expect(names.join(' ')).toBe(open);
  // Both answers are read off the same string: "Main Faq Rewards tent lamp" has Faq in it but
  // doesn't end with tent, so true and false are expected.
  expect([isPageOpen('FaqPage'), isOnTop('ProductDetailsScreen', tent)]).toEqual([
    open.includes('Faq'),
    open.endsWith('tent'),
  ]);
});

test('a page that is left takes its sheets along, and who has asked there gets no answer', async () => {
  void pushPage('FaqPage');
  const question = showSheet<string>(() => null);
  closePages(['FaqPage']);
  expect(currentStack().overlays).toEqual([]);
  await expect(question).resolves.toBeUndefined();
});

test('a page that was prepared in vain goes, and another one begins', () => {
  // Starting from nothing keeps a replaced MainShell out of the list, which shows pages on their
  // way out too.
  closeEverything();
  preparePage('WelcomeScreen');
  replaceAllPages('MainShell');
  expect(currentStack().routes.map(({ name, phase }) => `${name} ${phase}`)).toEqual(['MainShell open']);
});

test('what follows an answer isn’t done on a page that a link has opened meanwhile', async () => {
  const [first, second] = [Promise.withResolvers<void>(), Promise.withResolvers<void>()];
  const stays = isStillThereAfter(first.promise);
  first.resolve();
  expect(await stays).toBe(true);
  const goes = isStillThereAfter(second.promise);
  // The page opens before the promise is fulfilled, so the key on top differs from the one
  // remembered at the call.
  void pushPage('FaqPage');
  second.resolve();
  expect(await goes).toBe(false);
});

test('who waits for a page to close hears of it once, and at once when it isn’t there', async () => {
  void pushPage('FaqPage');
  const closed = vi.fn();
  const waiting = untilStack(() => !isPageOpen('FaqPage')).then(closed);
  void pushPage('RewardsPage');
  // Gives a waiter that was wrongly woken by the push its chance to run, so that the next check
  // would notice.
  await Promise.resolve();
  expect(closed).not.toHaveBeenCalled();
  closePages(['FaqPage']);
  await waiting;
  // The condition holds already and no further change comes, so a wait that needed one would never
  // end.
  await untilStack(() => !isPageOpen('FaqPage'));
});

test('what may never end can be left', async () => {
  const left = showDialogUntil(new Promise<string>(() => {}), () => null, {});
  systemBack();
  expect(await left).toBeUndefined();
  expect(await showDialogUntil(Promise.resolve('found'), () => null, {})).toBe('found');
  expect(isOverlayRouteOpen()).toBe(false);
});

test('a page that is left before it has come in takes along the one that it was to replace', () => {
  // FaqPage is still listed as replaced when ContactUsPage is left, and has to leave with it
  // instead of coming back into sight.
  void pushPage('FaqPage');
  replacePage('ContactUsPage');
  systemBack();
  expect(currentStack().routes.map(({ name, phase }) => `${name} ${phase}`)).toEqual([
    'MainShell open',
    'FaqPage leaving',
    'ContactUsPage leaving',
  ]);
});

test('whoever goes back to a page finds no sheet left open on it', async () => {
  const question = showSheet<string>(() => null);
  void pushPage('FaqPage');
  // The sheet belongs to MainShell, which stays, so closing FaqPage doesn't end it; the loop at
  // the end of goBackTo does.
  popToFirstRoute();
  expect([currentRouteName(), isOverlayRouteOpen()]).toEqual(['MainShell', false]);
  await expect(question).resolves.toBeUndefined();
});

test('back closes the notice that is shown, and no other that still waits for its turn', () => {
  void pushPage('FaqPage');
  for (const words of ['Saved', 'Poor Connection']) showBar(words, () => words);
  goBack();
  expect(currentStack().bars.map(({ leaving }) => leaving)).toEqual([true, false]);
  expect(currentRouteName()).toBe('FaqPage');
  // The first bar is leaving already, so goBack passes it by and closes the page; "Poor
  // Connection" stays untouched.
  goBack();
  expect(currentStack().bars.map(({ leaving }) => leaving)).toEqual([true, false]);
  expect(currentRouteName()).toBe('MainShell');
});

test('the cover stays until the last of those who wait has ended, above an open dialog too', async () => {
  void showDialog(() => null);
  const [first, second] = [Promise.withResolvers<void>(), Promise.withResolvers<void>()];
  const waits = [first, second].map(({ promise }) => showDialogWhile(promise, () => null, {}));
  const openOnes = () => currentStack().overlays.filter(({ leaving }) => !leaving).length;

  // The cover refuses to go back, so this closes nothing, not even the dialog below it.
  systemBack();
  first.resolve();
  await waits[0];
  // Two are the dialog and the cover that the second wait still needs; when that wait ends, the
  // dialog alone is left.
  expect([openOnes(), isWaiting()]).toEqual([2, true]);
  second.resolve();
  await waits[1];
  expect([openOnes(), isWaiting()]).toEqual([1, false]);
});
