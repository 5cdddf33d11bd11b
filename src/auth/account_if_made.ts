import { type BackendAnswer, callBackend } from '#backend/client.ts';
import type { LoginResult } from '#backend/models/account.ts';
import { currentMoment } from '#core/market_time.ts';
import { memberValue } from '#core/observable.ts';

import { type Credentials, makeLoginBody } from './sign_in/login_controller.ts';

/** The addresses for which an account was asked for without an answer, and when that was first. */
const unanswered = memberValue<ReadonlyMap<string, number>>(new Map());

/**
 * The account or its new password may be there in spite of the answer, see `failureUnlessMade`: the address is taken or
 * the code is spent by the same request, whose own answer got lost. Signing in tells. Null: it isn't there.
 */
export async function accountIfMade(
  answer: BackendAnswer<'register' | 'resetPassword'>,
  credentials: Credentials,
): Promise<(LoginResult & { askedAt: number }) | null> {
  const askedAt = unanswered.value?.get(credentials.email) ?? currentMoment();
  if (answer.kind === 'unreachable') {
    unanswered.publish(new Map(unanswered.value).set(credentials.email, askedAt));
  }
  const login = await callBackend('login', { body: await makeLoginBody(credentials) });
  return login.kind === 'done' && login.data?.token ? { ...login.data, askedAt } : null;
}

/** The moment is noted only after the wait for an answer. */
const uncertainMilliseconds = 10 * 60_000;

/** Whether the signed-in member has joined only then. If nobody can tell, they count as one who was there before. */
export async function hasJoinedSince(moment: number): Promise<boolean> {
  const answer = await callBackend('getUserInfo');
  const member = answer.kind === 'done' ? answer.data : null;
  if (!member || member.mobileVerified) return false;
  return Date.parse(member.joinedDate ?? '') > moment - uncertainMilliseconds;
}
