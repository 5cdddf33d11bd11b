/*
 * Draws one row for each city, in the order given, and hands the whole entry of a tapped one to
 * the caller. It keeps no choice itself: the mark follows chosenId, so it moves only when the
 * caller passes another.
 */
import type { ReactNode } from 'react';

import type { CityEntry } from '#backend/models/configuration.ts';
import { pair, pairOrOther } from '#core/language.ts';

import { ListChoiceTile } from '../cards/ListChoiceTile.tsx';
import { HeaderPage } from '../frames/HeaderPage.tsx';
import { AssetPicture } from '../pictures/AssetPicture.tsx';
import styles from './choice_lists.module.css';

interface CityListPageProps {
  cities: readonly CityEntry[];
  /**
   * With null, no city that has an id is marked.
   */
  chosenId: string | null;
  onChoose: (city: CityEntry) => void;
  /** In place of closing the page. */
  onClose?: () => void;
}

/** The cities of a country; those that haven't opened yet can be seen, but not chosen. */
export function CityListPage({ cities, chosenId, onChoose, onClose }: CityListPageProps): ReactNode {
  return (
    <HeaderPage
      title={pair('City', 'المدينة')}
      subtitle={pair('Please select your city.', 'الرجاء تحديد مدينتك.')}
      showBack
      showClose
      onClose={onClose}
    >
      <ul className={styles.rows}>
        {cities.map((city) => {
          // A city that isn't available gets a note in place of isChosen and onTap, so it stays
          // unmarked even if its id equals chosenId.
          const name = pairOrOther(city.cityname, city.arabicCityName);
          return (
            <li key={city.id}>
              <ListChoiceTile
                label={name}
                {...(city.isAvailable
                  ? { isChosen: city.id === chosenId, onTap: () => onChoose(city) }
                  : { note: pair('Coming Soon', 'قريبا') })}
              />
            </li>
          );
        })}
      </ul>
      <AssetPicture name="images/country_img" width={335} className={styles.picture} />
    </HeaderPage>
  );
}
