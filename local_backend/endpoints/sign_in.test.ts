/*
 * Tests signing in, changing passwords and checking addresses through HTTP calls to a running
 * local backend. All tests share that one backend, so a password changed in one test stays changed
 * for those after it. The refusals and the provider sign-ins therefore come first, and each later
 * test that changes a password uses a member of its own. Where HTTP can't bring about a state,
 * such as an expired code, the tests write to the store directly.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';

import { hashPassword, isPasswordOf } from '../credentials.ts';
import { accountsOfMembers, providers, type Provider, userIdAt } from '../outside/sign_in.ts';
import { type RunningBackend, startLocalBackend } from '../start.ts';
import { codes, members } from '../tables.ts';

/**
 * Set in `beforeAll`, so it may be used inside tests and helpers but not in the rows of
 * `test.each`, which are built earlier.
 */
let backend: RunningBackend;

beforeAll(async () => {
  backend = await startLocalBackend({ data: ':memory:', items: 1 });
});
afterAll(() => backend.close());

interface Reply {
  status: number;
  message: string;
  data: Record<string, unknown> | null;
}

/**
 * The status that the tests compare is the one inside the JSON body, not that of the HTTP
 * response. The extra headers carry a token or a language.
 */
async function call(path: string, body: object, headers: Record<string, string> = {}): Promise<Reply> {
  const reply = await fetch(`${backend.url}/api/Account/${path}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json', ...headers },
    body: JSON.stringify(body),
  });
  return (await reply.json()) as Reply;
}

/**
 * Encodes the UTF-8 bytes, so Arabic passwords pass through as well.
 */
const encoded = (password: string) => Buffer.from(password).toString('base64url');

/**
 * For Google the password field holds the user's id at the provider, encoded like a password.
 * Apple's value goes out as it is.
 */
function signIn(email: string, password: string, socialType = 'Email'): Promise<Reply> {
  return call('Login', {
    email,
    password: socialType === 'Apple' ? password : encoded(password),
    socialType,
  });
}

// Each row holds the name of the case, the address, the password or provider id, the way of
// signing in, and words that the message must contain.
test.each([
  ['a wrong password', 'noura@zumbal.example', 'Tovark2025', 'Email', 'wrong'],
  ['an unknown address', 'nobody@zumbal.example', 'Tovark2026', 'Email', 'wrong'],
  [
    'a password for an account made with Google',
    'maha@zumbal.example',
    'Tovark2026',
    'Email',
    'using Google',
  ],
  ['Google for an account with a password', 'noura@zumbal.example', 'id', 'Google', 'your email address'],
  ['someone else’s account at the provider', 'maha@zumbal.example', 'other id', 'Google', 'wrong'],
  ['an account at a provider that nobody joined with', 'badr@mail.example', 'id', 'Apple', 'isn’t connected'],
])('refuses %s', async (_, email, password, socialType, words) => {
  const reply = await signIn(email, password, socialType);
  expect(reply).toMatchObject({ status: 400, data: null });
  expect(reply.message).toContain(words);
});

test('lets in who joined with a provider', async () => {
  // The provider's name goes into `expect` as well, so that a failure inside the loop tells which
  // provider it was.
  for (const [name, account] of Object.entries(accountsOfMembers)) {
    const provider = name as Provider;
    const reply = await signIn(account.email ?? '', userIdAt(provider, account), providers[provider]);
    expect(reply.status, name).toBe(200);
  }
});

test('a mailed link changes the password once, and ends all sign-ins', async () => {
  const email = 'noura@zumbal.example';
  // This sign-in is made before the reset only for its token, which has to be refused at the end.
  const before = await signIn(email, 'Tovark2026');
  const passwords = {
    newPassword: encoded('سنامان على الرمل'),
    confirmPassword: encoded('سنامان على الرمل'),
  };
  const reset = (code: unknown) =>
    call('ResetPassword', { email, passwordResetVerificationCode: code, ...passwords });
  // Looks into the outbox at each call and takes the first message, which is the newest.
  const mailedCode = () =>
    new URL(backend.outbox.messages(email)[0]?.link ?? '').searchParams.get('verificationcode');

  // The first code has to be read before the second mail is asked for; afterwards `mailedCode`
  // gives the newer one.
  await call('ForgotPassword', { email });
  const firstCode = mailedCode();
  const asked = await call('ForgotPassword', { email });
  // Otherwise anybody could sign in as anybody.
  expect(JSON.stringify(asked)).not.toContain(mailedCode());

  // Whoever opens the older mail hasn't guessed: the newer one stays good.
  for (let times = 0; times < 5; times += 1)
    expect(await reset(firstCode)).toMatchObject({
      status: 410,
      message: expect.stringContaining('newer mail'),
    });
  expect((await reset('guessed')).message).toContain('wrong');
  // Two codes exist by now, and the older one is marked as replaced. This finds the row of the
  // newer one.
  const [sent] = backend.store.select(codes, 'where target = ? and isReplaced = 0', email);
  const { id = '', expiresAt = '' } = sent ?? {};
  // The expiry is moved into the past and then put back, because the same code has to succeed
  // afterwards: an attempt with an expired code must not use it up.
  backend.store.update(codes, id, { expiresAt: '2020-01-01T00:00:00.000Z' });
  expect((await reset(mailedCode())).message).toContain('expired');
  backend.store.update(codes, id, { expiresAt });
  expect((await reset(mailedCode())).status).toBe(200);
  expect((await reset(mailedCode())).message).toContain('used already');

  expect((await signIn(email, 'Tovark2026')).status).toBe(400);
  expect((await signIn(email, 'سنامان على الرمل')).status).toBe(200);
  const token = String(before.data?.['token']);
  expect((await call('GetTodoList', {}, { token })).status).toBe(401);
});

test('a new password from the settings signs out the other phones alone', async () => {
  const email = 'faisal@zumbal.example';
  const tokenOf = async (password: string) => String((await signIn(email, password)).data?.['token']);
  // Two sign-ins of one member stand for two phones. Changing the password with the first token
  // must leave that one valid and end the other.
  const [own, other] = [await tokenOf('Tovark2026'), await tokenOf('Tovark2026')];
  const newPassword = encoded('Tovark2027');
  const passwords = { oldPassword: encoded('Tovark2026'), newPassword, confirmPassword: newPassword };
  expect((await call('ResetPassword', { email, ...passwords }, { token: own })).status).toBe(200);
  expect((await call('GetTodoList', {}, { token: own })).status).toBe(200);
  expect((await call('GetTodoList', {}, { token: other })).status).toBe(401);
});

test('the old password signs nobody in while a new one is being set', async () => {
  const { store } = backend;
  const member = store.first(members, 'email = ?', 'khalid@zumbal.example');
  // Deliberately not awaited: the new hash has to be stored before the result is looked at.
  // Awaiting here would finish the check first, and the old password would rightly be accepted.
  const signingIn = isPasswordOf(store, member, 'Tovark2026');
  store.update(members, member?.id ?? '', { passwordHash: await hashPassword('Tovark2027') });
  expect(await signingIn).toBe(false);
});

test('tells how an address signs in', async () => {
  const check = async (email: string) => {
    const { status, data } = await call('CheckEmail', { email });
    return [status, data?.['accountType']];
  };
  // A 400 means that the address has an account already, and `accountType` tells of which kind;
  // 200 with an empty type means that it has none. The capital letter shows that case makes no
  // difference.
  expect(await check('Faisal@zumbal.example')).toEqual([400, 'Email']);
  expect(await check('maha@zumbal.example')).toEqual([400, 'Google']);
  expect(await check('nobody@zumbal.example')).toEqual([200, '']);
  expect((await call('ForgotPassword', { email: 'nobody@zumbal.example' }, { lang: 'ar' })).message).toBe(
    'Email not found',
  );
});
