import { callBackend, type BackendAnswer } from '#backend/client.ts';
import type { GeocodingResult } from '#backend/models/places.ts';
import { currentLanguageCode, pair } from '#core/language.ts';
import type { Outcome } from '#core/loading.ts';
import { settings } from '#core/settings.ts';

import { type MapPoint, writeDegrees } from './point.ts';
import { outsideServiceArea } from './service_area.ts';

const key = settings.serviceKeys.maps;

/** A place that the service has proposed; one that was only typed has no id. */
export interface FoundPlace {
  readonly name: string;
  readonly placeId: string | null;
}

export const nothingTyped: FoundPlace = { name: '', placeId: null };

/** Places in Saudi Arabia that fit what was typed. */
export async function autocompletePlaces(typed: string): Promise<Outcome<FoundPlace[]>> {
  const query = { input: typed, key, components: 'country:sa', language: currentLanguageCode() };
  const answer = judged(await callBackend('suggestPlaces', { query }));
  if (answer.kind !== 'done') return answer;
  const places = answer.data.predictions.map(({ description, place_id: placeId }) => ({
    name: description ?? '',
    placeId,
  }));
  return { kind: 'done', data: places };
}

/** Where a place lies. Several have the same name: one that was proposed is known by its id. */
export async function findPlacePoint({ name, placeId }: FoundPlace): Promise<Outcome<MapPoint>> {
  return placeId === null ? findPointByName(name) : findPointOf(placeId);
}

async function findPointByName(name: string): Promise<Outcome<MapPoint>> {
  const found = judged(
    await callBackend('findPlace', { query: { input: name, inputtype: 'textquery', key } }),
  );
  if (found.kind !== 'done') return found;
  const [place] = found.data.candidates;
  return place ? findPointOf(place.place_id) : notFound();
}

async function findPointOf(placeId: string): Promise<Outcome<MapPoint>> {
  const details = judged(await callBackend('getPlaceDetails', { query: { placeid: placeId, key } }));
  if (details.kind !== 'done') return details;
  const { lat, lng } = details.data.result?.geometry?.location ?? {};
  return lat == null || lng == null ? notFound() : { kind: 'done', data: { latitude: lat, longitude: lng } };
}

/** What lies at a point, from its address to its country; nothing in the sea. */
export async function reverseGeocode({ latitude, longitude }: MapPoint): Promise<Outcome<GeocodingResult[]>> {
  const latlng = `${writeDegrees(latitude)},${writeDegrees(longitude)}`;
  const query = { latlng, sensor: false, key, language: currentLanguageCode() };
  const answer = judged(await callBackend('geocodePoint', { query }));
  if (answer.kind !== 'done') return answer;
  // Where no street is near, a code of the place comes first, which names no country.
  return { kind: 'done', data: answer.data.results.filter(({ types }) => !types?.includes('plus_code')) };
}

/** The address of where somebody wants to be found. A point without one is refused, and one in another country. */
export async function findAddressAt(point: MapPoint): Promise<Outcome<GeocodingResult[]>> {
  const found = await reverseGeocode(point);
  if (found.kind !== 'done') return found;
  const country = found.data[0]?.address_components.find(({ types }) => types.includes('country'));
  if (country?.short_name === 'SA') return found;
  const message = country
    ? outsideServiceArea()
    : pair(
        'There is no address at this place. Please move the map a little.',
        'لا يوجد عنوان في هذا المكان. يرجى تحريك الخريطة قليلاً.',
      );
  return { kind: 'refused', message };
}

type PlacesEndpoint = 'suggestPlaces' | 'findPlace' | 'getPlaceDetails' | 'geocodePoint';
type PlacesReply<Name extends PlacesEndpoint> = Extract<BackendAnswer<Name>, { kind: 'done' }>['reply'];

/** The service answers every question with success; how it went stands in its own status. */
function judged<Name extends PlacesEndpoint>(answer: BackendAnswer<Name>): Outcome<PlacesReply<Name>> {
  if (answer.kind !== 'done') return answer;
  const reply = answer.reply as PlacesReply<Name>;
  // What it says about the app's key is not for members.
  return ['OK', 'ZERO_RESULTS'].includes(reply.status ?? '') ? { kind: 'done', data: reply } : notAvailable();
}

function notFound(): Outcome<never> {
  const message = pair(
    'This place could not be found. Please try another name.',
    'تعذر العثور على هذا المكان. يرجى تجربة اسم آخر.',
  );
  return { kind: 'refused', message };
}

function notAvailable(): Outcome<never> {
  const message = pair(
    'The place search is not available at the moment. Please try again later.',
    'البحث عن الأماكن غير متاح حالياً. يرجى المحاولة لاحقاً.',
  );
  return { kind: 'refused', message };
}
