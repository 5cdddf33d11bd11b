import type { ReactNode } from 'react';

import type { CityEntry } from '#backend/models/configuration.ts';
import { pair } from '#core/language.ts';

import { AssetPicture } from '../pictures/AssetPicture.tsx';
import styles from './choice_lists.module.css';
import { HeaderPage } from '../frames/HeaderPage.tsx';
import { ListChoiceTile } from '../cards/ListChoiceTile.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';

interface CityListPageProps {
  cities: readonly CityEntry[];
  onChoose: (city: CityEntry) => void;
  /** In place of closing the page. */
  onClose?: () => void;
}

/** The cities of a country; those that haven't opened yet can be seen, but not chosen. */
export function CityListPage({ cities, onChoose, onClose }: CityListPageProps): ReactNode {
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
          const name = pair(city.cityname ?? '', city.arabicCityName ?? '');
          return (
            <li key={city.id}>
              {city.isAvailable ? (
                <ListChoiceTile label={name} marked onTap={() => onChoose(city)} />
              ) : (
                <ListChoiceTile
                  label={name}
                  labelStyle={text.slateRegular16}
                  trailing={
                    <span className={classNames(text.slateRegular16, text.levelled)}>
                      {pair('Coming Soon', 'قريبا')}
                    </span>
                  }
                  fill="var(--line)"
                />
              )}
            </li>
          );
        })}
      </ul>
      <AssetPicture name="images/country_img" width={335} className={styles.picture} />
    </HeaderPage>
  );
}
