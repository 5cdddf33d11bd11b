import { jsonReply } from '../http/reply.ts';
import { type Area, cities } from '../market/cities.ts';
import type { OutsideRequest, OutsideService } from './service.ts';

interface Place extends Area {
  readonly id: string;
  readonly city: Area;
  readonly isArea: boolean;
  readonly postalCode: string;
}

const landmark = (
  cityId: string,
  ...[name, arabicName, latitude, longitude]: [string, string, number, number]
) => ({
  cityId,
  name,
  arabicName,
  latitude,
  longitude,
});

const landmarks = [
  landmark('riyadh', 'Kingdom Centre', 'برج المملكة', 24.7113, 46.6744),
  landmark('riyadh', 'King Khalid International Airport', 'مطار الملك خالد الدولي', 24.9576, 46.6988),
  landmark('riyadh', 'Diriyah', 'الدرعية', 24.7344, 46.5758),
  landmark('riyadh', 'King Saud University', 'جامعة الملك سعود', 24.7224, 46.6271),
  landmark('jeddah', 'Jeddah Corniche', 'كورنيش جدة', 21.6034, 39.1058),
  landmark('jeddah', 'Al-Balad', 'جدة التاريخية', 21.4839, 39.1866),
  landmark('madinah', 'Quba Mosque', 'مسجد قباء', 24.4393, 39.6173),
  landmark('khobar', 'Khobar Corniche', 'كورنيش الخبر', 26.2886, 50.2226),
  landmark('taif', 'Al Rudaf Park', 'منتزه الردف', 21.2369, 40.4273),
];

const places: readonly Place[] = cities.flatMap((city, cityIndex) => {
  const inCity = [city, ...city.areas, ...landmarks.filter((each) => each.cityId === city.id)];
  return inCity.map((place, index) => ({
    id: `place-${city.id}-${index}`,
    name: place.name,
    arabicName: place.arabicName,
    latitude: place.latitude,
    longitude: place.longitude,
    city,
    isArea: city.areas.some((each) => each === place),
    postalCode: String(11_000 + cityIndex * 1000 + index * 11),
  }));
});

const isArabic = (text: string) => /[\u0600-\u06ff]/.test(text);

/** "Al Olaya, Riyadh, Saudi Arabia", in the language in which it was asked for. */
function describe(place: Place, inArabic: boolean): string {
  const country = inArabic ? 'المملكة العربية السعودية' : 'Saudi Arabia';
  const names = [place, place.city].map(({ name, arabicName }) => (inArabic ? arabicName : name));
  return [...new Set([...names, country])].join(inArabic ? '، ' : ', ');
}

function placesCalled(input: string): Place[] {
  const words = input
    .toLowerCase()
    .split(/[\s,،]+/)
    .filter(Boolean);
  if (words.length === 0) return [];
  return places.filter((place) => {
    const text = `${describe(place, false)} ${describe(place, true)}`.toLowerCase();
    return words.every((word) => text.includes(word));
  });
}

function autocomplete({ query }: OutsideRequest) {
  const input = query.get('input') ?? '';
  const predictions = placesCalled(input)
    .slice(0, 5)
    .map((place) => ({ description: describe(place, isArabic(input)), place_id: place.id }));
  return { status: predictions.length > 0 ? 'OK' : 'ZERO_RESULTS', predictions };
}

function findPlace({ query }: OutsideRequest) {
  const candidates = placesCalled(query.get('input') ?? '')
    .slice(0, 1)
    .map(({ id }) => ({ place_id: id }));
  return { status: candidates.length > 0 ? 'OK' : 'ZERO_RESULTS', candidates };
}

function placeDetails({ query }: OutsideRequest) {
  const place = places.find(({ id }) => id === query.get('placeid'));
  if (!place) return { status: 'NOT_FOUND' };
  const location = { lat: place.latitude, lng: place.longitude };
  return { status: 'OK', result: { place_id: place.id, name: place.name, geometry: { location } } };
}

const furthestAddress = 0.6;

/** The nearest area, as an address; nothing in the sea and in the open desert. */
function geocode({ query }: OutsideRequest) {
  const [latitude = Number.NaN, longitude = Number.NaN] = (query.get('latlng') ?? '').split(',').map(Number);
  const distance = (place: Place) => Math.hypot(place.latitude - latitude, place.longitude - longitude);
  const [nearest] = places
    .filter(({ isArea }) => isArea)
    .toSorted((one, other) => distance(one) - distance(other));
  if (!nearest || !(distance(nearest) < furthestAddress)) return { status: 'ZERO_RESULTS', results: [] };
  const component = (name: string, ...types: string[]) => ({ long_name: name, short_name: name, types });
  return {
    status: 'OK',
    results: [
      {
        place_id: nearest.id,
        formatted_address: `${describe(nearest, false)} ${nearest.postalCode}`,
        geometry: { location: { lat: latitude, lng: longitude } },
        address_components: [
          component(nearest.name, 'political', 'sublocality', 'sublocality_level_1'),
          component(nearest.city.name, 'locality', 'political'),
          component('Saudi Arabia', 'country', 'political'),
          component(nearest.postalCode, 'postal_code'),
        ],
      },
    ],
  };
}

const answers: Readonly<Record<string, (request: OutsideRequest) => unknown>> = {
  'maps/api/place/autocomplete/json': autocomplete,
  'maps/api/place/findplacefromtext/json': findPlace,
  'maps/api/place/details/json': placeDetails,
  'maps/api/geocode/json': geocode,
};

/** Places and addresses in the cities of the market. */
export const maps: OutsideService = {
  answer(request) {
    const answer = Object.hasOwn(answers, request.path) ? answers[request.path] : undefined;
    return answer && jsonReply(answer(request));
  },
};
