import { plainLetters } from '#core/plain_letters.ts';

import { jsonReply } from '../http/reply.ts';
import { cityPlans, type CityPlan, type Named } from './map/cities.ts';
import { alongStreets, endsOfRoad } from './map/city_grid.ts';
import { isInKingdom, type Point } from './map/coasts.ts';
import { landmarks } from './map/landmarks.ts';
import type { OutsideRequest, OutsideService } from './service.ts';

type Names = readonly [name: string, arabicName: string];

interface Place extends Named {
  readonly id: string;
  readonly city: CityPlan;
  readonly postalCode: string;
}

const country: Names = ['Saudi Arabia', 'المملكة العربية السعودية'];

const provinces = {
  riyadh: ['Riyadh Province', 'منطقة الرياض'],
  makkah: ['Makkah Province', 'منطقة مكة المكرمة'],
  madinah: ['Madinah Province', 'منطقة المدينة المنورة'],
  eastern: ['Eastern Province', 'المنطقة الشرقية'],
  qassim: ['Qassim Province', 'منطقة القصيم'],
  asir: ['Asir Province', 'منطقة عسير'],
  tabuk: ['Tabuk Province', 'منطقة تبوك'],
} satisfies Record<string, Names>;

/** Where a city lies, and how its postal codes begin. */
const regions: Readonly<Record<string, readonly [province: Names, postalCodes: number]>> = {
  riyadh: [provinces.riyadh, 12],
  jeddah: [provinces.makkah, 23],
  makkah: [provinces.makkah, 24],
  madinah: [provinces.madinah, 42],
  dammam: [provinces.eastern, 32],
  khobar: [provinces.eastern, 34],
  taif: [provinces.makkah, 26],
  buraydah: [provinces.qassim, 52],
  abha: [provinces.asir, 62],
  tabuk: [provinces.tabuk, 47],
};

/** All that our map names: whoever reads a name there can also search for it. */
const placesByCity = new Map(cityPlans.map((city) => [city.id, placesIn(city)]));
const places = [...placesByCity.values()].flat();

function placesIn(city: CityPlan): Place[] {
  const roads = city.roads.map((road) => {
    const [from, to] = endsOfRoad(city, road);
    // Across from the centre, or where the road comes nearest to it.
    const along = Math.min(Math.max(0, from), to);
    const [longitude = 0, latitude = 0] = alongStreets(
      city,
      road.towards === 'north' ? [road.kilometres, along] : [along, road.kilometres],
    );
    return { name: road.name, arabicName: road.arabicName, latitude, longitude };
  });
  const inCity = landmarks.filter(({ cityId }) => cityId === city.id);
  const firstCode = (regions[city.id]?.[1] ?? 0) * 1000 + 211;
  return [city, ...city.districts, ...inCity, ...city.parks, ...roads].map((place, index) => ({
    id: `place-${city.id}-${index}`,
    name: place.name,
    arabicName: place.arabicName,
    latitude: place.latitude,
    longitude: place.longitude,
    city,
    postalCode: String(firstCode + index * 7),
  }));
}

const nameIn = (isArabic: boolean) => (named: Named | Names) =>
  'name' in named ? (isArabic ? named.arabicName : named.name) : named[isArabic ? 1 : 0];

/** "Al Olaya, Riyadh, Saudi Arabia": each name once. */
function inWords(isArabic: boolean, ...places: readonly (Named | Names)[]): string {
  return [...new Set(places.map(nameIn(isArabic)))].join(isArabic ? '، ' : ', ');
}

/** Who names no language gets that of their phone, which needn't be the app's. */
const asksForArabic = ({ query, headers }: OutsideRequest) =>
  (query.get('language') ?? headers['accept-language'] ?? '').startsWith('ar');

/** What the world calls some cities. */
const otherNames: Readonly<Record<string, string>> = { mecca: 'makkah', medina: 'madinah' };

function placesCalled(input: string): Place[] {
  const words = plainLetters(input)
    .split(/[\s,،]+/)
    .filter(Boolean)
    .map((word) => otherNames[word] ?? word);
  if (words.length === 0) return [];
  return places.filter((place) => {
    const text = [false, true].map((isArabic) => inWords(isArabic, place, place.city, country)).join(' ');
    return words.every((word) => plainLetters(text).includes(word));
  });
}

