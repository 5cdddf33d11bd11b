/*
 * Opens a sheet with a searchable list of countries and resolves to the one that is tapped. The
 * list gets the sheet's own close function: a row calls it with its country, the cross with
 * nothing, and either call settles the caller's promise. The typed text is the only state here,
 * and the matches follow from it on each render.
 */
import Check from 'lucide-react/icons/check';
import { useState, type ReactNode } from 'react';

import type { Country } from '#core/country_table.ts';
import { pair } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';

import { CloseButton } from '../buttons/IconButton.tsx';
import { CountryFlag } from '../pictures/CountryFlag.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { countryName, searchCountries } from './country_search.ts';
import styles from './CountryPicker.module.css';
import { SearchBox } from './SearchBox.tsx';

interface CountryChoice {
  /** The ISO code of the country chosen so far. */
  chosen?: string;
  /**
   * Adds the dial code to each row, kept left to right in Arabic too; off when absent.
   */
  withDialCodes?: boolean;
}

/** Lets the member choose any country of the world; gives none when the sheet is closed without a choice. */
export function chooseCountry(choice: CountryChoice = {}): Promise<Country | undefined> {
  // `close` is passed on as it is, so what the list gives to `onChosen` becomes the answer.
  return showSheet<Country>((close) => <CountryList {...choice} onChosen={close} />, { draggable: true });
}

interface CountryListProps extends CountryChoice {
  onChosen: (country?: Country) => void;
}

/**
 * `chosen` only marks a row with the tick and `aria-pressed`. A tap doesn't move the mark, since
 * it ends the sheet; without `chosen` no row is marked.
 */
function CountryList({ chosen, withDialCodes = false, onChosen }: CountryListProps): ReactNode {
  const [typed, setTyped] = useState('');
  // Derived rather than stored, so the rows can't lag behind the search box. When nothing matches,
  // the list stays empty and the notice under it appears.
  const found = searchCountries(typed);
  return (
    <div className={styles.sheet}>
      <div className={styles.head}>
        <div className={styles.title}>
          <h2 className={text.brandBold20}>{pair('Country', 'الدولة')}</h2>
          <CloseButton onPressed={() => onChosen()} />
        </div>
        <SearchBox value={typed} onChange={setTyped} hint={pair('Search', 'البحث')} />
      </div>
      <ul>
        {found.map((country) => (
          <li key={country.isoCode} className={styles.row}>
            <button
              type="button"
              className={styles.country}
              aria-pressed={country.isoCode === chosen}
              onClick={() => onChosen(country)}
            >
              <CountryFlag isoCode={country.isoCode} width={28} />
              <span className={classNames(text.inkRegular15, text.oneLine, styles.name)}>
                {countryName(country)}
              </span>
              {withDialCodes && (
                <span className={text.quietRegular14} dir="ltr">
                  {country.dialCode}
                </span>
              )}
              {country.isoCode === chosen && (
                <Check className={styles.tick} size="20rem" strokeWidth={2.4} aria-hidden />
              )}
            </button>
          </li>
        ))}
      </ul>
      {found.length === 0 && (
        <p className={classNames(text.inkRegular15, text.centred, styles.nothing)} role="status">
          {pair('No country found.', 'لا توجد دولة بهذا الاسم.')}
        </p>
      )}
    </div>
  );
}
