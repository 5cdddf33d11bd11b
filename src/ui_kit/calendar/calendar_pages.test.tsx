/*
 * Shows both calendars in a page and works them by taps, keys and lists, then reads from the days'
 * data attributes what came of it. Rental and Birthday keep the choice in their state, so that a
 * pick comes back to the calendar as `chosen`, as it would in a real page. Tests with fixed days
 * use 2027; the one about today reckons from the market's clock.
 */
import { type ReactNode, useState } from 'react';
import { expect, test } from 'vitest';

import { appForTests, press, pressAll, pressKey, see, text } from '#app/testing.tsx';
import { addDays, type DayRange, daysOfRange } from '#core/day_arithmetic.ts';
import { applyLanguageCode } from '#core/language.ts';
import { marketTime } from '#core/market_time.ts';
import { writePlainDate } from '#core/plain_date.ts';

import { pickInRange } from './month_days.ts';
import { PagedCalendar } from './PagedCalendar.tsx';
import { ScrollingCalendar } from './ScrollingCalendar.tsx';

const app = appForTests();

const dayIn2027 = (month: number, day: number) => ({ year: 2027, month, day });

/**
 * The dates of the days in marked cells, in the order of the page. `marks` selects the cell, and
 * the date is on the button inside, so a calendar without `onPick` yields none.
 */
const days = (marks: string): (string | undefined)[] =>
  [...document.querySelectorAll<HTMLElement>(`${marks} [data-day]`)].map((day) => day.dataset['day']);

test('days in a row go across months, and begin or end with none that is taken or out of reach', async () => {
  function Rental(): ReactNode {
    const [range, setRange] = useState<DayRange | null>(null);
    return (
      <ScrollingCalendar
        first={dayIn2027(3, 10)}
        last={dayIn2027(5, 20)}
        blocked={[dayIn2027(4, 5)]}
        chosen={range}
        onPick={(day) => setRange(pickInRange(range, day))}
      />
    );
  }
  await app.show(<Rental />);
  // When the calendar opens in March, its first drawing has only two of the three months: May
  // follows with the deferred count.
  await see('May 2027');
  await pressAll('30 March 2027', '2 April 2027');
  // One day before the first, one blocked, one after the last. The range is complete by now, so a
  // click that got through would begin a new one and change the days expected below.
  for (const day of ['9 March 2027', '5 April 2027', '21 May 2027'])
    document.querySelector<HTMLElement>(`[aria-label="${day}"]`)?.click();
  expect(days('[data-kind="chosen"]')).toEqual(['2027-03-30', '2027-04-02']);
  expect(days('[data-kind="between"]')).toEqual(['2027-03-31', '2027-04-01']);
  expect(days('[data-blocked="true"]')).toEqual(['2027-04-05']);
  // Both ends and the days between count as pressed, so four days carry the mark, not two.
  expect(
    text()
      .match(/✓ \[[^\]]+/g)
      ?.join(),
  ).toBe('✓ [30 March 2027,✓ [31 March 2027,✓ [1 April 2027,✓ [2 April 2027');
});

test('a calendar shows today, what is rented already, and what can’t be had', async () => {
  const { today } = marketTime();
  // The calendar starts on the day after the rental: today + 7 + 1, which is the blocked day. So
  // the tab key reaches a day that can't be chosen.
  const [week, dayAfter] = [{ first: addDays(today, 1), last: addDays(today, 7) }, addDays(today, 8)];
  await app.show(
    <ScrollingCalendar
      first={today}
      last={addDays(today, 40)}
      current={week}
      blocked={[dayAfter]}
      onPick={() => {}}
    />,
  );
  expect(days('[data-today="true"]')).toEqual([writePlainDate(today)]);
  // Whoever opens it looks for the days that follow.
  expect(days('td:has([tabindex="0"])')).toEqual([writePlainDate(dayAfter)]);
  expect(days('[data-kind="current"]')).toEqual(daysOfRange(week).map(writePlainDate));
  expect(days('[data-blocked="true"]')).toEqual([writePlainDate(dayAfter)]);
  // Its row of days has round ends where it, a week or a month begins and ends.
  expect(days('[data-band~="begins"]')[0]).toBe(writePlainDate(week.first));
  // Where weeks and months tear the band depends on today's date, so only its outermost ends are
  // compared.
  expect(days('[data-band~="ends"]').at(-1)).toBe(writePlainDate(week.last));
  // Without `onPick` a day has no button, and its state is heard as part of its label.
  await app.show(<ScrollingCalendar first={today} last={dayAfter} blocked={[dayAfter]} />);
  expect(text()).toContain(', not available]');
});

