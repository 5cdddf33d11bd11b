/*
 * Turns what a member sends about an item into the item's stored fields, and separately checks
 * whether an item is complete. Each reader takes one group of fields from the request and returns
 * a plain object, and readListedItem spreads these into one. Values that make no sense are refused
 * while reading, but missing ones mostly become an empty text, null, 0 or an empty list, so that a
 * half-finished draft can be read too. confirmComplete then looks for exactly those empty values,
 * so a reader's fallback and its row there have to change together.
 */
import { confirmServed } from './addresses.ts';
import { isObject, type JsonObject, type MemberRequest } from './api_request.ts';
import { mainCategoryOf, propertyId } from './market/categories.ts';
import { cityOf, findCity } from './market/cities.ts';
import { deliveryMethods, itemConditions, packageDimensions } from './market/configuration/options.ts';
import { findTag } from './market/tags.ts';
import { refuse, refuseValue } from './refusal.ts';
import type { Product } from './tables.ts';
import { type DayHours, daysOfSchedule, defaultHours, type HourSpan } from './week_hours.ts';

const mostPhotos = 10;

/** What the back end knows of an item by itself. */
type OwnNotes =
  | 'id'
  | 'memberId'
  | 'status'
  | 'sku'
  | 'createdDate'
  | 'featured'
  | 'views'
  | 'timesRented'
  | 'rating'
  | 'reviewsCount'
  | 'searchText'
  | 'frozenForever'
  | 'frozenPeriods';

/** An item as its lender sends it. `before` is the same item as it was, if there was one. */
export function readListedItem(request: MemberRequest, before: Product | undefined) {
  // The readers run in this order, so a refusal by one of those above readPhotos comes before any
  // picture is kept. The `satisfies` at the end makes the compiler ask for the fields of Product
  // that OwnNotes doesn't list: a new required column has to be read here or be named there.
  return {
    ...readTexts(request, before),
    ...readCategories(request),
    ...readDetails(request),
    ...readPrices(request),
    ...readHours(request),
    ...readPlace(request.body['address']),
    ...readDelivery(request),
    photos: readPhotos(request),
    stepNumber: wholeNumber(request.number('stepNumber'), 'stepNumber'),
    doneSteps: request.texts('DoneStepsList').map((each) => wholeNumber(each, 'DoneStepsList')),
  } satisfies Omit<Product, OwnNotes>;
}

/**
 * Derived from the reader, so a field that is added there is known to confirmComplete without a
 * second declaration.
 */
export type ListedItem = ReturnType<typeof readListedItem>;

function wholeNumber(sent: unknown, name: string): number {
  // Number('') and Number(null) are both 0, which would pass for a real answer, so they become NaN
  // and are refused. "7" gives 7, "7.5" is refused.
  const number = sent === '' || sent === null ? NaN : Number(sent);
  return Number.isInteger(number) ? number : refuseValue(name);
}

/** An item that renters see has all that they need to know. */
export function confirmComplete(item: ListedItem): void {
  const isProperty = item.categoryIds.includes(propertyId);
  // For the daily, weekly and monthly price, null and 0 both count as missing. For the hourly
  // price they differ: null means that the item isn't rented by the hour, 0 that it is but has no
  // price yet. Hours are asked for only if there is an hourly price.
  const missing: readonly (readonly [isMissing: boolean, english: string, arabic: string])[] = [
    [!item.name && !item.arabicName, 'a name', 'الاسم'],
    [!item.description && !item.arabicDescription, 'a description', 'الوصف'],
    [item.subcategoryIds.length === 0, 'a category', 'الفئة'],
    [!item.conditionId, 'its condition', 'الحالة'],
    [!item.pricePerDay || !item.pricePerWeek || !item.pricePerMonth, 'its prices', 'الأسعار'],
    [item.pricePerHour === 0, 'its price per hour', 'سعر الساعة'],
    [item.pricePerHour !== null && item.weekHours.length === 0, 'its hours', 'الساعات'],
    [item.photos.length === 0, 'a photo', 'صورة'],
    [!item.latitude || !item.longitude, 'its location', 'العنوان'],
    [!item.cityId && !item.cityName, 'its city', 'المدينة'],
    [!item.street, 'its street', 'الشارع'],
    [!item.building, 'its building', 'المبنى'],
    [!item.zipCode, 'its postcode', 'الرمز البريدي'],
    [
      !isProperty && !item.borrowerPickup && item.deliveryMethodIds.length === 0,
      'a delivery method',
      'طريقة التوصيل',
    ],
  ];
  // One thing is told at a time, so the order of the rows is the order in which a lender hears of
  // them. An item without name and photos is first asked for a name.
  const first = missing.find(([isMissing]) => isMissing);
  if (first) refuse(`This item still needs ${first[1]}.`, `ينقص هذا الغرض: ${first[2]}.`);
}

/**
 * Objects, booleans and the like become an empty text, which later counts as missing, and 5
 * becomes "5".
 */
