/*
 * Tables for a single item: Product holds its terms and prices, and ProductDetails wraps it with
 * address, weekly hours, images and similar items. Some facts stand at both levels under the same
 * key, such as deliveryMethods and subCategoriesList, and are read separately, so the two can
 * differ. Dates and times stay texts as they came; nothing here parses them or checks their order.
 */
import { Category, CategoryRef, Tag } from './catalogue.ts';
import { DateHours, ProductListItem } from './lists.ts';
import { Address } from './member.ts';
import { bool, int, ints, list, listOrNull, num, nums, type Of, or, record, text, texts } from './record.ts';

/** Where an item is. Coordinates travel as texts. */
export const ProductAddress = record({
  ...texts('id', 'productId', 'addressName', 'zipCode', 'building', 'street', 'countryId', 'cityId', 'state'),
  ...texts('floor', 'nearBy', 'latitude', 'longitude', 'countryName', 'cityName', 'region'),
  isDefault: or(bool, false),
});
/**
 * Differs from Address in how gaps are treated: a missing isDefault is false here and null there,
 * while a missing region is null here and an empty text there. A missing id is written as null
 * instead of being left out.
 */
export type ProductAddress = Of<typeof ProductAddress>;

/** Times of day. An end may be the last minute of its hour: "17:59:00". */
export const HourSpan = record(texts('from', 'to'));

/** The hours of one day of the week. Sunday is day 0. */
export const WeekdaySchedule = record({ dayNumber: int, hours: listOrNull(HourSpan) });
/**
 * Compare dayNumber with null and don't test whether it is truthy, or Sunday's 0 is lost. Missing
 * hours stay null and an empty list stays empty.
 */
export type WeekdaySchedule = Of<typeof WeekdaySchedule>;

export const DateRange = record(texts('fromDate', 'toDate'));
export type DateRange = Of<typeof DateRange>;

/**
 * A missing rating or count becomes 0, so an item without a rating can't be told from one rated 0.
 * A missing price stays null, which keeps it apart from a price of 0. Prices are rounded to five
 * decimals: 12.3456789 is read as 12.34568. A missing deliveryMethods gives a new empty list, but
 * null entries in a list that came are kept.
 */
export const Product = record({
  memberId: text,
  stepNumber: int,
  ...texts('name', 'secondName', 'description', 'secondDescription', 'itemConditionId'),
  quantity: int,
  packageDimensions: text,
  ...ints('minRental', 'maxRental'),
  ...nums('rentalPerDay', 'rentalPerWeek', 'rentalPerMonth'),
  rentalPerHourFlag: bool,
  ...nums('rentalPerHour', 'retailPrice'),
  securityDepositFlag: bool,
  securityDepositValue: num,
  scheduleType: text,
  minRentalPeriod: int,
  defaultWorkingHourFlag: bool,
  ...texts('availableFromDate', 'availableToDate'),
  borrowerPickupFlag: bool,
  deliveryMethodId: text,
  ...nums('deliveryFeesLessThen25', 'deliveryFeesMoreThen25'),
  published: bool,
  ...texts('creationDate', 'id'),
  ...nums('markedUpPerHour', 'markedUpPerDay', 'markedUpPerWeek', 'markedUpPerMonth'),
  deliveryMethods: or(listOrNull(text), []),
  freeDeliveryFlag: or(bool, false),
  featured: or(bool, false),
  rating: or(num, 0),
  reviewsCount: or(num, 0),
  viewsCount: or(num, 0),
  rentalsCount: or(num, 0),
  sku: text,
  isEditable: bool,
  categories: listOrNull(CategoryRef),
  subCategories: listOrNull(CategoryRef),
  categoriesList: listOrNull(text),
  subCategoriesList: listOrNull(text),
  freezedDates: listOrNull(text),
  freezedDatesRanges: listOrNull(DateRange),
  nonAvailableDates: list(text),
  nonAvailableDateHours: list(DateHours),
  doneStepsList: list(int),
  isFreezedForever: bool,
  shareLink: text,
  deliveryAddress: Address,
  ...nums('originalRentalPerHour', 'originalRentalPerDay', 'originalRentalPerWeek', 'originalRentalPerMonth'),
  showAvailabilityFlag: bool,
});
export type Product = Of<typeof Product>;

/** An item with all that its page shows around it. "Days" is the one key with a capital. */
export const ProductDetails = record({
  isFavorite: bool,
  details: Product,
  subCategoriesIds: listOrNull(text),
  categories: listOrNull(Category),
  subCategoriesList: list(text),
  categoriesList: list(text),
  tags: listOrNull(Tag),
  images: listOrNull(text),
  address: ProductAddress,
  Days: listOrNull(WeekdaySchedule),
  message: text,
  status: int,
  errors: list(text),
  deliveryMethods: or(listOrNull(text), []),
  similarItems: listOrNull(ProductListItem),
});
export type ProductDetails = Of<typeof ProductDetails>;

/**
 * Both this envelope and its data have message, status and errors, and reading doesn't compare or
 * merge them.
 */
export const ProductDetailsResponse = record({
  data: ProductDetails,
  message: text,
  status: int,
  errors: list(text),
});
