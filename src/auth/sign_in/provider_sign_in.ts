import { mapNetworkError } from '#backend/failure.ts';
import { pair } from '#core/language.ts';
import { settings } from '#core/settings.ts';
import { HttpFailure } from '#platform/http.ts';
import {
  askProvider,
  type IdentityProvider,
  offeredProviders,
  type ProviderAccount,
  type ProviderProblem,
} from '#platform/social_sign_in.ts';
import { showFailure, untilAnswered } from '#ui_kit/feedback/feedback.tsx';

/** None on a phone until its project is ready for them: then there is only the way by email. */
export const providersHere = (): readonly IdentityProvider[] => offeredProviders(settings.identityProviders);

type Confirmed = ProviderAccount & { email: string };

/**
 * Has the provider confirm who someone is. What goes wrong is told here; null: nobody was confirmed, or the member didn't
 * want to wait any longer.
 */
export async function confirmAccount(provider: IdentityProvider): Promise<Confirmed | null> {
  const waiting = new AbortController();
  const asked = askProvider(provider, settings.identityProviders, waiting.signal);
  const answer = (await untilAnswered(asked)) ?? { problem: 'cancelled' };
  waiting.abort();
  if ('account' in answer && answer.account.email) return { ...answer.account, email: answer.account.email };
  const problem = 'problem' in answer ? answer.problem : 'noEmail';
  if (problem !== 'cancelled') void showFailure(messages[problem]());
  return null;
}

const messages: Readonly<Record<Exclude<ProviderProblem, 'cancelled'> | 'noEmail', () => string>> = {
  otherCredentials: () =>
    pair('Account exists with different credentials', 'الحساب موجود ببيانات دخول مختلفة'),
  invalidCredentials: () => pair('Invalid credentials', 'البيانات غير صالحة'),
  noConnection: () => mapNetworkError(new HttpFailure('no connection')),
  failed: () => mapNetworkError(null),
  unavailable: () =>
    pair(
      'This way of signing in isn’t available here. Please use your email address.',
      'طريقة الدخول هذه غير متاحة هنا. الرجاء استخدام بريدك الإلكتروني.',
    ),
  noEmail: () =>
    pair(
      'This account has no email address, so it can’t be used for Zumbal.',
      'لا يوجد بريد إلكتروني لهذا الحساب، لذلك لا يمكن استخدامه في زمبال.',
    ),
};