function textOf(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value).trim() : '';
}

/** "name" is in the language in which the lender uses the app, "secondName" in the other one. */
function readTexts({ language, optionalText, objects }: MemberRequest, before: Product | undefined) {
  // Gives the English text first and the Arabic one second. If the app runs in Arabic, "name"
  // holds the Arabic text, so the pair is turned round.
  const inBoth = (own: string, other: string) => {
    const texts = [optionalText(own) ?? '', optionalText(other) ?? ''];
    return language === 'ar' ? texts.toReversed() : texts;
  };
  const [name = '', arabicName = ''] = inBoth('name', 'secondName');
  const [description = '', arabicDescription = ''] = inBoth('description', 'secondDescription');
  // A tag is looked up in the market first, then among those that the item already had, which
  // keeps both names of a tag made earlier. Otherwise it is new: "Beach" becomes `tag-beach`, with
  // the typed word as its name in both languages.
  const tags = objects('tags').map((tag) => {
    const [id, typed] = [textOf(tag['id']), textOf(tag['name'])];
    const known = findTag(id) ?? before?.tags.find((each) => each.id === id);
    return known ?? { id: `tag-${typed.toLowerCase()}`, name: typed, arabicName: typed };
  });
  return { name, arabicName, description, arabicDescription, tags };
}

/** Only subcategories are sent; each tells its category. */
function readCategories({ texts }: MemberRequest) {
  const subcategoryIds = texts('categoryIds');
  const categoryIds = subcategoryIds.map(
    (id) => mainCategoryOf(id)?.id ?? refuse('This category no longer exists.', 'هذه الفئة لم تعد متوفرة.'),
  );
  // Two subcategories of one category give that category once, so the two lists needn't be of
  // equal length and can't be matched by position.
  return { subcategoryIds, categoryIds: [...new Set(categoryIds)] };
}

function readDetails({ optionalText, optionalNumber }: MemberRequest) {
  // An unknown id becomes null and isn't refused here. For the condition, confirmComplete then
  // reports it as missing.
  const known = (options: readonly { id: string }[], name: string) =>
    options.find(({ id }) => id === optionalText(name))?.id ?? null;
  // Cuts off fractions and lifts the result to at least 1: 2.9 gives 2, and 0 or -4 give 1.
  const count = (name: string, otherwise: number) =>
    Math.max(1, Math.trunc(optionalNumber(name) ?? otherwise));
  const [minimumDays, maximumDays] = [count('minRental', 1), count('maxRental', 90)];
  // Compares the values after their defaults are filled in: a shortest period of 120 days without
  // a longest one is refused, since 120 is more than 90. Equal values pass.
  if (minimumDays > maximumDays) {
    refuse('The shortest rental period is longer than the longest one.', 'أقصر مدة إيجار أطول من أطول مدة.');
  }
  return {
    conditionId: known(itemConditions, 'itemConditionId'),
    packageDimensionId: known(packageDimensions, 'packageDimensions'),
    // 0 in a draft until its lender is asked.
    quantity: Math.max(0, Math.trunc(optionalNumber('Quantity') ?? 0)),
    minimumDays,
    maximumDays,
  };
}

/**
 * Null stays null, so that callers can tell a price that wasn't given from a price of 0.
 */
function readAmount({ optionalNumber }: MemberRequest, name: string): number | null {
  const sent = optionalNumber(name);
  return sent !== null && sent < 0
    ? refuse('Prices can’t be less than 0.', 'لا يمكن أن يكون السعر أقل من صفر.')
    : sent;
}

function readPrices(request: MemberRequest) {
  const { optionalFlag } = request;
  const amount = (name: string) => readAmount(request, name);
  // An amount whose flag is off isn't read at all. With the hourly flag on but no amount, the
  // price is 0, which confirmComplete reports.
  return {
    pricePerDay: amount('rentalPerDay'),
    pricePerWeek: amount('rentalPerWeek'),
    pricePerMonth: amount('rentalPerMonth'),
    pricePerHour: optionalFlag('rentalPerHourFlag') ? (amount('rentalPerHour') ?? 0) : null,
    retailPrice: amount('retailPrice'),
    asksDeposit: optionalFlag('SecurityDepositFlag') ?? false,
    securityDeposit: optionalFlag('SecurityDepositFlag') ? (amount('SecurityDepositValue') ?? 0) : 0,
  };
}

