import { createHash, randomBytes, randomInt, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';

import type { Row, Store } from './store.ts';
import { members, tokens } from './tables.ts';

const deriveKey = promisify<string, Buffer, number, Buffer>(scrypt);
const tokenDays = 30;

export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16);
  const key = await deriveKey(password, salt, 32);
  return `${salt.toString('base64url')}.${key.toString('base64url')}`;
}

async function isPassword(password: string, hash: string | null): Promise<boolean> {
  const [salt = '', key = ''] = hash?.split('.') ?? [];
  const expected = Buffer.from(key, 'base64url');
  const given = await deriveKey(password, Buffer.from(salt, 'base64url'), 32);
  return expected.length === given.length && timingSafeEqual(expected, given);
}

/**
 * Whether the member signs in with this password. The slow test leaves time to choose another one: the old one is wrong
 * then.
 */
export async function isPasswordOf(
  store: Store,
  member: Row<typeof members> | undefined,
  password: string,
): Promise<boolean> {
  // An unknown member takes as long as a known one.
  const isRight = await isPassword(password, member?.passwordHash ?? null);
  return isRight && store.find(members, member?.id ?? '')?.passwordHash === member?.passwordHash;
}

/** For tokens and codes, which are random: unlike passwords they need no slow hash. */
export function hashSecret(secret: string): string {
  return createHash('sha256').update(secret).digest('base64url');
}

/** Digits for a code that is typed from a mail or an SMS. */
export function randomCode(length: number): string {
  return Array.from({ length }, () => randomInt(10)).join('');
}

/** Signs the member in and gives the token that the client sends from now on. */
export function issueToken(store: Store, memberId: string): string {
  const token = randomBytes(32).toString('base64url');
  const expiresAt = new Date(Date.now() + tokenDays * 86_400_000).toISOString();
  store.remove(tokens, 'expiresAt < ?', new Date().toISOString());
  store.insert(tokens, { id: hashSecret(token), memberId, expiresAt });
  return token;
}

/** The member whom a token belongs to; none when it is unknown, expired or the account is gone. */
export function memberOfToken(store: Store, token: string): Row<typeof members> | undefined {
  const signIn = store.find(tokens, hashSecret(token));
  if (!signIn || signIn.expiresAt <= new Date().toISOString()) return undefined;
  const member = store.find(members, signIn.memberId);
  return member?.isDeleted ? undefined : member;
}

/** Ends all sign-ins of a member, for instance after a new password, but for the one with the token that is kept. */
export function revokeTokens(store: Store, memberId: string, keptToken = ''): void {
  store.remove(tokens, 'memberId = ? and id <> ?', memberId, hashSecret(keptToken));
}
