/*
 * Shows the configured countries as cards, and a press on one opens the CityPicker page with the
 * cities and the id of that country. Nothing is saved here: the country's id only travels along
 * until a city is chosen on the next page.
 */
import ChevronRight from 'lucide-react/icons/chevron-right';
import type { ReactNode } from 'react';

import type { CountryEntry } from '#backend/models/configuration.ts';
import { appValues } from '#core/app_values.ts';
import { pair, pairOrOther } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { CountryFlag } from '#ui_kit/pictures/CountryFlag.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './CountryCityPage.module.css';

/** The countries in which Zumbal is open; each leads to its cities. */
export function CountryCityPage(): ReactNode {
  // With no configured countries the list is empty, and the title, the subtitle and the picture
  // remain.
  return (
    <PageAppBar
      title={pair('Country', 'الدولة')}
      subtitle={pair('Please select your country.', 'الرجاء تحديد بلدك.')}
    >
      <ul className={styles.countries}>
        {appValues.configuredCountries.map((country) => (
          <li key={country.id}>
            <CountryCard country={country} />
          </li>
        ))}
      </ul>
      <AssetPicture name="images/country_img" width={335} className={styles.picture} />
    </PageAppBar>
  );
}

/**
 * The cities are part of the country's entry and go along as an argument, so the next page has
 * nothing to load. A country without cities opens an empty list, since the page expects an array
 * and not null. The name is picked from the two languages by pairOrOther.
 */
function CountryCard({ country }: { country: CountryEntry }): ReactNode {
  const { id, code, cities } = country;
  return (
    <button
      type="button"
      className={styles.card}
      onClick={() => void pushPage('CityPicker', { cities: cities ?? [], countryId: id ?? '' })}
    >
      <span className={styles.texts}>
        <span className={text.quietRegular12}>{pair('Country', 'الدولة')}</span>
        <span className={styles.name}>
          <CountryFlag isoCode={code ?? ''} unknownCode="GF" />
          <span className={classNames(text.inkRegular16, text.oneLine)}>
            {pairOrOther(country.name, country.arabicName)}
          </span>
        </span>
      </span>
      <ChevronRight className={styles.chevron} size="18rem" strokeWidth={2.8} aria-hidden data-mirrored />
    </button>
  );
}
