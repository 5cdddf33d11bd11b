/*
 * Drives the samples of the gallery page in a real browser and checks what only layout, focus and
 * scrolling can show. Each test opens the samples it needs by the address, so none depends on
 * another. The tests of long names share readLastLine, which measures in the page where the
 * visible text ends. What settles only after a while, such as a cut or a scrolled title, is polled
 * until it fits rather than read once.
 */
import type { Page } from '@playwright/test';

import { expect, test } from './support/journey.ts';
import { readHeadingLine, readTitles, scrollPage } from './support/page_titles.ts';

const day = 24 * 60 * 60 * 1000;

/** "3 January 2027", so many days from now, where the journeys take place. */
function dayName(days: number): string {
  // Riyadh has the same offset all year, so each 24 hours move the name on by exactly one day.
  const date = new Date(Date.now() + days * day);
  return date.toLocaleDateString('en-GB', { dateStyle: 'long', timeZone: 'Asia/Riyadh' });
}

test('a calendar is walked through with the keyboard, and blocked days refuse a tap', async ({ page }) => {
  await page.goto('/gallery.html?only=PagedCalendarSamples');
  // Without "exact", a search for "3 January 2027" would find "13 January 2027" as well.
  const on = (days: number) => page.getByRole('button', { name: dayName(days), exact: true });
  await on(3).first().click();
  await page.keyboard.press('ArrowRight');
  await expect(on(4)).toBeFocused();
  // A blocked day still takes the focus, so that the arrow keys can pass over it. Enter on it must
  // leave the earlier choice as it was.
  await expect(on(4)).toBeDisabled();
  await page.keyboard.press('Enter');
  await expect(on(3).first()).toHaveAttribute('aria-pressed', 'true');

  // Six weeks on lies another month.
  for (let week = 0; week < 6; week++) await page.keyboard.press('ArrowDown');
  // From day 4, six weeks further: 4 + 6 × 7 = 46.
  await expect(on(46)).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(on(46)).toHaveAttribute('aria-pressed', 'true');

  // Back in this month, where the days that are over can't be chosen.
  const back = page.getByRole('button', { name: 'Previous month' }).first();
  while (await back.isEnabled()) await back.click();
  // The day with tabindex 0 is where the Tab key enters the calendar. After paging back that has
  // to be today, not a day that is over.
  await page.locator('[data-day][tabindex="0"]').first().focus();
  await expect(on(0).first()).toBeFocused();
  await page.keyboard.press('ArrowRight');
  await expect(on(1).first()).toBeFocused();
});

test('a menu opens at its button, ready for the keyboard, and Escape closes it', async ({ page }) => {
  await page.goto('/gallery.html?only=PageAppBarSamples&language=ar');
  const dots = page.getByRole('button', { name: 'المزيد' });
  await dots.click();
  const entries = page.getByRole('menuitem');
  await expect(entries.first()).toBeFocused();
  await expect(entries.last()).toBeDisabled();
  const [button, menu] = [await dots.boundingBox(), await page.getByRole('menu').boundingBox()];
  // The two fallbacks differ on purpose: if neither box were found, 0 against 1 would still fail.
  expect(Math.round(menu?.x ?? 0)).toBe(Math.round(button?.x ?? 1));
  await page.keyboard.press('Escape');
  await expect(entries).toHaveCount(0);
});

