import type { User } from '@capacitor-firebase/authentication';

import { runsOnPhone } from './device_answers.ts';
import { identityPlugin } from './identity_plugin.ts';
import { isIos } from './platform_name.ts';

export type IdentityProvider = 'google' | 'facebook' | 'apple';

/** Who someone is, as their provider has confirmed it. */
export interface ProviderAccount {
  /** It opens the member's account like a password: never show, log or keep it. */
  userId: string;
  email: string | null;
  firstName: string;
  lastName: string;
  photoAddress: string | null;
}

export type ProviderProblem =
  | 'cancelled'
  /** This installation, or this device, doesn't offer the provider. */
  | 'unavailable'
  | 'otherCredentials'
  | 'invalidCredentials'
  | 'noConnection'
  | 'failed';

export type ProviderAnswer = { account: ProviderAccount } | { problem: ProviderProblem };

export interface ProviderSetup {
  /** The page that lets someone choose an account in a browser; empty where there is none. */
  browserPage: string;
  /** The phone projects hold the files and ids that the providers have given for this app. */
  onPhone: boolean;
}

/** The providers that this installation can ask on this device. */
export function offeredProviders({ browserPage, onPhone }: ProviderSetup): readonly IdentityProvider[] {
  const isThere = runsOnPhone ? onPhone : browserPage !== '';
  return isThere ? ['google', 'facebook', ...(isIos() ? (['apple'] as const) : [])] : [];
}

/**
 * Lets the provider ask who someone is. It always asks anew, so that nobody goes on as whoever was here before. A browser
 * no longer shows the provider's page once the signal has come.
 */
export async function askProvider(
  provider: IdentityProvider,
  { browserPage, onPhone }: ProviderSetup,
  signal: AbortSignal,
): Promise<ProviderAnswer> {
  if (runsOnPhone) return onPhone ? askPhone(provider) : { problem: 'unavailable' };
  return browserPage ? askBrowser(browserPage, provider, signal) : { problem: 'unavailable' };
}

/** Apple gives the given and the family name, one after the other. Of other names the first and the last word count. */
function namesOf(
  fullName: string | null | undefined,
  provider: IdentityProvider,
): Pick<ProviderAccount, 'firstName' | 'lastName'> {
  const [firstName = '', ...others] = fullName?.trim().split(/\s+/) ?? [];
  return { firstName, lastName: provider === 'apple' ? others.join(' ') : (others.at(-1) ?? firstName) };
}

/** Apple's request carries the hash of a random text, which its signed answer must repeat: the plugin sees to both. */
const phoneRequests = {
  google: () => identityPlugin.signInWithGoogle(),
  // Only an iPhone knows the limited sign-in. Any other fails there for members who haven't allowed tracking.
  facebook: () => identityPlugin.signInWithFacebook({ useLimitedLogin: true }),
  apple: () => identityPlugin.signInWithApple(),
};

async function askPhone(provider: IdentityProvider): Promise<ProviderAnswer> {
  try {
    await identityPlugin.signOut();
    const { user } = await phoneRequests[provider]();
    const userId = user && userIdOf(user, provider);
    if (!userId) return { problem: 'failed' };
    const { displayName, photoUrl } = user;
    return {
      account: { userId, email: emailOf(user), ...namesOf(displayName, provider), photoAddress: photoUrl },
    };
  } catch (error) {
    const { code = '', message = '' } = error as { code?: string; message?: string };
    if (wasCancelled(message, provider)) return { problem: 'cancelled' };
    if (!code && failedOnWay(message)) return { problem: 'noConnection' };
    return { problem: problemOf(code.replace('auth/', '')) };
  }
}

/**
 * Google's and Facebook's part of the plugin says so in English, but on an iPhone Facebook's says nothing at all. Apple's
 * error comes in the phone's own language, where only its name and number are always the same.
 */
function wasCancelled(message: string, provider: IdentityProvider): boolean {
  if (message === '') return provider === 'facebook' && isIos();
  return /cancel/i.test(message) || /AuthorizationError\D*(?:1001|١٠٠١)/.test(message);
}

/** Android gives no code for that. Its words are English; those of an iPhone's system are in the phone's own language. */
function failedOnWay(message: string): boolean {
  return !navigator.onLine || /network|connection|\bnet::/i.test(message);
}

/** Members who joined with Apple are known by Apple's id for them, all others by the identity service's. */
function userIdOf(user: User, provider: IdentityProvider): string | undefined {
  if (provider !== 'apple') return user.uid;
  return user.providerData.find(({ providerId }) => providerId === 'apple.com')?.uid;
}

/** With an account for each provider, the identity service tells the address only among what the provider has told. */
function emailOf({ email, providerData }: User): string | null {
  return email ?? providerData.find((told) => told.email)?.email ?? null;
}

function problemOf(code: string): ProviderProblem {
  return problems[code] ?? 'failed';
}

const problems: Readonly<Record<string, ProviderProblem>> = {
  'account-exists-with-different-credential': 'otherCredentials',
  'invalid-credential': 'invalidCredentials',
  'network-request-failed': 'noConnection',
  UNIMPLEMENTED: 'unavailable',
  UNAVAILABLE: 'unavailable',
};

interface PageAnswer {
  account?: { userId: string; email?: string | null; fullName?: string; photoAddress?: string };
  problem?: ProviderProblem;
  code?: string;
}

/** Shows the provider's page in a frame over the app until it has answered. */
async function askBrowser(
  browserPage: string,
  provider: IdentityProvider,
  signal: AbortSignal,
): Promise<ProviderAnswer> {
  const address = `${browserPage}${provider}?lang=${document.documentElement.lang}`;
  const reply = await fetch(address, { signal }).catch(() => null);
  if (!reply) return { problem: 'noConnection' };
  if (!reply.ok) return { problem: 'unavailable' };
  const page = await reply.text();

  return new Promise((resolve) => {
    const dialog = document.createElement('dialog');
    const frame = document.createElement('iframe');
    dialog.style.cssText =
      'inline-size: 375rem; max-inline-size: 100%; block-size: 100%; max-block-size: 100%; margin: auto; padding: 0; border: 0';
    frame.style.cssText = 'inline-size: 100%; block-size: 100%; border: 0';
    frame.srcdoc = page;
    frame.title = 'Sign-in';

    const end = (answer: ProviderAnswer): void => {
      window.removeEventListener('message', receive);
      dialog.remove();
      resolve(answer);
    };
    const receive = ({ source, data }: MessageEvent<PageAnswer>): void => {
      if (source !== frame.contentWindow) return;
      const { account, problem, code = '' } = data;
      if (account) {
        const { userId, email = null, fullName, photoAddress = null } = account;
        end({ account: { userId, email, ...namesOf(fullName, provider), photoAddress } });
      } else end({ problem: problem ?? problemOf(code) });
    };
    window.addEventListener('message', receive);
    dialog.addEventListener('cancel', () => end({ problem: 'cancelled' }));
    signal.addEventListener('abort', () => end({ problem: 'cancelled' }));
    dialog.append(frame);
    document.body.append(dialog);
    dialog.showModal();
  });
}
