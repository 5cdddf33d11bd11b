/*
 * Checks the local back end from outside, over HTTP and through the app's own client, and from
 * inside through its store, pictures and outbox. Most tests share the one `backend`, so what a
 * test leaves there is still there for later ones. `callAs` sets the session that later calls use,
 * so a test that depends on a member names one first. The tests of the data file start back ends
 * of their own and hand one file on from test to test.
 */
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { connect } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';

import { afterAll, describe, expect, test, vi } from 'vitest';

import { callBackend } from '#backend/client.ts';
import { type Endpoint, endpoints } from '#backend/endpoints.ts';
import { currentSession } from '#core/session.ts';

import { issueToken } from './credentials.ts';
import { daysAgo } from './market/days.ts';
import { openOutbox } from './outbox.ts';
import { startLocalBackend } from './start.ts';
import { canHoldStore, DamagedData, Store } from './store.ts';
import { members, productCategories, products } from './tables.ts';
import { backendForTests } from './testing.ts';

const backend = backendForTests();

// These tests share one file and need the order in which they stand: the first makes it, later
// ones open what was left, and the last one damages it for good. Each back end is closed before
// the file is opened again or changed.
describe('the data file', () => {
  const folder = mkdtempSync(join(tmpdir(), 'zumbal-'));
  const data = join(folder, 'market.sqlite');
  afterAll(() => rmSync(folder, { recursive: true }));

  test('outlives a restart, and is forgotten when a fresh start is asked for', async () => {
    const first = await startLocalBackend({ data });
    first.store.update(members, 'member-noura', { biography: 'Back from the desert' });
    await first.close();

    const second = await startLocalBackend({ data });
    expect(second.store.find(members, 'member-noura')?.biography).toBe('Back from the desert');
    await second.close();

    // The word comes from the market's own biography, so finding it shows that the changed one is
    // gone.
    const third = await startLocalBackend({ data, fresh: true });
    expect(third.store.find(members, 'member-noura')?.biography).toContain('Photographer');
    await third.close();
  });

  // Each row holds a name, a change to a fresh market, and a part of the hint that should follow,
  // empty if there should be none. Eight days is just past the week that the hint speaks of.
  test.each<[string, (store: Store) => void, string]>([
    ['today’s', () => {}, ''],
    [
      'last week’s',
      (store) => store.update(members, 'member-layan', { joinedDate: daysAgo(8) }),
      'over a week old',
    ],
    ['an earlier version’s', (store) => (store.marketNumber += 1), 'of an earlier version'],
  ])('with %s market tells when a new one has more to try', async (_which, change, reason) => {
    // The change is made in the store and then closed, so the second start meets it in the file as
    // it would after a real pause.
    const first = await startLocalBackend({ data, fresh: true });
    change(first.store);
    await first.close();
    const print = vi.fn();
    await (await startLocalBackend({ data, print })).close();
    const hints = print.mock.calls.flat().filter((line: string) => line.includes('--fresh'));
    // Compares the whole list, so a second hint would fail as well as a missing one.
    expect(hints).toEqual(reason ? [expect.stringContaining(reason)] : []);
  });

  test('gets the columns that it was made without', async () => {
    // Takes the column away through SQLite itself, while no store has the file open. Opening it
    // has to bring the column back, with null in rows that exist already and their other values
    // untouched.
    const old = new DatabaseSync(data);
    old.exec('drop index if exists members_email; alter table members drop column birthDate');
    old.close();
    const reopened = await startLocalBackend({ data });
    expect(reopened.store.find(members, 'member-noura')).toMatchObject({
      firstName: 'Noura',
      birthDate: null,
    });
    await reopened.close();
  });

  test.each([
    ['a market', () => {}, true],
    ['no file yet', () => rmSync(data), true],
    ['a text', () => writeFileSync(data, 'Dear diary, '.repeat(100)), false],
    [
      'another program’s members',
      () => {
        // The market has to go first, or the new table would be made beside the market's own in
        // the same file.
        rmSync(data);
        const other = new DatabaseSync(data);
        other.exec('create table members (number integer)');
        other.close();
      },
      false,
    ],
  ])('with %s is taken for a market, or left alone', (_content, put, isFree) => {
    // Read before the row does its work, because one of them removes the file. Writing it back
    // afterwards gives each row the same market to start from.
    const before = readFileSync(data);
    put();
    expect(canHoldStore(data)).toBe(isFree);
    writeFileSync(data, before);
  });

  test('isn’t used when a place in it is damaged', async () => {
    const content = readFileSync(data);
    const middle = Math.round(content.length / 2);
    // Only the middle is overwritten. The header at the start stays whole, so the file still
    // presents itself as an SQLite database and the damage has to be found further in. Nothing
    // restores the file, so this test has to stay last.
    writeFileSync(data, content.fill('x', middle, middle + 8192));
    await expect(startLocalBackend({ data })).rejects.toThrow(DamagedData);
  });
});

