/*
 * Tells whether a point lies in the box around the country, and words the refusal for places
 * outside the country.
 */
import { pair } from '#core/language.ts';

import type { MapPoint } from './point.ts';

/** Zumbal serves one country. Maps stay within this box around it. */
export const serviceBox = { south: 16, west: 34.4, north: 32.3, east: 55.8 } as const;

/**
 * The edges count as inside, and so do parts of neighbours: 26.2235, 50.5876 passes.
 */
export function isInServiceBox({ latitude, longitude }: MapPoint): boolean {
  const { south, west, north, east } = serviceBox;
  return latitude >= south && latitude <= north && longitude >= west && longitude <= east;
}

export function outsideServiceArea(): string {
  return pair(
    'Zumbal serves Saudi Arabia only. Please choose a place there.',
    'يخدم زمبال المملكة العربية السعودية فقط. يرجى اختيار مكان داخلها.',
  );
}
