/*
 * Tests what a member meets when a page can't be loaded or drawn. Before each test a fresh React
 * root draws `OpenPages` with four small pages, and the tests then steer through navigation calls
 * and button presses. Loading and drawing depend on the flags `isThere` and `isBroken`, while the
 * mocks of the platform read and write `run`. A test therefore sets its flags before the step that
 * is to meet them.
 */
import type { ReactNode } from 'react';
import { createRoot, type Root } from 'react-dom/client';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { pushPage, replaceAllPages } from '#core/navigation/navigation.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { topRoute } from '#core/navigation/stack.ts';

import { openAwaitedPage } from './MissingPage.tsx';
import { OpenPages } from './OpenPages.tsx';
import { press, see } from './testing.tsx';

/** What the server has, and what the app hands over to its next run. */
const run = vi.hoisted(() => ({ hasNewerBuild: false, handedOver: undefined as unknown, restarts: 0 }));
// Vitest moves these mocks above the imports, which is why `run` has to be hoisted too. The flag
// is read at each call, so a test can still change the answer.
vi.mock('#platform/newer_build.ts', () => ({ serverHasNewerBuild: async () => run.hasNewerBuild }));
vi.mock('#platform/restart.ts', () => ({
  restartApp: () => void (run.restarts += 1),
  restartAppWith: (handedOver: unknown) => void (run.handedOver = handedOver),
  takeHandedOver: () => run.handedOver,
}));

let root: Root;
/** Whether the code of the pages can be had. */
let isThere = false;

/**
 * `isThere` is read when the loader runs, not when the pages are listed, so a later attempt at the
 * same page can succeed.
 */
const load = (title: string) => async () => {
  if (!isThere) throw new Error('Its code can’t be had.');
  return () => <h1>{title}</h1>;
};

let isBroken = false;

/**
 * `isBroken` is a plain variable: changing it draws nothing anew, so the page recovers only at its
 * next rendering.
 */
function Fragile(): ReactNode {
  if (isBroken) throw new Error('Nobody has thought of that.');
  return <p>All is well</p>;
}

beforeEach(() => {
  isThere = false;
  Object.assign(run, { hasNewerBuild: false, handedOver: undefined, restarts: 0 });
  // The open pages are kept outside the React root and outlast it. Without this, a test would
  // begin on the page where the last one ended.
  replaceAllPages('WelcomeScreen');
  root = createRoot(document.body.appendChild(document.createElement('div')));
  root.render(
    <OpenPages
      pages={{
        WelcomeScreen: async () => () => <h1>Welcome</h1>,
        FaqPage: load('Questions'),
        ContactUsPage: load('Support'),
        RewardsPage: async () => Fragile,
      }}
    />,
  );
});
afterEach(() => root.unmount());

test('a page that needs a network is there as soon as there is one', async () => {
  void pushPage('FaqPage');
  await see('Poor Connection');
  await press('TRY AGAIN');
  await see('Poor Connection');
  // Set before the event, since the attempt that `online` sets off must already find the code.
  isThere = true;
  window.dispatchEvent(new Event('online'));
  await see('Questions');
});

test('a page of which the server has only a newer build opens in that', async () => {
  run.hasNewerBuild = true;
  void pushPage('ProductDetailsScreen', { productId: 'tent' });
  await see('There is a newer version of Zumbal.');
  await press('UPDATE');
  expect(run.handedOver).toEqual({ name: 'ProductDetailsScreen', arguments: { productId: 'tent' } });
  // Plays the next run of the app: it starts at the welcome page, and `openAwaitedPage` then gets
  // the page from the mocked `takeHandedOver`.
  replaceAllPages('WelcomeScreen');
  openAwaitedPage();
  expect(topRoute()).toMatchObject({ name: 'ProductDetailsScreen', arguments: { productId: 'tent' } });

  // The first page opens by itself.
  replaceAllPages('ContactUsPage');
  await see('There is a newer version of Zumbal.');
  await press('UPDATE');
  // One restart after two updates: the first went through `restartAppWith`, which doesn't count
  // here.
  expect(run.restarts).toBe(1);
});

test('a page or a sheet that can’t be drawn can be left, and drawn again', async () => {
  isBroken = true;
  void showSheet(() => <Fragile />);
  await see('Unexpected error');
  await press('CLOSE');
  await see('Welcome');

  void pushPage('RewardsPage');
  await see('Unexpected error');
  await press('GO BACK');
  await see('Welcome');

  replaceAllPages('RewardsPage');
  await see('Unexpected error');
  isBroken = false;
  await press('TRY AGAIN');
  await see('All is well');
});