test('only so many forms of a query are kept ready', () => {
  const store = new Store(':memory:');
  // Set up after the store is open, so that statements prepared while opening it don't count.
  const prepare = vi.spyOn(DatabaseSync.prototype, 'prepare');
  const ask = (form: number) => store.query(`select ${form}`);
  for (const form of [0, 0]) ask(form);
  expect(prepare).toHaveBeenCalledTimes(1);
  // Asking for 0 twice has prepared it once, so it was kept. The other 1999 forms then push it
  // out, and asking again has to prepare it anew. Without a limit, the last count would be 0.
  for (let form = 0; form < 2000; form += 1) ask(form);
  prepare.mockClear();
  ask(0);
  expect(prepare).toHaveBeenCalledTimes(1);
  prepare.mockRestore();
  store.close();
});

test('a market for measuring has as many items as were asked for', async () => {
  const large = await startLocalBackend({ data: ':memory:', items: 500 });
  expect(large.store.count(products)).toBe(500);
  // Each of the usual items is there several times.
  expect(large.store.count(productCategories, `where categoryId = 'camping'`)).toBeGreaterThan(50);
  await large.close();
});

describe('a failure that is asked for', () => {
  // Each row is one way to fail and what the client makes of it. Only a refusal keeps its message;
  // a bad status, a reply in the wrong form and a lost one are all `unreachable` to the app.
  test.each([
    ['an HTTP status', { status: 503 }, { kind: 'unreachable' }],
    ['a refusal', { refusal: 'Closed for prayer' }, { kind: 'refused', message: 'Closed for prayer' }],
    ['a reply that isn’t JSON', { body: '<html>' }, { kind: 'unreachable' }],
    ['a reply without a required key', { without: 'responseRate' }, { kind: 'unreachable' }],
    ['a lost reply', { lost: true }, { kind: 'unreachable' }],
  ])('comes as %s, once', async (_kind, failure, expected) => {
    backend.callAs('noura');
    const order = { path: 'api/Account/GetUserInfo', ...failure };
    await fetch(`${backend.url}/stand-ins/back-end/next`, { method: 'POST', body: JSON.stringify(order) });
    expect(await callBackend('getUserInfo')).toMatchObject(expected);
    // The second call shows that the order was used up by the first. One that stayed would also
    // spoil later tests.
    expect((await callBackend('getUserInfo')).kind).toBe('done');
  });

  test('can be silence', async () => {
    backend.standIns.failNext({ path: '*', silent: true });
    // Nothing answers, so the request ends by its own time limit. Any reply within 150 ms would
    // fulfil the promise and fail the test.
    const ended = fetch(`${backend.url}/api/Product/Home`, {
      method: 'POST',
      signal: AbortSignal.timeout(150),
    });
    await expect(ended).rejects.toThrow(/timeout/);
  });
});

test.each([
  ['days', { count: 'two' }],
  ['days', { count: -1 }],
  ['restore', {}],
])('what can’t be done with "%s" is told', async (action, order) => {
  const body = JSON.stringify(order);
  const reply = await fetch(`${backend.url}/stand-ins/back-end/${action}`, { method: 'POST', body });
  expect(reply.status).toBe(400);
});