function autocomplete(request: OutsideRequest) {
  const isArabic = asksForArabic(request);
  const predictions = placesCalled(request.query.get('input') ?? '')
    .slice(0, 5)
    .map((place) => ({
      description: inWords(isArabic, place, place.city, country),
      place_id: place.id,
    }));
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

/** The address of a point, then the areas around it, the smallest first. Nothing in the sea. */
function geocode(request: OutsideRequest) {
  const [latitude = Number.NaN, longitude = Number.NaN] = (request.query.get('latlng') ?? '')
    .split(',')
    .map(Number);
  const isArabic = asksForArabic(request);
  const results = addressAt([latitude, longitude]).map(({ type, names, components }) => ({
    types: [type, 'political'],
    formatted_address: inWords(isArabic, ...names),
    geometry: { location: { lat: latitude, lng: longitude } },
    address_components: components.map(([types, named, shortName]) => {
      const name = nameIn(isArabic)(named);
      return { long_name: name, short_name: shortName ?? name, types: types.split(' ') };
    }),
  }));
  return { status: results.length > 0 ? 'OK' : 'ZERO_RESULTS', results };
}

type Component = [types: string, named: Named | Names, shortName?: string];

interface Area {
  type: string;
  names: (Named | Names)[];
  components: Component[];
}

const furthestDistrict = 0.12;

function addressAt(point: Point): Area[] {
  if (distance(point, [26.2235, 50.5876]) < 0.2) {
    const bahrain: Names = ['Bahrain', 'البحرين'];
    const manama: Names = ['Manama', 'المنامة'];
    const components: Component[] = [
      ['locality political', manama],
      ['country political', bahrain, 'BH'],
    ];
    return [{ type: 'locality', names: [manama, bahrain], components }];
  }
  if (!isInKingdom(point)) return [];

  const theCountry: Component = ['country political', country, 'SA'];
  const wholeCountry: Area = { type: 'country', names: [country], components: [theCountry] };
  const [nearest] = cityPlans
    .flatMap((city) => (placesByCity.get(city.id) ?? []).slice(1, city.districts.length + 1))
    .map((place) => ({ place, away: distance(point, [place.latitude, place.longitude]) }))
    .toSorted((one, other) => one.away - other.away);
  if (!nearest || nearest.away > furthestDistrict) {
    const code: Names = ['7HVF+Q2', '7HVF+Q2'];
    return [{ type: 'plus_code', names: [code], components: [['plus_code', code]] }, wholeCountry];
  }

  const {
    place,
    place: { city, postalCode },
  } = nearest;
  const province = regions[city.id]?.[0] ?? country;
  const ofProvince: Component[] = [['administrative_area_level_1 political', province], theCountry];
  const ofCity: Component[] = [['locality political', city], ...ofProvince];
  const ofDistrict: Component[] = [['political sublocality sublocality_level_1', place], ...ofCity];
  const code: Component = ['postal_code', [postalCode, postalCode]];
  return [
    { type: 'street_address', names: [place, city, country], components: [...ofDistrict, code] },
    { type: 'sublocality', names: [place, city, country], components: ofDistrict },
    { type: 'locality', names: [city, country], components: ofCity },
    { type: 'administrative_area_level_1', names: [province], components: ofProvince },
    wholeCountry,
  ];
}

function distance([latitude, longitude]: Point, [otherLatitude, otherLongitude]: Point): number {
  return Math.hypot(latitude - otherLatitude, longitude - otherLongitude);
}

const answers: Readonly<Record<string, (request: OutsideRequest) => unknown>> = {
  'maps/api/place/autocomplete/json': autocomplete,
  'maps/api/place/findplacefromtext/json': findPlace,
  'maps/api/place/details/json': placeDetails,
  'maps/api/geocode/json': geocode,
};

/** Places and addresses in the cities of the map. */
export const maps: OutsideService = {
  answer(request) {
    const answer = Object.hasOwn(answers, request.path) ? answers[request.path] : undefined;
    return answer && jsonReply(answer(request));
  },
};
