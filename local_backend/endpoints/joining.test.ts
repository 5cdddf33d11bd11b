/*
 * Plays through joining over real HTTP against a backend that lives in memory: refused
 * applications, mailed and texted codes, and the details that come with an Apple sign-in. The
 * tests share that backend, so each that joins uses addresses of its own. Codes are read from the
 * outbox, where the backend puts what it would send.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';

import { type RunningBackend, startLocalBackend } from '../start.ts';
import { codes, members } from '../tables.ts';

let backend: RunningBackend;

beforeAll(async () => {
  backend = await startLocalBackend({ data: ':memory:', items: 1 });
});
afterAll(() => backend.close());

/**
 * Returns the whole reply instead of just the data, since the tests look at the status and the
 * message of refusals too. Without a token the call is that of a visitor.
 */
async function call(path: string, body: object, token = '') {
  const reply = await fetch(`${backend.url}/api/Account/${path}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json', token },
    body: JSON.stringify(body),
  });
  return (await reply.json()) as { status: number; message: string; data: Record<string, unknown> | null };
}

/**
 * A complete application that would be accepted. Each refused case changes only the fields it is
 * about, so the refusal can be put down to them.
 */
const application = {
  membertype: 'Individual',
  email: 'huda@mail.example',
  firstname: 'Huda',
  lastname: 'Saleh',
  password: Buffer.from('Tovark2026').toString('base64url'),
  confirmpassword: Buffer.from('Tovark2026').toString('base64url'),
  corporatename: ' ',
  vATNumber: '0',
  socialtype: 'Email',
};

async function join(email: string): Promise<string> {
  const { data } = await call('Register', { ...application, email });
  return String(data?.['token']);
}

// The capital letter in the first case shows that addresses are compared regardless of case.
test.each([
  ['a taken address', { email: 'Noura@zumbal.example' }, 'already has an account'],
  ['an address that joined with Google', { email: 'maha@zumbal.example' }, 'using Google'],
  [
    'Google for an address with a password',
    { email: 'noura@zumbal.example', socialtype: 'Google' },
    'your email address',
  ],
  ['a short password', { password: 'MTIz', confirmpassword: 'MTIz' }, '8 characters'],
  ['a company without a name', { membertype: 'Corporate' }, 'Some information is missing'],
])('refuses %s', async (_, changes, words) => {
  const reply = await call('Register', { ...application, ...changes });
  expect(reply).toMatchObject({ status: 400, data: null });
  expect(reply.message).toContain(words);
});

test('a mailed code verifies the address, also when the answer is missed and the code sent again', async () => {
  const email = 'sami@mail.example';
  const token = await join(email);
  const verify = (code: unknown) => call('VerifyEmail', { Code: code }, token);
  await call('EmailVerificationCode', {}, token);
  const [sent] = backend.outbox.messages(email);
  expect(sent?.code).toMatch(/^\d{6}$/);

  // The right code still works further down, so a wrong attempt must not use it up.
  expect((await verify('12345')).message).toContain('wrong');
  const [{ id, expiresAt } = { id: '', expiresAt: '' }] = backend.store.select(
    codes,
    'where target = ?',
    email,
  );
  // Moving the expiry into the past stands in for waiting. It is set back afterwards, so the same
  // code can go on to succeed.
  backend.store.update(codes, id, { expiresAt: '2020-01-01T00:00:00.000Z' });
  expect((await verify(sent?.code)).message).toContain('expired');
  backend.store.update(codes, id, { expiresAt });
  expect((await verify(sent?.code)).status).toBe(200);
  // Sent a second time on purpose: an app that missed the first answer must get the same success,
  // not a refusal.
  expect((await verify(sent?.code)).status).toBe(200);
  expect(backend.store.first(members, 'email = ?', email)?.emailVerified).toBe(true);
});

test('a mobile number is kept only for the member who has shown that it is theirs', async () => {
  const [owner, other] = [await join('owner@mail.example'), await join('other@mail.example')];
  const mobile = '+966511111111';
  // Code and number travel apart here but together in `SendOTP`. Joined, `+966` and `511111111`
  // must give exactly the number that was verified.
  const keep = (token: string) =>
    call('UpdatePersonalInfo', { mobileCodeIso: 'SA', mobileCode: '+966', mobile: '511111111' }, token);
  await call('SendOTP', { Mobile: mobile }, owner);
  expect((await keep(owner)).message).toContain('verify');
  const otp = backend.outbox.messages(mobile)[0]?.code;
  expect((await call('VerifyOTP', { mobile, otp }, owner)).status).toBe(200);
  // The code is right but was taken by the first member, so it proves nothing for the second,
  // whose attempt to keep the number fails below.
  expect((await call('VerifyOTP', { mobile, otp }, other)).message).toContain('used already');
  expect((await keep(owner)).status).toBe(200);
  expect((await keep(other)).status).toBe(400);
});

test('what Apple tells of somebody only once is kept for their next sign-in', async () => {
  const appleId = '000123.abc';
  const details = { firstName: 'Reem', lastName: 'Saleh', email: 'reem@mail.example' };
  await call('SaveAppleDetails', { appleId, ...details });
  // The second call brings empty details, as a later sign-in does, and must get back those of the
  // first without overwriting them.
  const { data } = await call('SaveAppleDetails', { appleId, firstName: '', lastName: '', email: '' });
  expect(data).toEqual({ appleId, ...details, isAvailable: true });
});
