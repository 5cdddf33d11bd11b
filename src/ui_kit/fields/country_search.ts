import { countries, type Country } from '#core/country_table.ts';
import { currentLanguageCode, pair } from '#core/language.ts';
import { plainLetters } from '#core/plain_letters.ts';

export function countryName(country: Country): string {
  return pair(country.name, country.arabicName);
}

/** What members call some countries besides the names in the list. */
const otherNames: Readonly<Record<string, readonly string[]>> = {
  AE: ['UAE'],
  BD: ['بنجلاديش'],
  CI: ['Ivory Coast'],
  CZ: ['Czech Republic'],
  ER: ['أرتيريا'],
  GB: ['UK', 'England', 'Great Britain', 'بريطانيا', 'إنجلترا'],
  HU: ['المجر'],
  LK: ['سيريلانكا'],
  MM: ['Burma', 'بورما'],
  NL: ['Holland'],
  SA: ['KSA'],
  SY: ['سورية'],
  TR: ['Turkey'],
  US: ['USA', 'America', 'أميركا', 'أمريكا'],
};

/**
 * The countries whose name, in either language, ISO code or dial code fits what was typed. Saudi Arabia comes first,
 * the others by their name in the language in force.
 */
export function searchCountries(typed: string): Country[] {
  const wanted = plainLetters(typed.trim());
  const byName = new Intl.Collator(currentLanguageCode());
  return countries
    .filter(({ name, arabicName, isoCode, dialCode }) => {
      if (/^\+?\d+$/.test(wanted)) return dialCode.slice(1).startsWith(wanted.replace(/^(?:\+|00)/, ''));
      return (
        [name, arabicName, ...(otherNames[isoCode] ?? [])].some((each) =>
          plainLetters(each).includes(wanted),
        ) || plainLetters(isoCode) === wanted
      );
    })
    .sort(
      (one, other) =>
        Number(other.isoCode === 'SA') - Number(one.isoCode === 'SA') ||
        byName.compare(countryName(one), countryName(other)),
    );
}
