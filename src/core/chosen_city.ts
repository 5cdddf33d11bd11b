import type { CityEntry } from '#backend/models/configuration.ts';

import { appValues } from './app_values.ts';
import { saveCityId, saveCityName } from './member_store.ts';

/** The app speaks of this city from now on, but forgets it at the next start. */
export function selectCity(city: CityEntry): void {
  appValues.currentCityName = city.cityname;
  appValues.currentCityArabicName = city.arabicCityName;
  appValues.currentCityId = city.id;
}

/** Makes this the city that the app shows, also after its next start. */
export async function keepCity(city: CityEntry): Promise<void> {
  selectCity(city);
  await saveCityId(city.id ?? '');
  // The next start looks the city up by its English name.
  await saveCityName(city.cityname ?? '');
}
