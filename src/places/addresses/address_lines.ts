import { pair } from '#core/language.ts';

type AddressParts = Readonly<
  Record<'building' | 'street' | 'zipCode' | 'region' | 'cityName' | 'countryName', string | null>
>;

/**
 * As on a letter: house and street, the area, the country. What is missing leaves neither a gap nor an empty line, and
 * where all stand in one text, it doesn't break within «المملكة العربية السعودية».
 */
export function addressLines(address: AddressParts): string[] {
  const { building, street, zipCode, region, cityName, countryName } = address;
  return [[building, street], [zipCode, region, cityName], [countryName?.replaceAll(' ', '\u00A0')]]
    .map(inOneLine)
    .filter((line) => line !== '');
}

/** "7, Olaya St": each part keeps its own direction. */
export function inOneLine(parts: readonly (string | null | undefined)[]): string {
  return parts
    .filter((part) => part?.trim())
    .map((part) => `\u2068${part}\u2069`)
    .join(pair(', ', '، '));
}
