import type { ReactNode } from 'react';

import type { CityEntry } from '#backend/models/configuration.ts';
import { selectCity } from '#core/chosen_city.ts';
import { pair } from '#core/language.ts';
import { saveCityId } from '#core/member_store.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { CityList } from '#ui_kit/CityList.tsx';
import { HeaderPage } from '#ui_kit/HeaderPage.tsx';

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
      <CityList cities={cities} onChoose={(city) => void chooseSetupCity(city)} />
    </HeaderPage>
  );
}
