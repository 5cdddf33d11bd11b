/*
 * Opens a sheet with the fees of one payout kind. A kind without an address for new accounts gets
 * a plain information sheet; otherwise the address follows the fees as a button that opens it.
 */
import { openAddress } from '#platform/address_opener.ts';
import { showInfoSheet, showMessageSheet } from '#ui_kit/feedback/feedback.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './payout_fees.module.css';
import type { PayoutKind } from './payout_kinds.ts';

/** Tells what being paid this way costs, and where to get an account if that isn't plain. */
export function showPayoutFees({ title, fees, accountsAddress }: PayoutKind): void {
  // An empty address counts as none too. The void drops what the sheet returns, so callers can't
  // wait for it to close.
  if (!accountsAddress) return void showInfoSheet(fees, title);
  void showMessageSheet({
    iconAsset: 'icons/ic_info',
    title,
    description: (
      <p className={classNames(text.inkRegular15, text.paragraph, text.centred)}>
        {fees}
        <button type="button" className={styles.link} onClick={() => void openAddress(accountsAddress)}>
          <bdi>{accountsAddress}</bdi>
        </button>
      </p>
    ),
    showCloseIcon: true,
    draggable: true,
  });
}
