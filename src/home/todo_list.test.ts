/*
 * Checks the to-do sheet against a local back end, without a running app: the list is loaded
 * through its controller, the sheet is opened as an overlay, and its content is drawn to text and
 * markup that the tests read and press. The list itself lives in a shared observable, so a test
 * can also publish its own items there. Each test starts from a fresh main page and closes
 * everything afterwards.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';

import { TodoItem } from '#backend/models/collections.ts';
import { closeEverything, replaceAllPages } from '#core/navigation/navigation.ts';
import { closeOverlay, currentStack, openOverlays } from '#core/navigation/stack.ts';
import { rentingFlag } from '#orders/shown_rentals.ts';
import { draw } from '#ui_kit/testing.ts';

import { type BackendForTests, startBackendForTests } from '../../local_backend/testing.ts';
import { homeToDoList } from './home_controller.ts';
import { mainTabsController, tabIndex } from './main_tabs_controller.ts';
import { todoListController } from './todo_list_controller.ts';
import { showTodoListSheet } from './TodoListSheet.tsx';

let backend: BackendForTests;

beforeAll(async () => {
  backend = await startBackendForTests();
});
beforeEach(() => replaceAllPages('MainShell'));
afterEach(closeEverything);
afterAll(() => backend.close());

/** The sheet with what the back end has for this member. */
async function openList(who: string) {
  backend.callAs(who);
  // Awaited, so that the answer is in the shared list before the sheet is drawn. After a failed
  // request the list still holds what it held before.
  await todoListController.add({ type: 'TodoListRequested' });
  void showTodoListSheet();
  const sheet = openOverlays().at(-1);
  return draw(sheet?.content((action) => closeOverlay(sheet.key, action)));
}

test('a lender is led to the requests that wait for an answer', async () => {
  const { text, markup, press } = await openList('noura');
  expect(text).toMatch(/Answer\nFaisal H\n, who would like to rent your\nZoom lens 70–200 mm/);
  for (const item of homeToDoList.value ?? []) expect(markup).toContain(item.startImage);
  // Set to the opposite first: the false that is polled for below can then only come from the
  // press.
  rentingFlag.publish(true);
  press('Zoom lens');
  await expect.poll(() => rentingFlag.value).toBe(false);
  expect(mainTabsController.state).toMatchObject({ index: tabIndex.myRentals });
});

test('a renter is led to their profile', async () => {
  (await openList('faisal')).press('ID proof');
  await expect.poll(() => currentStack().routes.at(-1)?.name).toBe('EditProfilePage');
});

test('what can’t be had anew stays, what only tells something can’t be tapped, and an empty list says so', async () => {
  const { text } = await openList('faisal');
  backend.standIns.failNext({ path: 'api/Account/GetTodoList', status: 503 });
  // The same member is asked for again, and this request fails. Equal text shows that the failure
  // has not emptied the list.
  expect((await openList('faisal')).text).toBe(text);
  homeToDoList.publish([TodoItem.read({ title: 'Happy new year!' })]);
  void showTodoListSheet();
  // Draws the open sheet anew at each call, so one sheet shows first the single item and then the
  // empty list.
  const show = () => draw(openOverlays().at(-1)?.content(vi.fn<() => void>()));
  expect(show().text).toContain('✗\nHappy new year!');
  homeToDoList.publish([]);
  expect(show().text).toContain('You have nothing left to do.');
});