test('a list of rows of any height loads on while it is scrolled, and keeps only those near the screen', async ({
  page,
}) => {
  await page.goto('/gallery.html?only=EndlessListSamples');
  const rows = page.getByText(/^\d+\. A row/);
  await expect(rows.first()).toBeVisible();
  // The wheel turns whatever lies under the mouse, so the mouse has to be over the list first.
  await page.mouse.move(150, 500);
  // Each try scrolls further, until a row from 100 to 199 is visible. The short timeout makes a
  // try that finds none scroll on instead of waiting.
  await expect(async () => {
    await page.mouse.wheel(0, 2000);
    await expect(page.getByText(/^1\d\d\. A row/).first()).toBeVisible({ timeout: 100 });
  }).toPass();
  // By now more than a hundred rows were passed; fewer than 40 may be left in the document.
  expect(await rows.count()).toBeLessThan(40);

  // A click would wait until the list has come to rest: a quick finger doesn't.
  await expect(async () => {
    await page.mouse.wheel(0, 300);
    const isInReach = await page.evaluate(async () => {
      const isDrawn = (row: Element): boolean =>
        getComputedStyle(row).visibility === 'visible' && Math.abs(row.getBoundingClientRect().y - 400) < 300;
      // Looks once per frame, and at the fourth frame at the earliest, so that the scrolling has
      // begun to show. While no row is drawn between 100 and 700 pixels from the top, it goes on
      // to the next frame.
      for (let frames = 0; ; frames += 1) {
        await new Promise(requestAnimationFrame);
        const row = [...document.querySelectorAll('li')].find(isDrawn);
        if (!row || frames < 3) continue;
        const { x, y } = row.getBoundingClientRect();
        // Asks what a finger would hit just inside the row's corner. Something lying over the row,
        // or a row that takes no pointer, gives another element and so false.
        return row.contains(document.elementFromPoint(x + 5, y + 5));
      }
    });
    expect(isInReach).toBe(true);
  }).toPass({ timeout: 4000 });
});

/** How much is free around the last line that is shown, and whether it has others. */
function readLastLine(text: Element) {
  // This function is sent to the page as text, so it can use nothing declared outside it. The
  // element's first child has to be the text node with the whole name.
  const box = text.getBoundingClientRect();
  const words = text.firstChild as Text;
  // Each letter is measured by a range of its own, as the browser doesn't tell where a line
  // breaks.
  const letters = Array.from({ length: words.length }, (_, index) => {
    const range = document.createRange();
    range.setStart(words, index);
    range.setEnd(words, index + 1);
    const { left, right, top, bottom } = range.getBoundingClientRect();
    return {
      letter: words.data[index],
      left: left - box.left,
      right: box.right - right,
      middle: (top + bottom) / 2 - box.top,
      below: box.bottom - bottom,
    };
  });
  // Lines beyond the box are clipped but still have a place. In a box 40 high with lines of 20,
  // the middles are 10, 30 and 50: the third line isn't shown, the end is 30, and letters with a
  // middle below 25 from the top make up the last line.
  const shown = letters.filter(({ middle }) => middle < box.height);
  const end = shown.at(-1)?.middle ?? 0;
  const last = shown.filter(({ letter, middle }) => letter !== ' ' && middle > end - 5);
  return {
    isCut: shown.length < letters.length,
    isArabic: /\p{Script=Arabic}/u.test(words.data),
    left: Math.min(...last.map(({ left }) => left)),
    right: Math.min(...last.map(({ right }) => right)),
    below: Math.min(...last.map(({ below }) => below)),
  };
}

// Besides the language: the side where reading starts, at which a whole name must stand, and the
// name that isn't measured in that language.
for (const [language, side, leftToBrowser] of [
  ['en', 'left', 'Samsung'],
  ['ar', 'right', 'كانون'],
] as const) {
  test(`a name in either language or in both is whole, or ends with a word and the ellipsis (${language})`, async ({
    page,
  }) => {
    await page.goto(`/gallery.html?only=LongTextSamples&language=${language}`);
    const names = page.getByRole('button').locator('[dir=auto]');
    // Next to each name is the side where a cut must leave room for the ellipsis; null is for a
    // name that has to fit whole. The order is the one in which the sample shows them.
    for (const [words, end] of [
      ['Canon', 'left'],
      ['OK, thanks', null],
      ['Samsung', 'right'],
      ['شكرا', null],
      ['كانون', 'left'],
    ] as const) {
      const shown = names.filter({ hasText: words });
      // The name left to the browser isn't measured, but it is still clicked below, since the
      // click brings up the next one.
      for (const name of words === leftToBrowser ? [] : await shown.all()) {
        const isRight = async (): Promise<boolean> => {
          const line = await name.evaluate(readLastLine);
          // The dots below "ي" are seen, too.
          if (line.isArabic && line.below < 0) return false;
          // A cut name leaves more than 10 pixels free at its end. A whole one starts within a
          // pixel of the side where reading starts.
          return end ? line.isCut && line[end] > 10 : !line.isCut && line[side] < 1;
        };
        await expect.poll(isRight, words).toBe(true);
      }
      await shown.first().click();
    }
  });
}