/** Own hours for all days come as one span, customized ones day by day. */
function readHours({ optionalText, optionalNumber, optionalFlag, objects }: MemberRequest) {
  const scheduleType = optionalText('scheduleType') ?? '';
  // Object.hasOwn keeps out inherited keys such as "constructor", which a plain lookup in
  // daysOfSchedule would find. An empty type is a draft's.
  const isKnown = ['', 'Customized'].includes(scheduleType) || Object.hasOwn(daysOfSchedule, scheduleType);
  if (!isKnown) refuseValue('scheduleType');
  const leastHours = optionalNumber('minRentalPeriod');
  const hasDefaultHours = optionalFlag('defaultWorkingHourFlag') ?? false;
  const ownHours = readSpan(optionalText('from'), optionalText('to'));
  const hours = hasDefaultHours ? defaultHours : ownHours;
  // The day has to be the very number, so "1" is refused, and `??` lets day 0 through where `||`
  // would refuse it. Spans that can't be read are dropped.
  const customized = objects('days').map(({ DayNumber, Hours }): DayHours => ({
    dayNumber: daysOfSchedule['Daily']?.find((day) => day === DayNumber) ?? refuseValue('DayNumber'),
    hours: (Array.isArray(Hours) ? Hours.filter(isObject) : []).flatMap(
      ({ From, To }) => readSpan(String(From), String(To)) ?? [],
    ),
  }));
  // Without a readable span no day is listed, and the empty weekHours is what confirmComplete
  // looks for.
  const everyDay = hours ? (daysOfSchedule[scheduleType] ?? []) : [];
  return {
    scheduleType,
    hasDefaultHours,
    minimumHours: leastHours === null ? null : wholeNumber(leastHours, 'minRentalPeriod'),
    weekHours:
      scheduleType === 'Customized'
        ? customized.filter(({ hours: offered }) => offered.length > 0)
        : everyDay.map((dayNumber) => ({ dayNumber, hours: hours ? [hours] : [] })),
  };
}

/** "9:0" and "17:59:00" alike, kept as they came. */
function readSpan(from: string | null, to: string | null): HourSpan | null {
  // Padding makes the comparison of texts one of times: "9:0" would sort after "17:59", but
  // "09:00" sorts before it. Seconds don't count.
  const [start, end] = [from, to].map((time) => {
    const [, hour, minute] = /^(\d{1,2}):(\d{1,2})/.exec(time ?? '') ?? [];
    return hour && minute ? `${hour.padStart(2, '0')}:${minute.padStart(2, '0')}` : null;
  });
  if (!from || !to || !start || !end) return null;
  // Equal times are refused too, as a span has to last at least a minute.
  return start < end
    ? { from, to }
    : refuse('These hours end before they begin.', 'تنتهي هذه الساعات قبل أن تبدأ.');
}

/** The app writes the keys of an address in two ways. */
function readPlace(address: unknown) {
  const given = isObject(address) ? address : {};
  // Keys are compared in lower case, so the names asked for below have to be written in lower
  // case. If a key comes in both spellings, the later one counts.
  const written = new Map(Object.entries(given).map(([key, value]) => [key.toLowerCase(), value]));
  const text = (name: string) => textOf(written.get(name));
  const [latitude, longitude] = [text('latitude'), text('longitude')];
  if (latitude || longitude) confirmServed(latitude, longitude);
  // The id goes before the name. A region is sought only among the districts of the city found; if
  // it isn't there, the text as sent stands for both languages.
  const city = cityOf(text('cityid')) ?? findCity(text('cityname'));
  const area = city?.districts.find(({ name, arabicName }) => [name, arabicName].includes(text('region')));
  return {
    cityId: city?.id ?? '',
    cityName: text('cityname'),
    region: area?.name ?? text('region'),
    arabicRegion: area?.arabicName ?? text('region'),
    street: text('street'),
    building: text('building'),
    zipCode: text('zipcode'),
    latitude,
    longitude,
  };
}

function readDelivery(request: MemberRequest) {
  const { texts, optionalFlag } = request;
  // Pickup counts as offered unless it is turned off, so only then does confirmComplete ask for a
  // delivery method. Unknown methods are dropped.
  return {
    borrowerPickup: optionalFlag('BorrowerPickupFlag') ?? true,
    freeDelivery: optionalFlag('FreeDeliveryFlag') ?? false,
    deliveryMethodIds: texts('DeliveryMethodIds').filter((id) =>
      deliveryMethods.some((each) => each.id === id),
    ),
    deliveryFeeUnder25: readAmount(request, 'DeliveryFeesLessThen25') ?? 0,
    deliveryFeeFrom25: readAmount(request, 'DeliveryFeesMoreThen25') ?? 0,
  };
}

function readPhotos({ objects, pictures }: MemberRequest): string[] {
  const sent = objects('UploadedImages');
  // Checked before any picture is kept, so that a refused list leaves none behind.
  if (sent.length > mostPhotos) {
    refuse(`You can add up to ${mostPhotos} photos.`, `يمكنك إضافة ${mostPhotos} صور كحد أقصى.`);
  }
  // 0 for the cover and 1 for the others, which sorts the cover to the front. Sorting is stable:
  // of a, b and c with b as the cover, it makes b, a, c.
  const isCover = (photo: JsonObject) => (photo['isCoverImage'] === true ? 0 : 1);
  return sent
    .toSorted((one, other) => isCover(one) - isCover(other))
    .map(({ base64 }) => pictures.keep(String(base64)));
}
