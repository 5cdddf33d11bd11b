import type { GeocodingResult } from '#backend/models/places.ts';
import { pair } from '#core/language.ts';
import { findPosition, type Position } from '#platform/position.ts';
import { showErrorSnackbar, showMessageSheet, untilAnswered } from '#ui_kit/feedback/feedback.tsx';

import { reverseGeocode } from './places_client.ts';
import type { MapPoint } from './point.ts';

export interface MyLocation {
  readonly point: MapPoint;
  /** See `Position`. */
  readonly accuracy?: number | undefined;
  /** The areas and the country around it; empty when nobody could name them. */
  readonly description: string;
}

/**
 * Where the member is, with a few words about it. None when the device doesn't tell; the member then knows why. Nobody
 * has to wait for a browser whose question was put aside.
 */
export async function pickMyLocation(): Promise<MyLocation | null> {
  const location = await untilAnswered(describedPosition());
  return typeof location === 'string' ? explain(location) : (location ?? null);
}

/** Where the member is, without the words for it. */
export async function pickMyPosition(): Promise<Position | null> {
  const position = await untilAnswered(findPosition());
  return typeof position === 'string' ? explain(position) : (position ?? null);
}

async function describedPosition() {
  const position = await findPosition();
  if (typeof position === 'string') return position;
  const { accuracy, ...point } = position;
  const places = await reverseGeocode(point);
  return { point, accuracy, description: places.kind === 'done' ? describeLocation(places.data) : '' };
}

const wideAreas = [
  'country',
  'administrative_area_level_1',
  'administrative_area_level_2',
  'administrative_area_level_3',
];

/** "Riyadh, Riyadh Province, Saudi Arabia": an address has no place in it. An incomplete answer says nothing. */
export function describeLocation(results: readonly GeocodingResult[]): string {
  if (results.some(({ types }) => !types)) return '';
  return results
    .filter(({ types }) => types?.some((type) => wideAreas.includes(type)))
    .map((result) => result.formatted_address)
    .join(pair(', ', '، '));
}

export const approximateLocation = (): string =>
  pair('Your location is only approximate.', 'موقعك تقريبي فقط.');

function explain(reason: 'refused' | 'not found'): null {
  if (reason === 'refused') void showLocationSettingsPrompt();
  else {
    showErrorSnackbar(
      pair(
        'Your location could not be found. Please try again.',
        'تعذر تحديد موقعك. يرجى المحاولة مرة أخرى.',
      ),
    );
  }
  return null;
}

function showLocationSettingsPrompt(): Promise<void> {
  return showMessageSheet({
    iconAsset: 'images/setup_img',
    iconSize: 76,
    title: pair('Location', 'العنوان'),
    description: pair(
      'Please enable access to location from your settings.',
      'يرجى تمكين الوصول إلى الموقع من الإعدادات الخاصة بك.',
    ),
    buttonLabel: pair('Close', 'إغلاق'),
    dismissible: true,
  });
}
