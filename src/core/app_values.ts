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

import { currentMember } from './current_member.ts';
import { currentLanguageName } from './language.ts';

interface AppValues {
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

/** App-wide values that no view watches: whoever draws them is drawn again for another reason. */
export const appValues: AppValues = {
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
