/*
 * Shows one address as a button that reports a tap to its parent.
 */
import type { ReactNode } from 'react';

import type { Address } from '#backend/models/member.ts';
import { pair } from '#core/language.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './SavedAddressCard.module.css';

/**
 * The parent decides which address is primary; the card doesn't look at the address for it.
 */
interface SavedAddressCardProps {
  address: Address;
  isPrimary: boolean;
  onTaken: () => void;
}

export function SavedAddressCard({ address, isPrimary, onTaken }: SavedAddressCardProps): ReactNode {
  const { building, street, zipCode, region, cityName, countryName } = address;
  // Empty and null parts drop out before joining, so building "12" and street "Olaya St" alone
  // read "12, Olaya St", without stray commas.
  return (
    <button type="button" className={styles.card} onClick={onTaken}>
      <span className={text.inkBold15}>
        {isPrimary ? pair('Primary Address', 'العنوان الأساسي') : pair('Secondary Address', 'العنوان الثانوي')}
      </span>
      <span className={classNames(text.inkRegular14, text.paragraph, text.threeLines)}>
        {[building, street, zipCode, region, cityName, countryName].filter(Boolean).join(', ')}
      </span>
    </button>
  );
}
