/*
 * Drives the tailor questions through the whole app and a test backend, checking both what the
 * page shows and what ends up in the member's record. Each test first changes the record or the
 * device, then opens a page and answers by pressing labels. It waits for a text of the next page
 * before it reads anything there, since pages open and requests return later than the press.
 */
import { expect, test } from 'vitest';

import { appForTests, isChosen, press, pressAll, see, tapTwice, text, valueOf } from '#app/testing.tsx';
import { pushPage, systemBack } from '#core/navigation/navigation.ts';
import { categoriesFullList } from '#items/categories_controller.ts';
import { deviceAnswers } from '#platform/device_answers.ts';

import { members } from '../../local_backend/tables.ts';

const app = appForTests();

const change = (who: string, changes: object) => app.backend.store.update(members, `member-${who}`, changes);
const recordOf = (who: string) => app.backend.store.find(members, `member-${who}`);

test('a member changes what they have said of themselves, but not their birthday', async () => {
  // The test never picks a nationality. The second step has to show this one, and the record still
  // has to hold it after saving.
  change('noura', { nationality: 'Lebanon', nationalityCode: 'LB' });
  await app.open('noura', 'TailorQuestionsScreen');
  await see('Photography');
  expect(['Photography', 'Camping', 'Gaming'].map(isChosen)).toEqual([true, true, false]);
  await press('Gaming');
  await tapTwice('NEXT', 'FINISH');
  await see('Tell us more about you');
  expect(text()).toContain('Lebanon');
  expect(['Married', 'Female', 'Male'].map(isChosen)).toEqual([true, true, false]);
  expect(valueOf('When is your birthday?')).toBe('1993-05-14');
  // The press on the birthday must open nothing: the Back right after it has to lead to the first
  // step, not close a picker.
  await pressAll('When is your birthday?', 'Back');
  await see('You’re almost there');
  await pressAll('NEXT', 'Parent');
  await app.pressInVain('UpdatePersonalInfo', 'FINISH');
  // The first save fails with 503. RETRY has to send the same answers again, which the record
  // below proves.
  app.failNext('UpdatePersonalInfo', { status: 503 });
  await pressAll('FINISH', 'RETRY');
  await see('Tabs');
  expect(recordOf('noura')).toMatchObject({
    favoriteCategories: ['photography', 'camping', 'gaming'],
    maritalStatus: 'Parent',
    gender: 'Female',
    birthDate: '1993-05-14',
    nationality: 'Lebanon',
  });
  void pushPage('TailorQuestionsScreen');
  await press('NEXT');
  await see('Tell us more about you');
  // Polled, because the choice may turn up later than the headline.
  await expect.poll(() => ['Married', 'Parent'].map(isChosen)).toEqual([false, true]);
  systemBack();
  await see('You’re almost there');
  systemBack();
  await see('Tabs');
});

test('a company is asked for nothing but its categories', async () => {
  change('noura', { memberType: 'Corporate' });
  await app.open('noura', 'MainShell');
  // With the list emptied, the page has to fetch the categories itself. That request meets the
  // 503, and so RETRY appears.
  categoriesFullList.clear();
  app.failNext('GetAllCategories', { status: 503 });
  void pushPage('TailorQuestionsScreen');
  await press('RETRY');
  await see('Camping');
  expect(text()).not.toContain('Where are you from?');
  // Camping was chosen already, so this press takes it away and photography alone is left. FINISH
  // stands on this very step, as no personal questions follow.
  await pressAll('Camping', 'FINISH');
  await see('Tabs');
  expect(recordOf('noura')).toMatchObject({
    favoriteCategories: ['photography'],
    maritalStatus: 'Married',
  });
});

/** The value that comes to the middle. */
async function turn(wheel: string, value: string): Promise<void> {
  const column = document.querySelector<HTMLElement>(`[role="group"][aria-label="${wheel}"]`);
  const values = [...(column?.children ?? [])].map((each) => each.textContent);
  if (!column || !values.includes(value)) throw new Error(`No ${value} among ${values.join()}`);
  // Five rows are in sight, so one row is a fifth of the height. At a height of 200, the value at
  // index 30 comes to the middle at 30 * 200 / 5 = 1200.
  column.scrollTop = (values.indexOf(value) * column.clientHeight) / 5;
  column.dispatchEvent(new Event('scroll'));
  // The next turn builds on the date this one has made, so it must have been taken in first.
  await expect.poll(() => isChosen(value)).toBe(true);
}

test('an iPhone has wheels for the birthday, which pass by days that a month doesn’t have', async () => {
  deviceAnswers.platform = 'ios';
  // That is how some back ends write that there is none.
  change('layan', { birthDate: '0001-01-01T00:00:00' });
  await app.open('layan', 'TailorQuestionsScreen');
  await pressAll('NEXT', 'When is your birthday?');
  // The wished 31 has to outlast the turning of the other two wheels. February 1992 is in a leap
  // year, so 29 comes out. A day cut to 28 on the way would have stayed 28.
  await turn('Day', '31');
  await turn('Month', 'February');
  await turn('Year', '1992');
  expect(isChosen('29')).toBe(true);
  // Going back only closes the wheels. The date has been reported with each turn and needs no
  // confirming.
  systemBack();
  await expect.poll(() => valueOf('When is your birthday?')).toBe('1992-02-29');
});