function Birthday(): ReactNode {
  const [day, setDay] = useState(dayIn2027(3, 31));
  // From 10 November 2025 to 20 April 2027. The lists need both ends; without them there would be
  // a plain heading.
  const [first, last] = [{ ...dayIn2027(11, 10), year: 2025 }, dayIn2027(4, 20)];
  return <PagedCalendar first={first} last={last} chosen={[day]} onPick={setDay} hasLists />;
}

async function choose(list: string, option: string): Promise<void> {
  // React listens for events further up in the page, so the change has to bubble, and the value
  // must be set before it.
  const select = document.querySelector(`select[aria-label="${list}"]`) as HTMLSelectElement;
  select.value = [...select.options].find(({ text: name }) => name === option)?.value ?? '';
  select.dispatchEvent(new Event('change', { bubbles: true }));
  await see(option);
}

test('a day that is far away is found by its month and year, among those that can be', async () => {
  await app.show(<Birthday />);
  // A step without an option presses an arrow; the others choose from a list. Each goes on from
  // the month that the one before has left.
  const steps: [control: string, option?: string][] = [
    ['Next month'],
    ['Previous month'],
    ['Month', 'January'],
    // In 2025 there is no January to choose, and in 2027 no December.
    ['Year', '2025'],
    ['Month', 'December'],
    ['Year', '2027'],
  ];
  const seen = [];
  for (const [control, option] of steps) {
    await (option ? choose(control, option) : press(control));
    seen.push(document.querySelector('table')?.getAttribute('aria-label'));
  }
  expect(seen.join(', ')).toBe(
    'April 2027, March 2027, January 2027, November 2025, December 2025, April 2027',
  );
  // April 2027 holds the last day, so the arrow to the next month has nothing to do.
  expect(text()).toMatch(/April\n\[Year\]\n2027\n2026\n2025\n\[Previous month\]\n✗ \[Next month\]/);
  await press('3 April 2027');
  expect(days('[data-kind="chosen"]')).toEqual(['2027-04-03']);
});

// 31 March 2027 is a Wednesday, weekday 3: Home goes back 3 days to the 28th, End goes 6 - 3 = 3
// days on to 3 April. PageUp shortens the 31st to 28 February. PageDown would lead to 30 April,
// after the last day, so the focus stays.
test.each([
  ['en', 'ArrowRight', '2027-04-01'],
  ['ar', 'ArrowLeft', '2027-04-01'],
  ['en', 'ArrowLeft', '2027-03-30'],
  ['en', 'ArrowUp', '2027-03-24'],
  ['en', 'ArrowDown', '2027-04-07'],
  ['en', 'Home', '2027-03-28'],
  ['en', 'End', '2027-04-03'],
  ['en', 'PageUp', '2027-02-28'],
  ['en', 'PageDown', '2027-03-31'],
])(
  'from the last of March, in a month that ends on 20 April (%s): %s leads to %s',
  async (language, key, day) => {
    applyLanguageCode(language);
    await app.show(<Birthday />);
    document.querySelector<HTMLElement>('[data-day][tabindex="0"]')?.focus();
    await pressKey(key);
    expect((document.activeElement as HTMLElement).dataset['day']).toBe(day);
  },
);
