import { createHash } from 'node:crypto';

import { type Reply, pageReply } from '../http/reply.ts';
import type { OutsideService } from './service.ts';

export const providers = { google: 'Google', facebook: 'Facebook', apple: 'Apple' } as const;
export type Provider = keyof typeof providers;

interface Account {
  readonly name: string;
  readonly email: string | null;
}

/** Who has joined the local market with such an account. */
export const accountsOfMembers: Readonly<Record<Provider, Account>> = {
  google: { name: 'Maha Al-Ghamdi', email: 'maha@zumbal.example' },
  facebook: { name: 'Yousef Al-Mutairi', email: 'yousef@zumbal.example' },
  apple: { name: 'Reem Al-Dossari', email: 'reem@zumbal.example' },
};

const otherAccounts: readonly Account[] = [
  // Has joined with an email address and a password.
  { name: 'Faisal Al-Harbi', email: 'faisal@zumbal.example' },
  // Is new to Zumbal.
  { name: 'Badr Al Enezi', email: 'badr@mail.example' },
  { name: 'Without an address', email: null },
];

/** What the client's identity provider says instead of who someone is. */
const failures = [
  'account-exists-with-different-credential',
  'invalid-credential',
  'network-request-failed',
] as const;

/** The id by which a provider knows an account; the client sends it as the member's password. */
export function userIdAt(provider: Provider, { name, email }: Account): string {
  return createHash('sha256')
    .update(`${provider} ${email ?? name}`)
    .digest('hex')
    .slice(0, 28);
}

/**
 * Plays the providers for a browser: a page on which to choose an account, to cancel, or to let it fail. It tells the
 * page that shows it in a frame.
 */
export const signInProviders: OutsideService = {
  answer({ method, path, query }): Reply | undefined {
    if (method !== 'GET' || !Object.hasOwn(providers, path)) return undefined;
    return pageReply(accountPage(path as Provider, query.get('lang') === 'ar'));
  },
};

function accountPage(provider: Provider, isArabic: boolean): string {
  const say = (english: string, arabic: string) => (isArabic ? arabic : english);
  const button = (answer: object, label: string) =>
    `<button data-answer='${JSON.stringify(answer)}'>${label}</button>`;
  const accounts = [accountsOfMembers[provider], ...otherAccounts].map((account) =>
    button(
      { account: { userId: userIdAt(provider, account), email: account.email, fullName: account.name } },
      `<b>${account.name}</b><span dir="ltr">${account.email ?? ''}</span>`,
    ),
  );
  return `<!doctype html>
<html lang="${say('en', 'ar')}" dir="${say('ltr', 'rtl')}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<meta name="color-scheme" content="only light">
<title>${providers[provider]}</title>
<style>
  body { font: 16px/1.4 system-ui, sans-serif; color: #2e2d2c; background: white; margin: 0; padding: 48px 24px }
  h1 { font-size: 22px; margin: 0 } p { color: #676577; margin: 8px 0 20px } h2 { font-size: 14px; margin: 28px 0 0; color: #676577 }
  button { all: unset; box-sizing: border-box; display: block; width: 100%; padding: 12px 0; border-bottom: 1px solid #ededed; cursor: pointer }
  button:focus-visible { outline: 2px solid #42368c } span { display: block; color: #676577; font-size: 14px; text-align: start }
  [dir=rtl] span { text-align: right } .quiet { font-size: 14px; padding: 8px 0; border: 0 } .cancel { color: #42368c; font-weight: 700; border: 0; margin-top: 20px }
</style>
<h1>${say('Choose an account', 'اختر حساباً')}</h1>
<p>${say(`The local back end plays ${providers[provider]}.`, `الخادم المحلي يؤدي دور ${providers[provider]}.`)}</p>
${accounts.join('\n')}
${button({ problem: 'cancelled' }, say('Cancel', 'إلغاء')).replace('<button', '<button class="cancel"')}
<h2>${say('Let it fail', 'اجعلها تفشل')}</h2>
${failures.map((code) => button({ code }, code).replace('<button', '<button class="quiet"')).join('\n')}
<script>
  for (const button of document.querySelectorAll('button'))
    button.addEventListener('click', () => parent.postMessage(JSON.parse(button.dataset.answer), parent.origin));
</script>
</html>
`;
}