test('an English name fills its line, also with a part of a word', async ({ page }) => {
  await page.goto('/gallery.html?only=LongTextSamples&language=en');
  const name = page.getByRole('button').locator('[dir=auto]').first();
  // Two clicks lead past "Canon" and "OK, thanks" to the long name.
  await name.click();
  await name.click();
  await expect.poll(async () => (await name.evaluate(readLastLine)).right).toBeLessThan(10);
});

test('a name is cut alike after the language was changed, and once the fonts have come late', async ({
  page,
  otherPage,
}) => {
  const namesOn = (device: Page) => device.getByRole('button').locator('[dir=auto]');
  const showSamsung = async (device: Page) => {
    for (const before of ['Canon', 'OK, thanks'])
      await namesOn(device).filter({ hasText: before }).first().click();
  };
  // The cut is written into the style of the name, so equal styles mean equal cuts.
  const readCuts = (device: Page) =>
    namesOn(device)
      .filter({ hasText: 'Samsung' })
      .evaluateAll((names) => names.map((name) => name.getAttribute('style')));
  await page.goto('/gallery.html?only=LongTextSamples&language=ar');
  await showSamsung(page);
  // This page, with its fonts there from the start, gives the measure for the other one.
  await page.waitForFunction(() => document.fonts.status === 'loaded');

  // As in WebKit, which tells of no font that has come.
  await otherPage.addInitScript(() => (document.fonts.addEventListener = () => {}));
  // Holds back every font file until the test lets them go.
  const fonts = Promise.withResolvers<void>();
  await otherPage.route('**/*.woff2', async (route) => {
    await fonts.promise;
    await route.continue();
  });
  await otherPage.goto('/gallery.html?language=en');
  await showSamsung(otherPage);
  await otherPage.getByRole('button', { name: 'العربية', exact: true }).click();
  // A cut has to exist while the fonts are still missing. Otherwise the comparison below wouldn't
  // show that it is made anew once they are there.
  await expect.poll(async () => String(await readCuts(otherPage))).toContain('padding');
  fonts.resolve();
  await expect(async () => expect(await readCuts(otherPage)).toEqual(await readCuts(page))).toPass({
    timeout: 4000,
  });
});

test('the title of a coloured bar is cut where reading ends', async ({ page }) => {
  await page.goto('/gallery.html?only=PageAppBarSamples');
  const title = page.getByText('Red').last();
  await expect.poll(async () => (await title.evaluate(readLastLine)).left).toBeGreaterThan(10);
});

test('wherever a page comes to rest, either its large title is whole or the small one is there', async ({
  page,
}) => {
  for (const sample of ['PageAppBar', 'CollapsingHeader', 'StepPage', 'WhiteFoldingStep', 'LargeTitle']) {
    await page.goto(`/gallery.html?only=${sample}Samples`);
    const large = page.getByRole('heading', { level: 1 });
    // Up to 5 pixels the page must return to the large title, and at 60 it must show the small
    // one. In between either will do, but nothing half-way.
    for (const scrolled of [0, 5, 10, 20, 30, 40, 60]) {
      await large.evaluate(scrollPage, scrolled);
      await expect
        .poll(() => large.evaluate(readTitles), `${sample}, scrolled by ${scrolled}`)
        .toMatch(scrolled <= 5 ? /^large$/ : scrolled === 60 ? /^small$/ : /^(large|small)$/);
    }
  }
});

test('a page comes to rest with a step’s progress whole or gone', async ({ page }) => {
  await page.goto('/gallery.html?only=StepPageSamples');
  const progress = page.locator('[data-heading-line]');
  // Only the two ends are fixed here; the close steps between them look for a place where the
  // progress would stay partly hidden.
  for (const scrolled of [0, 30, 36, 42, 48, 54, 60]) {
    await progress.evaluate(scrollPage, scrolled);
    await expect
      .poll(() => progress.evaluate(readHeadingLine), `scrolled by ${scrolled}`)
      .toMatch(scrolled === 0 ? /^whole$/ : scrolled === 60 ? /^gone$/ : /^(whole|gone)$/);
  }
});
