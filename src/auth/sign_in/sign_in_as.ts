/*
 * Signs someone in through loginController and reports the success to analytics, without waiting
 * for that report. An undefined login, when nothing was sent to the end, counts as not signed in,
 * like a failure.
 */
import { trackEvent } from '#core/analytics.ts';
import { socialTypeWords } from '#core/enumerations.ts';
import { untilSent } from '#ui_kit/feedback/feedback.tsx';

import { type Credentials, loginController } from './login_controller.ts';

/** True once they are signed in. Otherwise they have read why not. */
export async function signInAs(credentials: Credentials): Promise<boolean> {
  const login = await untilSent(() => loginController.add({ type: 'LoginRequested', credentials }));
  if (login?.type !== 'LoginSucceeded') return false;
  const method = socialTypeWords[credentials.socialType];
  void trackEvent('Login Completed', { login_method: method }, login.memberId ?? '');
  return true;
}
