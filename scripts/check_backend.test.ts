import { spawn } from 'node:child_process';
import { text } from 'node:stream/consumers';

import { expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';

import { demoEmails, demoPassword } from '../local_backend/market/people.ts';
import { backendForTests } from '../local_backend/testing.ts';
import { projectFolder } from './install.mjs';

const backend = backendForTests();

/** As it is started for real: plain Node can't read all that a test can. */
async function check({ address = backend.url, email = demoEmails.renter, password = demoPassword } = {}) {
  const { stdin, stdout, stderr } = spawn(process.execPath, ['scripts/check_backend.ts', address, email], {
    cwd: projectFolder,
  });
  stdin.end(password);
  const [told, failure] = await Promise.all([text(stdout), text(stderr)]);
  expect(told).not.toContain(demoPassword);
  return { faults: told.match(/(?<=^ {4}).+/gm), end: failure || told.trim().split('\n').at(-1) };
}

test.each(Object.values(demoEmails))('the app can read all that %s can ask', async (email) => {
  expect(await check({ email })).toEqual({ faults: null, end: 'The app can read all of it.' });
});

test('values of another kind are named with their place, once for a list, and private ones not in full', async () => {
  const { reply } = await callBackend('getHome');
  const { recommended, heroesOfTheMonth } = reply?.data?.homeItems ?? {};
  for (const index of [3, 7]) Object.assign(recommended?.items?.[index] ?? {}, { rentalPerDay: '50' });
  Object.assign(heroesOfTheMonth?.[0] ?? {}, { totalAmount: 'Noura Al-Otaibi' });
  backend.standIns.failNext({ path: 'api/Product/Home', body: reply });
  expect(await check()).toEqual({
    faults: [
      'data.homeItems.recommended.items[3].rentalPerDay is "50". Expected a number, 2 times',
      'data.homeItems.heroesOfTheMonth[0].totalAmount is "Nou…. Expected a number',
    ],
    end: "The app can't read all of it.",
  });
});

test('what keeps a member from signing in is told in a sentence', async () => {
  const wrong = `${demoEmails.renter} can't sign in: The email address or the password is wrong.\n`;
  expect((await check({ password: 'wrong' })).end).toBe(wrong);
  const nowhere = 'http://127.0.0.1:1';
  expect((await check({ address: nowhere })).end).toBe(`Nothing answers at ${nowhere}.\n`);
  backend.standIns.failNext({ path: 'api/Account/Login', body: '<html>' });
  expect((await check()).end).toBe(
    `What answers at ${backend.url} is a page, no back end (HTTP status 200).\n`,
  );
});
