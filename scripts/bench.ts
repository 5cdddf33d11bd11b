// npm run bench: measures the built app against a market of 5000 items. A word after it chooses measurements by name.
import { chromium } from '@playwright/test';

import { startOwnBackend } from '../e2e/support/local_backend.ts';
import { findChromium } from './install.mjs';
import { itemCount } from './long_list.ts';
import { measurements, median } from './measurements.ts';
import { openPhone, webViewSettings } from './phone.ts';

/**
 * A measurement that brings its own `rounds` keeps them, whatever is set here.
 */
const usualRounds = Number(process.env['ROUNDS'] ?? 5);
/**
 * Without a word this is empty, and as each name includes the empty text, all measurements are
 * chosen.
 */
const [wanted = ''] = process.argv.slice(2);
const chosen = measurements.filter(({ name }) => name.includes(wanted));
if (chosen.length === 0) {
  const names = measurements.map(({ name }) => `\n  ${name}`).join('');
  console.error(`No measurement has "${wanted}" in its name. There are:${names}`);
  process.exit(1);
}

const executablePath = findChromium();
const backend = await startOwnBackend(['--items', String(itemCount)]);
const browser = await chromium.launch({
  ...(executablePath && { executablePath }),
  args: [webViewSettings],
});
const rows: Record<string, string | number>[] = [];

// If a measurement throws, the browser and the back end are still stopped, but no table is
// printed.
try {
  for (const { name, unit, limit, rounds = usualRounds, measure } of chosen) {
    // Some take a minute: whoever waits sees that something happens.
    process.stdout.write(`${name} `);
    const values: number[] = [];
    for (let round = 0; round < rounds; round += 1) {
      // Each round opens a phone and closes its context afterwards, so that pages of earlier
      // rounds don't run along with the one that is measured.
      const phone = await openPhone(browser, backend.address);
      values.push(await measure(phone));
      await phone.page.context().close();
      process.stdout.write('.');
    }
    const value = median(values);
    process.stdout.write(` ${value.toFixed(0)} ${unit}\n`);
    // The limit is compared with the exact median, not the rounded one: 100.4 against a limit of
    // 100 is shown as 100 and still gets a NO.
    rows.push({
      measurement: name,
      median: `${value.toFixed(0)} ${unit}`,
      limit: `${limit} ${unit}`,
      good: value <= limit ? 'yes' : 'NO',
    });
  }
} finally {
  await browser.close();
  await backend.stop();
}
console.table(rows);
process.exitCode = rows.every((row) => row['good'] === 'yes') ? 0 : 1;
