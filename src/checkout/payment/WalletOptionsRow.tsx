import type { ReactNode } from 'react';

import { offeredWallet, type Wallet } from '#orders/payment/wallet_payment.ts';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { text } from '#ui_kit/styles/text.ts';

import styles from './WalletOptionsRow.module.css';

interface WalletOptionsRowProps {
  /** The option that has the tick, be it a wallet or not. */
  chosen: string | null;
  onTap: (wallet: Wallet) => void;
}

/** Apple Pay on an iPhone, Google Pay elsewhere; nothing where the phone or the back end has none. */
export function WalletOptionsRow({ chosen, onTap }: WalletOptionsRowProps): ReactNode {
  const wallet = offeredWallet();
  if (!wallet) return null;
  const isApple = wallet === 'applePay';
  return (
    <button
      type="button"
      className={styles.wallet}
      data-wallet={wallet}
      // The wallets' names are marks, which keep their order.
      dir="ltr"
      aria-label={isApple ? 'Apple Pay' : 'Google Pay'}
      aria-pressed={chosen === wallet}
      onClick={() => onTap(wallet)}
    >
      {isApple ? (
        <AssetPicture name="icons/ic_apple_pay" height={23} />
      ) : (
        <>
          <AssetPicture name="icons/ic_google_pay_2" width={24} height={24} />
          <span className={text.blackRegular16}>Google Pay</span>
        </>
      )}
    </button>
  );
}
