/*
 * Tells the analytics service which answers a lender has given in a step, or all of them when they
 * publish. Small functions each turn the form into a few properties, and the table `told` says
 * which of them belong to which event. `trackListing` looks up the event, runs its functions on
 * the form and merges the results into one object. Where two functions give the same property, the
 * later one wins, so their order in the table counts.
 */
import { type ListingEvent, type ListingProperties, trackListingEvent } from '#core/analytics_events.ts';
import { appValues } from '#core/app_values.ts';
import { deliveryWords, kindOfOption } from '#items/delivery_kinds.ts';
import { findItemCondition, findPackageDimension } from '#items/item_lookups.ts';

import type { AddItemForm, StepNumber } from './add_item_form.ts';
import { isKnownMember } from './add_item_steps.ts';
import { chosenSubcategories } from './steps/category/category_choice.ts';
import { offersDelivery } from './steps/delivery/delivery_methods.ts';
import { minimumHours } from './steps/hours/hourly_availability.ts';

/**
 * Reads the form and changes nothing. Each one can be used in several events.
 */
type Describe = (form: AddItemForm) => ListingProperties;

const categories: Describe = ({ selectedCategories }) => ({
  category_name: selectedCategories.map(({ analyticsName }) => analyticsName),
  category_id: selectedCategories.map(({ id }) => id),
});

/**
 * The names come from the subcategories that `chosenSubcategories` finds, the ids straight from
 * the form, so the two lists are as long as each other only if each id is found.
 */
const subcategories: Describe = (form) => ({
  subcategory_name: chosenSubcategories(form).map(({ analyticsName }) => analyticsName),
  subcategory_id: form.categoryIds,
});

const productName: Describe = ({ name }) => ({ product_name: name });

const tags: Describe = (form) => ({ tags_number: form.tags.length });

/**
 * An empty quantity counts as one item. A condition or a package size that isn't chosen is sent as
 * an empty text.
 */
const details: Describe = (form) => ({
  Product_condition: findItemCondition(form)?.value ?? '',
  quantity: Number(form.quantity || 1),
  package_dimensions: findPackageDimension(form)?.value ?? '',
});

/**
 * The amounts are sent whether or not their switch is on, so `rent_per_hour` can be "No" beside a
 * value that was typed earlier.
 */
const prices: Describe = (form) => ({
  rent_per_day: amount(form.rentalPerDay),
  rent_per_week: amount(form.rentalPerWeek),
  rent_per_month: amount(form.rentalPerMonth),
  rent_per_hour: yesOrNo(form.rentalPerHourFlag),
  rent_per_hour_value: amount(form.rentalPerHour),
  security_deposit: yesOrNo(form.securityDepositFlag),
  security_deposit_value: amount(form.securityDepositValue),
});

/**
 * Two hours are sent as the text "2.0". A schedule other than "Customized", such as "Daily" or
 * "Weekends", counts as "Default".
 */
const hours: Describe = ({ availability }) => ({
  type: availability.scheduleType,
  // With its fraction, as the service has always had it.
  minimum_rental_period: minimumHours(availability).toFixed(1),
  availability_schedule: availability.scheduleType === 'Customized' ? 'Custom' : 'Default',
});

const photos: Describe = (form) => ({ number_of_photos: form.photos.length });

const location: Describe = ({ address, latitude, longitude }) => ({
  order_address_country: address['countryName'],
  order_address_city: address['cityName'],
  order_address_region: address['region'] ?? '',
  order_address_pin: `Longitude: ${longitude} - Latitude: ${latitude}`,
});

/**
 * Goes through the configured methods, so an id in the form that is no longer configured is left
 * out, and the order is that of the configuration. Pickup isn't one of the chosen ids but a flag
 * of its own, and comes last. Without a choice between free and charged, the lender's delivery is
 * an empty text.
 */
const delivery: Describe = (form) => ({
  method_type: [
    ...appValues.configuredDeliveryMethods
      .filter(({ id }) => id !== null && form.deliveryMethodIds.includes(id))
      .map((method) => deliveryWords[kindOfOption(method)]),
    ...(form.borrowerPickupFlag ? [deliveryWords.pickup] : []),
  ],
  lender_delivery: offersDelivery(form, 'lender')
    ? { free: 'Free Delivery', charged: 'Charged Delivery', none: '' }[form.lenderDelivery ?? 'none']
    : '',
});

/**
 * The order matters. `hours` has already set `minimum_rental_period` and `availability_schedule`,
 * and the function after the list replaces both: the period is now `minRental` as a number, 1 if
 * it is empty, and the schedule is the type itself, "Daily" instead of "Default". The last
 * function looks at the member and ignores the form.
 */
const everything: readonly Describe[] = [
  ...[categories, subcategories, productName, tags, details, prices, hours, photos, location, delivery],
  ({ minRental, availability }) => ({
    minimum_rental_period: Number(minRental || 1),
    availability_schedule: availability.scheduleType,
  }),
  () => ({ id_proof_added: isKnownMember() }),
];

/** By the step's number. The last step is about the lender, not about the item. */
const told: { readonly [Answered in StepNumber | 'everything']?: readonly [ListingEvent, ...Describe[]] } = {
  1: ['Category Selected', categories, subcategories],
  2: ['Product Description Added', categories, productName],
  3: ['Product Tags Added', tags],
  4: ['Product Details Added', categories, details],
  5: ['Product Price Added', categories, productName, prices],
  6: ['Hourly Availability Added', hours],
  7: ['Product Photos Added', photos],
  8: ['Product Location Added', categories, productName, location],
  9: ['Delivery Methods Added', delivery],
  everything: ['Publish Button Clicked', ...everything],
};

/** Tells the analytics service what the lender has just answered, or with which answers they publish the item. */
export function trackListing(answered: keyof typeof told, form: AddItemForm): void {
  // Step 10 has no entry in the table. It gives an empty array, so `event` is undefined and
  // nothing is sent.
  const [event, ...describes] = told[answered] ?? [];
  if (!event) return;
  const properties = describes.map((describe) => describe(form));
  // Merges from left to right into a new object, so a later function replaces what an earlier one
  // said under the same name.
  trackListingEvent(event, Object.assign({}, ...properties) as ListingProperties);
}

/**
 * "45" becomes "45 SAR" where the currency is SAR. An empty price becomes "0 SAR", because
 * `Number('')` is 0.
 */
function amount(price: string): string {
  return `${Number(price)} ${appValues.currencyCode}`;
}

function yesOrNo(answer: boolean): 'Yes' | 'No' {
  return answer ? 'Yes' : 'No';
}