describe('addresses', () => {
  const visit = (path: string) => fetch(backend.url + path);

  test('of the client’s whole table are answered in words, also when every input is missing', async () => {
    // Goes through the client's own table, so a new endpoint is tested as soon as it is listed.
    // Signing in for each one keeps a call that ends the session from affecting the next.
    for (const [name, endpoint] of Object.entries<Endpoint>(endpoints)) {
      const { method = 'POST', path } = endpoint;
      if (!path.startsWith('api/')) continue;
      backend.callAs('dana');
      const headers = { token: currentSession().token };
      // fetch throws if a GET request has a body, so only POST sends the empty object.
      const answer = await fetch(`${backend.url}/${path}`, {
        method,
        headers,
        ...(method === 'POST' && { body: '{}' }),
      });
      const reply = (await answer.json()) as { message: string };
      // The name goes along so that a failure tells which endpoint it was. The pattern wants a
      // sentence with a capital letter and without quotes or slashes, which keeps out raw JSON,
      // paths and most technical messages.
      expect([200, 401], name).toContain(answer.status);
      expect(reply.message, name).toMatch(/^[A-Z][^"/]+\.?$/);
    }
  });

  test('of pictures that replies name lead to pictures', async () => {
    const paths = ['Account/GetTodoList', 'Account/GetAllNotifications', 'Product/Home'];
    backend.callAs('faisal');
    const headers = { token: currentSession().token };
    const replies = await Promise.all([
      visit('/api/Configuration/GetAllConfigurations').then((answer) => answer.text()),
      ...paths.map((path) =>
        fetch(`${backend.url}/api/${path}`, { method: 'POST', headers, body: '{}' }).then((answer) =>
          answer.text(),
        ),
      ),
    ]);
    // Addresses are picked from the raw text, wherever in a reply they stand, and the set asks for
    // each just once.
    const named = new Set(replies.flatMap((reply) => reply.match(/http[^"]*\/pictures\/[^"]*/g) ?? []));
    // Guards the check below, which would pass on an empty list if the pattern no longer matched
    // anything.
    expect(named.size).toBeGreaterThan(20);
    // Collects the addresses that fail, so that the test's message names them.
    const lost = [...named].map(async (picture) => ((await fetch(picture)).ok ? [] : [picture]));
    expect((await Promise.all(lost)).flat()).toEqual([]);
  });

  test('of files lead nowhere outside their folders', async () => {
    // An encoded slash isn't resolved by fetch and reaches the server as it stands. A lone percent
    // sign is no valid escape, and decodeURIComponent throws on it.
    for (const path of [
      '/pictures/..%2fserver.ts',
      '/pictures/%2e%2e/%2e%2e/package.json',
      '/pictures/icons/..%2f..%2fserver.ts',
      '/%',
    ]) {
      // Looks at the content and not at the status, since any answer will do that doesn't show
      // source code or the package file.
      expect(await (await visit(path)).text(), path).not.toMatch(/startLocalBackend|"dependencies"/);
    }
  });
});

test('mails and SMS are kept for their reader', async () => {
  backend.outbox.mail({
    to: 'a@zumbal.example',
    subject: 'Hello <b>',
    text: 'Your code is 4711',
    code: '4711',
  });
  backend.outbox.sms({ to: '+966500000000', text: 'Your code is 0815', code: '0815' });
  expect(backend.outbox.messages('a@zumbal.example')[0]?.code).toBe('4711');
  // The page is HTML, so the subject's tag has to arrive escaped and be shown as text.
  const page = await (await fetch(`${backend.url}/outbox`)).text();
  expect(page).toContain('0815');
  expect(page).toContain('Hello &lt;b&gt;');
});

test('each code stands on the console, once', () => {
  const print = vi.fn();
  // A second outbox on the same store, with a print function of its own to listen to.
  const outbox = openOutbox(backend.store, print);
  outbox.mail({ to: 'a@zumbal.example', subject: 'Your code', text: 'Type it into the app.', code: '4711' });
  outbox.sms({ to: '+966500000000', text: '0815 is your code.', code: '0815' });
  // The mail's text lacks its code, so the code follows on a line of its own. The SMS already
  // holds it, so nothing is added.
  expect(print.mock.calls.flat()).toEqual([
    'mail to a@zumbal.example: Your code\n  Type it into the app.\n  4711',
    'SMS to +966500000000\n  0815 is your code.',
  ]);
});

/**
 * Has to be in the exact form that Buffer writes, because the last test encodes the served bytes
 * again and compares the texts.
 */
const pixel =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';

test('a private picture is seen only at the address that its member is told', async () => {
  const path = backend.pictures.path(backend.pictures.keepPrivate(pixel));
  // What follows the question mark is the pass. Without it, or with a wrong one, the answer is
  // 404, the same as for a picture that doesn't exist.
  const [withoutPass = ''] = path.split('?');
  const statuses = [path, withoutPass, `${withoutPass}?pass=guessed`].map(
    async (each) => (await fetch(backend.url + each)).status,
  );
  expect(await Promise.all(statuses)).toEqual([200, 404, 404]);
});

describe('what nobody would ask for', () => {
  // Gets its token straight from the store, without a login. The status that callers check is the
  // one inside the JSON reply, not that of HTTP.
  async function post(path: string, body: string) {
    const headers = { token: issueToken(backend.store, 'member-noura') };
    const reply = await fetch(`${backend.url}/api/${path}`, { method: 'POST', headers, body });
    return reply.json() as Promise<{ status: number }>;
  }

  const since = (day: string) => ({ rentalDateRangeFrom: day, rentalDateRangeTo: '01-01-2027' });
  const home = {
    cityName: 'Riyadh',
    street: 'Olaya',
    building: '1',
    zipCode: '12211',
    latitude: '24.7',
    longitude: '46.7',
  };

  // All of these are valid JSON, so parsing doesn't stop them. Number.isInteger(1e300) is true, so
  // a check for whole numbers alone would let it pass. The address with a number in it is
  // otherwise complete, which leaves the number as the reason for its refusal.
  test.each([
    ['a number without end', 'Product/GetProducts', { categoriesIds: ['camping'], pageNumber: 1e300 }],
    ['a list without end', 'Product/GetProducts', { categoriesIds: Array(50_000).fill('x'), pageNumber: 0 }],
    ['a book for a keyword', 'Product/GetProducts', { categoriesIds: [], keyword: 'x '.repeat(50_000) }],
    ['an address without end', 'Account/Login', { email: `a@${'b.'.repeat(50_000)}@`, password: 'x' }],
    ['a number for a street', 'Account/AddAddress', { ...home, nearBy: 5 }],
    ['a rental of two thousand years', 'Product/GetProducts', { ...since('01-01-0001'), pageNumber: 0 }],
    ['a day that no calendar has', 'Account/UpdatePersonalInfo', { birthDate: '1990-02-31' }],
  ])('%s is refused', async (_, path, body) => {
    expect(await post(path, JSON.stringify(body))).toMatchObject({ status: 400 });
  });

  test('a way to sort that nobody knows is left out', async () => {
    // Every plain object inherits "constructor", so a table of sort orders that is read without a
    // check for own keys would find a function here.
    expect((await post('Account/GetMyProducts', '{"priceSort":"constructor"}')).status).toBe(200);
  });

  test('a path or a host without sense doesn’t end the server', async () => {
    const { port, hostname } = new URL(backend.url);
    // Written to a bare socket, because fetch would mend or reject such lines before sending them.
    for (const lines of ['GET // HTTP/1.1\r\nHost: x', 'GET / HTTP/1.1\r\nHost: a b:%']) {
      // Waits for the connection to close, which happens after a first answer or if the server
      // hangs up. Whether the server survived is told by the request after the loop.
      await new Promise<void>((answered) => {
        const socket = connect(Number(port), hostname, () => socket.write(`${lines}\r\n\r\n`));
        socket.once('data', () => socket.destroy()).once('close', () => answered());
      });
    }
    expect((await fetch(`${backend.url}/outbox`)).status).toBe(200);
  });
});

test('an upload that is broken off is no failure of the back end', async () => {
  const told = vi.spyOn(console, 'error').mockReturnValue();
  const { port, hostname } = new URL(backend.url);
  // Announces 99 bytes but sends one, and the socket is destroyed as soon as that is written, so
  // the server is left waiting for a body that never ends.
  const begin = 'POST /api/Product/SaveProduct HTTP/1.1\r\nHost: x\r\nContent-Length: 99\r\n\r\n{';
  await new Promise((left) => {
    const socket = connect(Number(port), hostname, () => socket.write(begin, () => socket.destroy()));
    socket.once('close', left);
  });
  // By then it has noticed.
  for (let visit = 0; visit < 3; visit += 1) await fetch(`${backend.url}/outbox.json`);
  expect(told).not.toHaveBeenCalled();
  told.mockRestore();
});

test('an uploaded picture comes back, and what is no picture is refused', async () => {
  const reply = await fetch(backend.url + backend.pictures.path(backend.pictures.keep(pixel)));
  // `keep` is given no type, only the content.
  expect(reply.headers.get('content-type')).toBe('image/png');
  expect(Buffer.from(await reply.arrayBuffer()).toString('base64')).toBe(pixel);
  expect(() => backend.pictures.keep(Buffer.from('<script>').toString('base64'))).toThrow(/picture/);
});
