import type { Category } from '#backend/models/catalogue.ts';
import type {
  ContentItem,
  CountryEntry,
  DeliveryMethodOption,
  FaqGroup,
  InquiryType,
  IntroBanner,
  ItemConditionOption,
  OrderStatusItem,
  PackageDimensionOption,
  PaymentOption,
  PayoutMethodOption,
  ReasonItem,
  TipGroup,
} from '#backend/models/configuration.ts';
import type { FilterGraph, HomeFeed } from '#backend/models/lists.ts';
import type { MemberInfo } from '#backend/models/member.ts';

import { currentLanguageName } from './language.ts';
import { onMemberReset } from './member_reset.ts';
import { memberValue, ObservableValue } from './observable.ts';

/** The signed-in member as last loaded. */
export const currentMember = memberValue<MemberInfo>();
export const signedInFlag = memberValue<boolean>();
export const hasDraftItemsFlag = memberValue<boolean>();
export const hasUnreadNotificationsFlag = memberValue<boolean>();
/** Whether push notifications are wanted on this device. */
export const pushEnabledFlag = memberValue<boolean>();
export const homeFeed = memberValue<HomeFeed>();
export const favouriteProductIds = memberValue<string[]>();
/** The picture of the member's proof of identity: its address, or the photo just taken. Never a file on the device. */
export const idProofImage = memberValue<string | Blob>();
/** True when the open order is seen from the renter's side, false from the lender's. */
export const orderRoleIsRenterFlag = memberValue<boolean>();
/** True asks the rentals tab to return to its renting side; the tab answers with false. */
export const rentalsTabResetSignal = memberValue<boolean>();

/** The hints stay answered on this device, whoever signs in next. */
export const homeCoachMarksFlag = new ObservableValue<boolean>();
export const availabilityCoachMarksFlag = new ObservableValue<boolean>();
export const tipsCoachMarksFlag = new ObservableValue<boolean>();
/** The slide of the home walkthrough, 0 to 3. */
export const coachMarkStep = new ObservableValue<number>();

/** The price chart of the latest search, for the search's filter page. */
export const searchFilterGraph = new ObservableValue<FilterGraph>();
/** The result tab of the search: 0 items, 1 people. */
export const searchResultsTab = new ObservableValue<number>(0);
/** The categories that the categories tab shows: all of them, or those that its search found. */
export const categoriesShownList = new ObservableValue<Category[]>();

interface MemberValues {
  /** The sign-in token; empty means that nobody is signed in. */
  cachedToken: string;
  /** The token that goes with each request; empty until the start has restored the sign-in. */
  tokenHeaderValue: string;
  currentMemberId: string;
  /** The code that a link from a mail must carry. An empty code never matches a link. */
  lastVerificationCode: string;
  /** The category list with the lender's marks, for the form that edits an item. */
  editableCategoryList: Category[];
}

interface DeviceValues {
  /** The language that the back end answers in. */
  langHeaderValue: string;
  savedLanguageCode: string;
  readonly chosenLanguageName: string;
  rememberMeFlag: boolean;
  savedEmail: string | null;

  currentCountryName: string | null;
  currentCountryArabicName: string;
  currentCountryId: string | null;
  currentCityName: string | null;
  currentCityArabicName: string | null;
  currentCityId: string | null;

  currencyCode: string;
  baseCurrencyCode: string;
  /** What prices are raised by: the rate agreed with the member, else the configured one. */
  readonly markupRateSetting: string | null;
  /** Texts as configured; null when the configuration has no settings at all. */
  configuredMarkupRate: string | null;
  zumbalDeliveryMarkupRateSetting: string | null;

  configuredCountries: CountryEntry[];
  configuredBanners: IntroBanner[];
  configuredProductConditions: ItemConditionOption[];
  configuredPackageDimensions: PackageDimensionOption[];
  configuredDeliveryMethods: DeliveryMethodOption[];
  configuredOrderStatuses: OrderStatusItem[];
  configuredProductStatuses: OrderStatusItem[];
  configuredRejectionReasons: ReasonItem[];
  configuredReportReasons: ReasonItem[];
  configuredDisputeReasons: ReasonItem[];
  configuredPaymentTypes: PaymentOption[];
  configuredPaymentMethods: PaymentOption[];
  configuredPayoutDetailTypes: PayoutMethodOption[];
  configuredContentPages: ContentItem[];
  configuredFaqs: FaqGroup[];
  configuredInquiryTypes: InquiryType[];
  configuredTips: TipGroup[];
}

function emptyMemberValues(): MemberValues {
  return {
    cachedToken: '',
    tokenHeaderValue: '',
    currentMemberId: '',
    lastVerificationCode: '',
    editableCategoryList: [],
  };
}

/** App-wide values that no view watches: whoever draws them is drawn again for another reason. */
export const appValues: MemberValues & DeviceValues = {
  ...emptyMemberValues(),

  langHeaderValue: 'en',
  savedLanguageCode: 'en',
  get chosenLanguageName() {
    return currentLanguageName();
  },
  rememberMeFlag: false,
  savedEmail: null,

  currentCountryName: null,
  currentCountryArabicName: 'المملكة العربية السعودية',
  currentCountryId: null,
  currentCityName: null,
  currentCityArabicName: null,
  currentCityId: null,

  currencyCode: 'SAR',
  baseCurrencyCode: 'SAR',
  get markupRateSetting() {
    return currentMember.value?.customLenderMarkup || appValues.configuredMarkupRate;
  },
  configuredMarkupRate: null,
  zumbalDeliveryMarkupRateSetting: null,

  configuredCountries: [],
  configuredBanners: [],
  configuredProductConditions: [],
  configuredPackageDimensions: [],
  configuredDeliveryMethods: [],
  configuredOrderStatuses: [],
  configuredProductStatuses: [],
  configuredRejectionReasons: [],
  configuredReportReasons: [],
  configuredDisputeReasons: [],
  configuredPaymentTypes: [],
  configuredPaymentMethods: [],
  configuredPayoutDetailTypes: [],
  configuredContentPages: [],
  configuredFaqs: [],
  configuredInquiryTypes: [],
  configuredTips: [],
};

onMemberReset(() => Object.assign(appValues, emptyMemberValues()));

export function isSignedIn(): boolean {
  return appValues.cachedToken !== '';
}
