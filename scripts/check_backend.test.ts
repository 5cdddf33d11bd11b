/*
 * Runs the check as a process of its own against a local back end and compares what it prints. The
 * tests first tell the back end which answers to spoil, then `check` starts the script, hands it
 * the password and splits the output into faults and a closing sentence. The faults come in the
 * order in which the script asks, so the expected lists depend on the order of its questions.
 */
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
  // No line break follows the password: the end of the input completes the line that the script
  // waits for.
  stdin.end(password);
  // Both are read at the same time, since a process can get stuck on a full pipe that nobody
  // empties.
  const [told, failure] = await Promise.all([text(stdout), text(stderr)]);
  expect(told).not.toContain(demoPassword);
  // Faults are the lines set in by four spaces, and null if there are none. The end is all of the
  // error output if there is any, otherwise the last line of the normal output.
  return { faults: told.match(/(?<=^ {4}).+/gm), end: failure || told.trim().split('\n').at(-1) };
}

test.each(Object.values(demoEmails))('the app can read all that %s can ask', async (email) => {
  expect(await check({ email })).toEqual({ faults: null, end: 'The app can read all of it.' });
});

const neverThere = 'Never there, and so empty in the app: ';

test('values of another kind are named with their place, once for a list, and private ones not in full', async () => {
  // A real answer is the base, so that only the values changed below can be at fault.
  const { reply } = await callBackend('getHome');
  const { recommended, heroesOfTheMonth } = reply?.data?.homeItems ?? {};
  // Without their indexes both places are the same, so they make one line: it names the first,
  // item 3, and counts 2 times.
  for (const index of [3, 7]) Object.assign(recommended?.items?.[index] ?? {}, { rentalPerDay: '50' });
  Object.assign(heroesOfTheMonth?.[0] ?? {}, { totalAmount: 'Noura Al-Otaibi' });
  backend.standIns.failNext({ path: 'api/Product/Home', body: reply });
  // Only the ids that the app reads are followed.
  const drafts = { draftProducts: [{ category: { id: 'camping' }, id: 'family-tent-for-6' }] };
  // The draft has only a category and an id. The other keys that the app reads from it make up the
  // last fault expected below.
  backend.standIns.failNext({ path: 'api/Product/GetDraftProducts', body: { status: 200, data: drafts } });
  expect(await check()).toEqual({
    faults: [
      'data.homeItems.recommended.items[3].rentalPerDay is "50". Expected a number, 2 times',
      'data.homeItems.heroesOfTheMonth[0].totalAmount is "Nou…. Expected a number',
      `${neverThere}data.draftProducts.name, data.draftProducts.image, data.draftProducts.draft, data.draftProducts.stepNumber`,
    ],
    end: "The app can't read all of it.",
  });
});

test('what the app can read, but never gets, is pointed out at the end', async () => {
  backend.standIns.failNext({
    path: 'api/Configuration/GetAllConfigurations',
    without: 'orderStatuses',
    times: 2,
  });
  const end = 'The app can read all that came. Look at what was never there.';
  // The configurations are asked for twice, once as a guest and once as the member, so the same
  // line is expected twice.
  const faults = Array.from({ length: 2 }, () => `${neverThere}data.orderStatuses`);
  expect(await check()).toEqual({ faults, end });
});

test('an answer that the app can’t go on with is told with its reason, and so is what never comes', async () => {
  // Without a country the app doesn't start.
  const configurations = { status: 200, data: { countries: [] } };
  for (const failure of [
    { path: 'api/Configuration/GetAllConfigurations', body: configurations },
    // Guests have no token to refuse.
    { path: 'api/Category/GetAllCategories', status: 401 },
    { path: 'api/Product/Home', refusal: 'Not\ntoday' },
    // A gate on the way: the client asks who is signed in before it believes that.
    { path: 'api/Account/GetTodoList', status: 401, body: '<html>' },
    { path: 'api/Account/GetAllAddresses', body: { status: 400, message: '', errors: ['No page'] } },
    { path: 'api/Account/GetLenderPayout', status: 500 },
    { path: 'api/Order/GetPaymentCardsList', body: { status: 200 } },
    // The other three answers have it.
    { path: 'api/Order/GetRentals', without: 'productId' },
    { path: 'api/Account/GetUserInfo', status: 401 },
  ])
    backend.standIns.failNext(failure);
  // In the order of the questions, not of the failures above: home comes before the categories,
  // and the member's round begins with `GetUserInfo`. The line break in the refusal has become a
  // space. The last line belongs to the payment cards, whose answer has a good status but no data.
  expect((await check()).faults).toEqual([
    'Expected "countries"',
    'status is 400. Expected 200. "Not today"',
    'status is 401. Expected 200. HTTP status 401. "This failure was asked for."',
    'It refuses the token, and the app signs the member out',
    'Expected JSON, and got none with HTTP status 401',
    'status is 400. Expected 200. ["No page"]',
    'status is 500. Expected 200. HTTP status 500. "This failure was asked for."',
    `${neverThere}data`,
  ]);
});

test('what keeps a member from signing in is told', async () => {
  // This sentence goes to the error output, which `check` doesn't trim, hence the line break.
  const end = 'Without a token nothing else can be asked.\n';
  const faults = ['status is 400. Expected 200. "The email address or the password is wrong."'];
  expect(await check({ password: 'wrong' })).toEqual({ faults, end });
  // Port 1 is one that fetch refuses by itself, so no connection is tried and the reason is the
  // same everywhere.
  expect(await check({ address: 'http://127.0.0.1:1' })).toEqual({ faults: ['No answer: bad port'], end });
});
