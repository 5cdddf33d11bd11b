/*
 * Checks the to-do sheet inside the whole app: a member is signed in on the main page, the sheet
 * is opened over it, and the tests read and press what is on the screen. Requests can be made to
 * fail beforehand, and items can be published straight into the shared list. As the app works on
 * its own in the meantime, results are polled for.
 */
import { expect, test } from 'vitest';

import { appForTests, hasPicture, inOneLine, press, see, text } from '#app/testing.tsx';
import { TodoItem } from '#backend/models/collections.ts';
import { topRoute } from '#core/navigation/stack.ts';
import { rentingFlag } from '#orders/shown_rentals.ts';

import { homeToDoList } from './home_controller.ts';
import { mainTabsController, tabIndex } from './main_tabs_controller.ts';
import { showTodoListSheet } from './TodoListSheet.tsx';

const app = appForTests();

/** The sheet with what the back end has for this member. */
async function openList(who: string): Promise<void> {
  await app.open(who, 'MainShell');
  void showTodoListSheet();
}

test('a lender is led to the requests that wait for an answer', async () => {
  await openList('noura');
  expect(inOneLine(await see('Zoom lens'))).toMatch(
    /Answer Faisal H , who would like to rent your Zoom lens 70–200/,
  );
  for (const item of homeToDoList.value ?? []) expect(hasPicture(item.startImage)).toBe(true);
  rentingFlag.publish(true);
  await press('Zoom lens');
  await expect.poll(() => rentingFlag.value).toBe(false);
  expect(mainTabsController.state).toMatchObject({ index: tabIndex.myRentals });
});

test('who has no items is led to what they rent', async () => {
  // Must be set before the app opens. The failed request publishes nothing, and the wait for it to
  // be used up keeps the item published below from being overwritten by its answer.
  app.failNext('GetTodoList', { status: 503 });
  await openList('faisal');
  await expect.poll(() => app.backend.standIns.failuresAhead).toEqual([]);
  homeToDoList.publish([TodoItem.of({ title: 'Return the lens', action: 'orderdetails' })]);
  // The opposite of what is expected, so that only the press can turn it to true.
  rentingFlag.publish(false);
  await press('Return the lens');
  await expect.poll(() => rentingFlag.value).toBe(true);
});

test('a renter is led to their profile', async () => {
  await openList('faisal');
  await press('ID proof');
  await expect.poll(() => topRoute()?.name).toBe('EditProfilePage');
});

test('what can’t be had anew stays, what only tells something can’t be tapped, and an empty list says so', async () => {
  await openList('faisal');
  const list = await see('ID proof');
  await press('Close');
  app.failNext('GetTodoList', { status: 503 });
  void showTodoListSheet();
  // Compares only once the failure has been met; before that, an unchanged list would prove
  // nothing.
  await expect.poll(() => app.backend.standIns.failuresAhead).toEqual([]);
  expect(text()).toBe(list);
  homeToDoList.publish([TodoItem.of({ title: 'Happy new year!' })]);
  await see('✗\nHappy new year!');
  homeToDoList.publish([]);
  await see('You have nothing left to do.');
});
