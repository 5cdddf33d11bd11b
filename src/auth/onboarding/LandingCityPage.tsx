import type { ReactNode } from 'react';

import type { CityEntry } from '#backend/models/configuration.ts';
import { pair } from '#core/language.ts';
import { saveCityId } from '#core/member_store.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { AssetPicture } from '#ui_kit/AssetPicture.tsx';
import { HeaderPage } from '#ui_kit/HeaderPage.tsx';
import { ListChoiceTile } from '#ui_kit/ListChoiceTile.tsx';
import { text } from '#ui_kit/styles/text.ts';

import styles from './landing_lists.module.css';
import { selectCity } from './setup_city.ts';

/** The cities of the country; those that haven't opened yet can be seen, but not chosen. */
export function LandingCityPage({ cities }: { cities: CityEntry[] }): ReactNode {
  const { close } = usePage();

  async function chooseSetupCity(city: CityEntry): Promise<void> {
    selectCity(city);
    if (city.id) await saveCityId(city.id);
    close();
  }

  return (
    <HeaderPage
      title={pair('City', 'المدينة')}
      subtitle={pair('Please select your city.', 'الرجاء تحديد مدينتك.')}
      showBack
      showClose
    >
      <ul className={styles.list}>
        {cities.map((city) => {
          const name = pair(city.cityname ?? '', city.arabicCityName ?? '');
          return (
            <li key={city.id}>
              {city.isAvailable ? (
                <ListChoiceTile label={name} marked onTap={() => chooseSetupCity(city)} />
              ) : (
                <ListChoiceTile
                  label={name}
                  labelStyle={text.slateRegular16}
                  trailing={<span className={text.slateRegular16}>{pair('Coming Soon', 'قريبا')}</span>}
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
