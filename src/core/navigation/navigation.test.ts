import { afterEach, expect, test } from 'vitest';

import {
  closeEverything,
  currentRouteName,
  goBack,
  popToFirstRoute,
  pushPage,
  replaceAllPages,
  replacePage,
  systemBack,
} from './navigation.ts';
import { isOverlayRouteOpen, showBar, showDialog, showDialogWhile, showSheet } from './overlays.ts';
import { currentStack, nextBackTurn, takeOverBack, topRoute } from './stack.ts';

afterEach(closeEverything);

test('the latest taker of the back action is asked first, and the earlier ones are still there after it', () => {
  replaceAllPages('MainShell');
  void pushPage('FaqPage');
  const page = topRoute()?.key ?? 0;
  const asked: string[] = [];
  const taker = (name: string, deals: boolean) => () => asked.push(name) > 0 && deals;

  const leavePage = takeOverBack(page, taker('page', true));
  const leaveLoader = takeOverBack(page, taker('loader', true));
  systemBack();
  leaveLoader();
  systemBack();
  expect(asked).toEqual(['loader', 'page']);
  expect(currentRouteName()).toBe('FaqPage');

  takeOverBack(page, taker('hidden tab', false));
  systemBack();
  expect(asked).toEqual(['loader', 'page', 'hidden tab', 'page']);

  leavePage();
  systemBack();
  expect(currentRouteName()).toBe('MainShell');
});

test('what stands in a tab is asked before the tabs, also when both take over at once', () => {
  replaceAllPages('MainShell');
  const page = topRoute()?.key ?? 0;
  const asked: string[] = [];
  const taker = (name: string) => () => asked.push(name) > 0;
  const [tabs, tab] = [nextBackTurn(), nextBackTurn()];
  // The effects of inner views run first.
  takeOverBack(page, taker('tab'), tab);
  takeOverBack(page, taker('tabs'), tabs);
  systemBack();
  expect(asked).toEqual(['tab']);
});

test('a second tap before the page is there opens it no second time, another item’s page does open', () => {
  replaceAllPages('MainShell');
  for (const productId of ['tent', 'tent', 'kayak']) void pushPage('ProductDetailsScreen', { productId });
  expect(currentStack().routes.map((route) => route.arguments)).toEqual([
    {},
    { productId: 'tent' },
    { productId: 'kayak' },
  ]);
});

test('a page that is left before it has come in takes along the one that it was to replace', () => {
  replaceAllPages('MainShell');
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
  replaceAllPages('MainShell');
  const question = showSheet<string>(() => null);
  void pushPage('FaqPage');
  popToFirstRoute();
  expect([currentRouteName(), isOverlayRouteOpen()]).toEqual(['MainShell', false]);
  await expect(question).resolves.toBeUndefined();
});

test('back closes the notice that is shown, and no other that still waits for its turn', () => {
  replaceAllPages('MainShell');
  void pushPage('FaqPage');
  for (const words of ['Saved', 'Poor Connection']) showBar(() => words);
  goBack();
  expect(currentStack().bars.map(({ leaving }) => leaving)).toEqual([true, false]);
  expect(currentRouteName()).toBe('FaqPage');
  goBack();
  expect(currentStack().bars.map(({ leaving }) => leaving)).toEqual([true, false]);
  expect(currentRouteName()).toBe('MainShell');
});

test('the cover stays until the last of those who wait has ended, above an open dialog too', async () => {
  replaceAllPages('MainShell');
  void showDialog(() => null);
  const [first, second] = [Promise.withResolvers<void>(), Promise.withResolvers<void>()];
  const waits = [first, second].map(({ promise }) => showDialogWhile(promise, () => null, {}));
  const openOnes = () => currentStack().overlays.filter(({ leaving }) => !leaving).length;

  systemBack();
  first.resolve();
  await waits[0];
  expect(openOnes()).toBe(2);
  second.resolve();
  await waits[1];
  expect(openOnes()).toBe(1);
});
