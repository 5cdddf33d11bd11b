import { type BackendAnswer, callBackend } from '#backend/client.ts';
import type { LoginResult } from '#backend/models/account.ts';
import { memberValue } from '#core/observable.ts';

import { type Credentials, makeLoginBody } from './sign_in/login_controller.ts';

/** The addresses for which an account or a new password was asked for, and no answer came. */
const unanswered = memberValue<readonly string[]>([]);

/**
 * When the answer got lost, the account or its new password may be there by now, and a second attempt is refused since
 * the address is taken or the code is spent. Signing in tells. Null: it isn't there.
 */
export async function accountIfMade(
  answer: BackendAnswer<'register' | 'resetPassword'>,
  credentials: Credentials,
): Promise<LoginResult | null> {
  const earlier = unanswered.value ?? [];
  if (answer.kind === 'unreachable') unanswered.publish([...earlier, credentials.email]);
  else if (!earlier.includes(credentials.email)) return null;
  const login = await callBackend('login', { body: await makeLoginBody(credentials) });
  return login.kind === 'done' && login.data?.token ? login.data : null;
}
