/*
 * Plays a phone's wallet in a browser. The answer is either handed in by the caller or tapped on a
 * modal sheet that is built straight in the document, and it is then wrapped in the form that the
 * chosen provider gives its results. A dismissed sheet ends as null, while the other two words
 * travel on as the signature inside the token.
 */
import type { DeviceAnswers } from './device_answers.ts';
import type { WalletPaymentItem, WalletProvider, WalletRequest } from './wallet.ts';

type WalletAnswer = NonNullable<DeviceAnswers['wallet']>;

/** Where each provider puts the payment token, which is JSON text. */
const results: Record<WalletProvider, (token: string) => object> = {
  google_pay: (token) => ({ paymentMethodData: { tokenizationData: { type: 'PAYMENT_GATEWAY', token } } }),
  apple_pay: (token) => ({ token }),
};

const names: Record<WalletProvider, string> = { google_pay: 'Google Pay', apple_pay: 'Apple Pay' };

/** A browser has no wallet of the phone's kind: a small sheet plays it, or the answer that a test has set. */
export async function askStandInWallet(
  { provider, items }: WalletRequest,
  given?: WalletAnswer,
): Promise<object | null> {
  // A given answer wins, and then no sheet is drawn and no tap is awaited.
  const answer = given ?? (await askMember(names[provider], items));
  // This has to come before the wrapping, or a dismissal would leave as a token like the others.
  // For Apple Pay, 'accepted' becomes { token: '{"signature":"accepted"}' }.
  if (answer === 'dismissed') return null;
  // The card gateway's stand-in knows both words.
  return results[provider](JSON.stringify({ signature: answer }));
}

function askMember(name: string, items: readonly WalletPaymentItem[]): Promise<WalletAnswer> {
  // Read anew whenever a sheet opens. Only the exact value 'ar' gives Arabic; anything else gives
  // English.
  const isArabic = document.documentElement.lang === 'ar';
  const say = (english: string, arabic: string): string => (isArabic ? arabic : english);
  const dialog = element('dialog', sheetStyle);
  const title = element('h2', 'font: 700 20rem/1.2 system-ui', name);
  const note = element(
    'p',
    'color: var(--quiet-ink); margin-block: 6rem 16rem',
    say('This browser plays the wallet.', 'هذا المتصفح يؤدي دور المحفظة.'),
  );
  const lines = items.map(({ label, amount, type }) => {
    const line = element('p', `${lineStyle}; font-weight: ${type === 'total' ? 700 : 400}`);
    // The bdi element keeps the amount and its currency in their order inside a right-to-left
    // line.
    line.append(element('span', '', label), element('bdi', 'white-space: nowrap', `${amount} SAR`));
    return line;
  });

  // Settles by way of end alone and never rejects on a tap, so the caller needs no case for a
  // failed sheet.
  return new Promise((resolve) => {
    const end = (answer: WalletAnswer): void => {
      dialog.remove();
      resolve(answer);
    };
    const button = (label: string, answer: WalletAnswer, look: string): HTMLElement => {
      const made = element('button', `${buttonStyle}; ${look}`, label);
      made.addEventListener('click', () => end(answer));
      return made;
    };
    // Escape closes a modal dialog without a tap on a button. Without this listener the promise
    // would stay open for good.
    dialog.addEventListener('cancel', () => end('dismissed'));
    dialog.append(
      title,
      note,
      ...lines,
      button(say('Pay', 'ادفع'), 'accepted', 'margin-block-start: 20rem; color: white; background: black'),
      button(say('Pay with a card that is declined', 'ادفع ببطاقة مرفوضة'), 'refused', ''),
      button(say('Cancel', 'إلغاء'), 'dismissed', ''),
    );
    // The dialog must be in the document first, since showModal throws for one that isn't
    // connected.
    document.body.append(dialog);
    dialog.showModal();
  });
}

const sheetStyle =
  'inline-size: 375rem; max-inline-size: 100%; margin: auto auto 0; padding: 24rem 20rem; border: 0; border-radius: 25rem 25rem 0 0; font: 15rem/1.4 system-ui; color: var(--ink)';
const lineStyle =
  'display: flex; justify-content: space-between; gap: 16rem; padding-block: 10rem; border-block-start: 1px solid var(--line)';
const buttonStyle =
  'display: block; inline-size: 100%; min-block-size: 45rem; border-radius: 22.5rem; text-align: center';

/**
 * The tag name picks the return type, so a 'dialog' has showModal without a cast. Text goes in as
 * textContent, so a label with a < in it shows as written.
 */
function element<Name extends keyof HTMLElementTagNameMap>(
  name: Name,
  style: string,
  text = '',
): HTMLElementTagNameMap[Name] {
  const made = document.createElement(name);
  made.style.cssText = style;
  made.textContent = text;
  return made;
}
