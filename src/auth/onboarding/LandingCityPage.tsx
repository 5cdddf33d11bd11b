/*
 * Lets a visitor pick a city during set-up: the choice takes effect in the app, is stored on the
 * device, and then the page closes.
 */
import type { ReactNode } from 'react';

import type { CityEntry } from '#backend/models/configuration.ts';
import { appValues } from '#core/app_values.ts';
import { selectCity } from '#core/chosen_city.ts';
import { saveCityId } from '#core/member_store.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { CityListPage } from '#ui_kit/lists/CityListPage.tsx';

export function LandingCityPage({ cities }: { cities: CityEntry[] }): ReactNode {
  const { close } = usePage();

  async function chooseSetupCity(city: CityEntry): Promise<void> {
    selectCity(city);
    // A city without an id is selected but not stored. Closing waits for the store.
    if (city.id) await saveCityId(city.id);
    close();
  }

  return (
    <CityListPage
      cities={cities}
      chosenId={appValues.currentCityId}
      onChoose={(city) => void chooseSetupCity(city)}
    />
  );
}
