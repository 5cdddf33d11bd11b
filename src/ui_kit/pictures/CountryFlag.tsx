import { useEffect, useState, type ReactNode } from 'react';

import { classNames } from '../styles/class_names.ts';
import styles from './CountryFlag.module.css';

interface CountryFlagProps {
  isoCode: string;
  /** The flag to show when no country has the code; none when absent. */
  unknownCode?: string;
  /** Units; the height is two thirds of it. */
  width?: number;
  className?: string;
}

type FlagAddresses = ReadonlyMap<string, string>;

/** Kept after the first flag, so that a list of flags is drawn at once. */
let knownAddresses: FlagAddresses | undefined;

async function loadAddresses(): Promise<FlagAddresses> {
  knownAddresses ??= (await import('./flag_addresses.ts')).flagAddresses;
  return knownAddresses;
}

// While the page with the first flag is still being loaded itself.
loadAddresses().catch(() => {});

/** The name of the country stands beside it, so a screen reader passes it over. */
export function CountryFlag({ isoCode, unknownCode, width = 22, className }: CountryFlagProps): ReactNode {
  const [addresses, setAddresses] = useState(knownAddresses);

  useEffect(() => {
    // Without the addresses the place of the flag stays empty.
    if (!addresses) loadAddresses().then(setAddresses, () => undefined);
  }, [addresses]);

  const address = addresses?.get(isoCode.toUpperCase()) ?? addresses?.get(unknownCode ?? '');
  return (
    <span className={classNames(styles.flag, className)} style={{ inlineSize: `${width}rem` }}>
      {address && <img src={address} alt="" loading="lazy" />}
    </span>
  );
}
