/**
 * The larger bodies of requests; the small ones stand in the table of endpoints. What is marked with "?" may be left
 * out, everything else is always sent, if need be as null.
 */

import type { Category } from './catalogue.ts';
import type { DeliveryMethodOption } from './configuration.ts';
import type { DateRange } from './product.ts';
import type { JsonObject } from './record.ts';

/** Standard Base64 of the file's bytes. */
export interface UploadedPhoto {
  filename: string;
  base64: string;
}

export interface LoginBody {
  email: string;
  /** Base64 with the URL-safe alphabet, except for an Apple account. */
  password: string;
  deviceModel: string;
  appVersion: string;
  socialType: string;
  os_name: string;
  os_version: string;
  type: string;
  device_id: string;
  manufacturer: string;
  model: string;
  name: string;
}

export interface RegisterBody {
  membertype: string;
  email: string;
  firstname: string;
  lastname: string;
  password: string;
  confirmpassword: string;
  countryId: string | null;
  cityId: string | null;
  language: string | null;
  corporatename: string;
  socialtype: string;
  recievenewsletter: boolean;
  vATNumber: string;
  languageid: string;
  mobile: string;
  mobileCode: string;
  mobileCodeIso: string;
  socialImageUrl: string;
  deviceModel: string;
  appVersion: string;
  os_name: string;
  os_version: string;
  type: string;
  id: string | null;
  manufacturer: string;
  model: string;
  name: string;
}

export interface NewPasswordBody {
  email: string;
  newPassword: string;
  confirmPassword: string;
}

/** Only what the member changed is sent. */
export interface PersonalInfoBody {
  /** Null takes the picture away. */
  uploadedImage?: UploadedPhoto | null;
  firstName?: string;
  lastName?: string;
  biography?: string;
  notificationsEmail?: string;
  promotionalEmails?: boolean;
  pushNotifications?: boolean;
  orderEmails?: boolean;
  mobile?: string | null;
  mobileCode?: string | null;
  mobileCodeIso?: string | null;
  maritalStatus?: string | null;
  gender?: string | null;
  birthDate?: string | null;
  nationality?: string | null;
  nationalityCode?: string | null;
  countryId?: string | null;
  cityId?: string | null;
  /** The city, as the questions about the member's taste send it. */
  cityID?: string | null;
  isSingle?: boolean;
  isMarried?: boolean;
  isParent?: boolean;
  isMale?: boolean;
  isFemale?: boolean;
}

export interface PreferredCategoriesBody {
  categoriesList: Category[];
}

export interface PayoutBody {
  type: string | null;
  fullName: string;
  mobile: string;
  bankName: string;
  swiftNumber: string;
  iban: string;
  username: string;
  currency: string;
  customerId: string;
  orderId: string;
  isoCode: string | null;
}

type SortOrder = 'asc' | 'desc';

/** What narrows down a search, as browsing and the search results share it. */
export interface ProductFilters {
  alphabeticalSort?: SortOrder;
  priceSort?: SortOrder;
  ratingSort?: SortOrder;
  hasSecurityDeposit?: boolean;
  freeDelivery?: boolean;
  minOrderQuantity?: number;
  itemConditionIds?: string[];
  dailyRentalPriceFrom?: number;
  dailyRentalPriceTo?: number;
  rentalDateRangeFrom?: string;
  rentalDateRangeTo?: string;
  userLatitude?: string;
  userLongitude?: string;
  distanceFrom?: number;
  distanceTo?: number;
}

export type SortName = Extract<keyof ProductFilters, `${string}Sort`>;

export interface ProductsFilter extends ProductFilters {
  lenderId?: string;
  offerId?: string;
  categoriesIds?: string[];
  keyword?: string;
  pageNumber: number;
}

export interface SearchQuery extends ProductFilters {
  keyword: string;
  includeMembers: boolean;
  includeProducts: boolean;
  pageNumber: number;
}

/** The lender's own items: all of them, those with a word in them, or those that fit the filter sheet. */
export interface MyProductsFilter {
  keyword?: string;
  key?: null;
  priceSort?: SortOrder | null;
  itemsStatuses?: string[];
  deliveryMethodIds?: string[];
  hasSecurityDeposit?: boolean | null;
  borrowerWillPickupFlag?: boolean;
  freeDelivery?: boolean;
}

export interface ProductsInsightsBody {
  pageNumber: number;
  keyword?: string;
  timesRentedSort?: SortOrder | null;
  totalRevenueSort?: SortOrder | null;
  daysRentedSort?: SortOrder | null;
  alphabeticalSort?: SortOrder | null;
  numberOfViewsSort?: SortOrder | null;
}

export interface FreezeRequest {
  productId: string | null;
  dateRanges: DateRange[];
  freezeForever: boolean;
  unfreezeAll: boolean;
}

export interface UnfreezeRequest {
  productId: string | null;
  dateRange: DateRange | null;
  unfreezeAll: boolean;
}

/** The listing as the wizard's form holds it: prices and counts are texts. Capitals stand where they are expected. */
export interface SaveProductRequest {
  id: string;
  stepNumber: string;
  categoryIds: string[];
  name: string;
  description: string;
  secondName: string;
  secondDescription: string;
  /** One that the lender has typed has no id yet. */
  tags: { id: string | null; name: string }[];
  itemConditionId: string;
  Quantity: string;
  packageDimensions: string;
  minRental: string;
  maxRental: string;
  rentalPerDay: string;
  rentalPerWeek: string;
  rentalPerMonth: string;
  rentalPerHourFlag: boolean;
  rentalPerHour: string;
  UploadedImages: (UploadedPhoto & { isCoverImage: boolean })[];
  scheduleType: string;
  defaultWorkingHourFlag: boolean;
  retailPrice: string;
  SecurityDepositFlag: boolean;
  SecurityDepositValue: string;
  from: string;
  to: string;
  minRentalPeriod: string;
  days: { DayNumber: number; Hours: { From: string; To: string }[] }[];
  address: JsonObject;
  BorrowerPickupFlag: boolean;
  DeliveryMethodIds: string[];
  FreeDeliveryFlag: boolean;
  DeliveryFeesLessThen25: string;
  DeliveryFeesMoreThen25: string;
  Published: boolean;
  AddAddressToMemberAddressesFlag: boolean;
  DoneStepsList: string[];
  deliveryMethods: DeliveryMethodOption[];
}

export interface ContactUsBody {
  memberId?: string | null;
  email: string;
  mobile: string;
  fullName: string;
  subject: string;
  text: string;
  inquiryType: string | null;
  productId: string | null;
}

/** A wallet's payment token, in the place of a typed card. */
export interface WalletTokenRequest {
  type: 'googlepay' | 'applepay';
  token_data: JsonObject;
  name: string;
  email: string | null;
}
