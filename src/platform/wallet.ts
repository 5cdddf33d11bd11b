import { Capacitor, registerPlugin } from '@capacitor/core';

import { deviceAnswers, runsOnPhone } from './device_answers.ts';

export type WalletProvider = 'apple_pay' | 'google_pay';

/** A line that the wallet shows before the member confirms. */
export interface WalletPaymentItem {
  label: string;
  amount: string;
  type: 'item' | 'total';
  status: 'final_price';
}

export interface WalletRequest {
  provider: WalletProvider;
  /** What the provider wants to know of the merchant. */
  configuration: object;
  items: readonly WalletPaymentItem[];
}

/** The native part of the phone projects. It rejects when the member dismisses the sheet, or the wallet fails. */
interface WalletPlugin {
  showWalletSheet(request: WalletRequest): Promise<object>;
}

const pluginName = 'Wallet';
const phone = registerPlugin<WalletPlugin>(pluginName);

/** The phone's project may have no wallet. A browser has none but the one that it plays. */
export function hasWallet({ isPlayed }: { isPlayed: boolean }): boolean {
  return runsOnPhone ? Capacitor.isPluginAvailable(pluginName) : isPlayed;
}

/**
 * Lets the member confirm a payment with Apple Pay or Google Pay, and gives the provider's own result. Null when they
 * dismiss the sheet or the wallet fails. The result opens the member's money: never log or keep it.
 */
export async function showWalletSheet(request: WalletRequest): Promise<object | null> {
  if (runsOnPhone) return phone.showWalletSheet(request).catch(() => null);
  const { askStandInWallet } = await import('./wallet_stand_in.ts');
  return askStandInWallet(request, deviceAnswers.wallet);
}
