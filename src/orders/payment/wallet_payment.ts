import type { RentalOrder } from '#backend/models/order.ts';
import type { WalletTokenRequest } from '#backend/models/requests.ts';
import { appValues } from '#core/app_values.ts';
import { currentMember } from '#core/current_member.ts';
import { hasStandIns } from '#core/settings.ts';
import { isIos } from '#platform/platform_name.ts';
import { hasWallet, showWalletSheet, type WalletProvider } from '#platform/wallet.ts';

export type Wallet = 'applePay' | 'googlePay';

interface WalletKind {
  provider: WalletProvider;
  /** The wallet's word among the configured payment types, and for the card gateway. */
  word: WalletTokenRequest['type'];
  /** Where the wallet's result has the payment token, as JSON text. */
  tokenIn: (result: WalletResult) => string | undefined;
}

interface WalletResult {
  token?: string;
  paymentMethodData?: { tokenizationData?: { token?: string } };
}

export const walletKinds: Readonly<Record<Wallet, WalletKind>> = {
  applePay: { provider: 'apple_pay', word: 'applepay', tokenIn: ({ token }) => token },
  googlePay: {
    provider: 'google_pay',
    word: 'googlepay',
    tokenIn: ({ paymentMethodData }) => paymentMethodData?.tokenizationData?.token,
  },
};

/** The phone's own wallet, when this installation takes it. */
export function offeredWallet(): Wallet | null {
  const wallet = isIos() ? 'applePay' : 'googlePay';
  const isConfigured = appValues.configuredPaymentTypes.some(
    ({ value }) => value?.toLowerCase() === walletKinds[wallet].word,
  );
  return isConfigured && hasWallet({ isPlayed: hasStandIns }) ? wallet : null;
}

/** Riyals as a wallet reads them: a whole number, or one with two decimals. */
export function walletAmount(total: number): string {
  return total.toFixed(2).replace('.00', '');
}

/** Asks the member to confirm in the wallet. Null when they don't, or when the wallet fails. */
export async function confirmInWallet(
  wallet: Wallet,
  { productName, total }: RentalOrder,
): Promise<WalletTokenRequest | null> {
  const { provider, word, tokenIn } = walletKinds[wallet];
  const amount = walletAmount(total);
  try {
    const asset = await fetch(`/assets/payments/${provider}.json`);
    const { data: configuration } = (await asset.json()) as { data: object };
    const result = await showWalletSheet({
      provider,
      configuration,
      items: [
        { label: productName ?? '', amount, type: 'item', status: 'final_price' },
        { label: 'Zumbal', amount, type: 'total', status: 'final_price' },
      ],
    });
    const token = result && tokenIn(result);
    if (!token) return null;
    const { firstName, lastName, email } = currentMember.value ?? {};
    return {
      type: word,
      token_data: JSON.parse(token) as WalletTokenRequest['token_data'],
      name: `${firstName ?? ''} ${lastName ?? ''}`,
      email: email ?? null,
    };
  } catch {
    return null;
  }
}
