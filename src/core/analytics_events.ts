/*
 * Gives the events of the app their names and the property names that go with them, so that
 * callers pass plain values. Each function hands its event to trackEvent and returns at once,
 * without a promise to wait for. The listing wizard's events share one function, which also puts
 * their properties in a fixed order.
 */
import { trackEvent } from './analytics.ts';

/** A visitor looks around without signing in. */
export function trackApplicationExplored(): void {
  // The empty object is sent as such; leaving it out would send a message without a properties
  // key.
  void trackEvent('Application Explored', {});
}

export function trackRegistrationCompleted(memberId: string, signUpMethod: string): void {
  // The member's id goes only into the properties here. The userId of the message still comes from
  // the member who is signed in.
  void trackEvent('Registration Completed', { signup_method: signUpMethod, user_id: memberId });
}

export function trackLenderIdProofAdded(): void {
  void trackEvent('ID Proof Lender Added');
}

export function trackBorrowerIdProofAdded(): void {
  void trackEvent('ID Proof Borrower Added');
}

type Text = string | null;

export interface FavoriteProperties {
  category_name: Text;
  category_id: Text;
  product_name: Text;
  product_id: Text;
}

export function trackFavoriteAdded(properties: FavoriteProperties): void {
  // The copy satisfies the type checker: an interface has no index signature and can't be passed
  // as EventProperties directly, while a spread object can.
  void trackEvent('Favorites Added', { ...properties });
}

export type ListingEvent =
  | 'Category Selected'
  | 'Product Description Added'
  | 'Product Tags Added'
  | 'Product Details Added'
  | 'Product Photos Added'
  | 'Delivery Methods Added'
  | 'Product Location Added'
  | 'Product Price Added'
  | 'Hourly Availability Added'
  | 'Publish Button Clicked';

/** In the order in which the service wants them. */
const listingKeys = [
  'category_name',
  'category_id',
  'subcategory_name',
  'subcategory_id',
  'product_name',
  'tags_number',
  'Product_condition',
  'quantity',
  'package_dimensions',
  'rent_per_day',
  'rent_per_week',
  'rent_per_month',
  'rent_per_hour',
  'rent_per_hour_value',
  'security_deposit',
  'security_deposit_value',
  'type',
  'minimum_rental_period',
  'availability_schedule',
  'number_of_photos',
  'order_address_country',
  'order_address_city',
  'order_address_pin',
  'order_address_region',
  'method_type',
  'lender_delivery',
  'id_proof_added',
  'publish_button_clicked',
] as const;

/** A step of the listing wizard sets what it asked for; the rest isn't sent. */
export type ListingProperties = { [Key in (typeof listingKeys)[number]]?: unknown };

/**
 * Gathers what the step has set, then rebuilds it in the order of listingKeys. A key that isn't in
 * that list is dropped.
 */
export function trackListingEvent(event: ListingEvent, properties: ListingProperties): void {
  // The mark is spread last, so it wins over one that the step has set. For other events the
  // condition is false, and spreading false adds nothing.
  const told: ListingProperties = {
    ...properties,
    ...(event === 'Publish Button Clicked' && { publish_button_clicked: 'Yes' }),
  };
  // Null is kept and sent, only undefined is dropped. From quantity 2 and category_id "camping"
  // comes category_id first, then quantity.
  const inOrder = listingKeys.filter((key) => told[key] !== undefined).map((key) => [key, told[key]]);
  void trackEvent(event, Object.fromEntries(inOrder));
}

interface ViewedCategory {
  id: Text;
  analyticsName: Text;
}

export function trackCategoryViewed(category: ViewedCategory): void {
  void trackEvent('Category Viewed', { category_name: category.analyticsName, category_id: category.id });
}

export function trackSubcategoryViewed(category: ViewedCategory, subcategory: ViewedCategory): void {
  void trackEvent('Subcategory Viewed', {
    category_name: category.analyticsName,
    category_id: category.id,
    subcategory_name: subcategory.analyticsName,
    subcategory_id: subcategory.id,
  });
}

/** Tells a search that was typed from one that was proposed. */
export function trackApplicationSearched(keyword: string, wasSuggested: boolean): void {
  void trackEvent('Application Searched', {
    search_query: keyword,
    search_suggestion_clicked: wasSuggested ? 'Yes' : 'No',
  });
}
