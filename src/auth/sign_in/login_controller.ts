/*
 * Sends the login request and turns its answer into a state. makeLoginBody joins the credentials
 * with facts about the app and the device; an answer with a token opens the session through
 * signIn, and anything else becomes LoginFailed with a kind and a message to show.
 */
import { callBackend } from '#backend/client.ts';
import { mapNetworkError } from '#backend/failure.ts';
import type { LoginBody } from '#backend/models/requests.ts';
import { collectDeviceProperties } from '#core/analytics.ts';
import { appController } from '#core/controller.ts';
import { socialTypeWords, type SocialType } from '#core/enumerations.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { encodePassword } from '#core/password_encoding.ts';
import { signIn } from '#member/session.ts';
import { readAppInformation } from '#platform/app_information.ts';
import { isAndroid } from '#platform/platform_name.ts';

export interface Credentials {
  socialType: SocialType;
  email: string;
  /** As typed; the provider's id for the account when a provider has said who someone is. */
  password: string;
}

type LoginEvent = { type: 'LoginRequested'; credentials: Credentials };

export type LoginState =
  | { type: 'LoginInitial' }
  | { type: 'LoginSucceeded'; memberId: string | null }
  | ({ type: 'LoginFailed' } & LoadingFailure);

export const loginController = appController<LoginEvent, LoginState>({
  initial: { type: 'LoginInitial' },
  on: {
    async LoginRequested({ credentials }) {
      const login = await callBackend('login', { body: await makeLoginBody(credentials) });
      if (login.kind !== 'done') return { type: 'LoginFailed', kind: login.kind, message: login.message };
      // A call can be done and still carry no token. That counts as refused, so no session is
      // begun without one.
      if (!login.data?.token) return { type: 'LoginFailed', kind: 'refused', message: mapNetworkError(null) };
      const { token, memberId } = login.data;
      // Awaited, so whoever receives LoginSucceeded finds the session already set up.
      await signIn(token, memberId);
      return { type: 'LoginSucceeded', memberId };
    },
  },
});

export async function makeLoginBody({ socialType, email, password }: Credentials): Promise<LoginBody> {
  // The two lookups don't depend on each other and run side by side; if either rejects, no body is
  // made and no request goes out.
  const [{ version }, device] = await Promise.all([readAppInformation(), collectDeviceProperties()]);
  const { os_name, os_version, type, id, manufacturer, model, name } = device;
  // Device facts keep the names they were collected under, except id, which is sent as device_id.
  return {
    email,
    // The back end knows Apple's ids as they are.
    password: socialType === 'apple' ? password : encodePassword(password),
    deviceModel: isAndroid() ? 'Android' : 'iOS',
    appVersion: version,
    socialType: socialTypeWords[socialType],
    os_name,
    os_version,
    type,
    device_id: id,
    manufacturer,
    model,
    name,
  };
}
