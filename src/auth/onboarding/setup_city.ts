import type { CountryEntry } from '#backend/models/configuration.ts';
import { appValues } from '#core/app_values.ts';
import { selectCity } from '#core/chosen_city.ts';

/** A new visitor starts with the first city that has opened, and may go on without choosing one. */
export function pickDefaultCity(): void {
  const country = currentCountry();
  // The back end may have renamed the country that this device remembers.
  if (country) appValues.currentCountryName = country.name;
  const city = country?.cities?.find(({ isAvailable }) => isAvailable);
  if (city) selectCity(city);
}

export function currentCountry(): CountryEntry | undefined {
  const { configuredCountries, currentCountryName } = appValues;
  return configuredCountries.find(({ name }) => name === currentCountryName) ?? configuredCountries[0];
}
