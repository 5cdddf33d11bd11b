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

/** App-wide values that no view watches: whoever draws them is drawn again for another reason. */
export const appValues = {
  savedLanguageCode: 'en',
  get chosenLanguageName(): string {
    return currentLanguageName();
  },
  rememberMeFlag: false,
  savedEmail: null as string | null,

  currentCountryName: null as string | null,
  currentCountryArabicName: 'المملكة العربية السعودية',
  currentCountryId: null as string | null,
  currentCityName: null as string | null,
  currentCityArabicName: null as string | null,
  currentCityId: null as string | null,

  currencyCode: 'SAR',
  baseCurrencyCode: 'SAR',
  /** What prices are raised by: the rate agreed with the member, else the configured one. */
  get markupRateSetting(): string | null {
    return currentMember.value?.customLenderMarkup || appValues.configuredMarkupRate;
  },
  /** Texts as configured; null when the configuration has no settings at all. */
  configuredMarkupRate: null as string | null,
  zumbalDeliveryMarkupRateSetting: null as string | null,

  configuredCountries: [] as CountryEntry[],
  configuredBanners: [] as IntroBanner[],
  configuredProductConditions: [] as ItemConditionOption[],
  configuredPackageDimensions: [] as PackageDimensionOption[],
  configuredDeliveryMethods: [] as DeliveryMethodOption[],
  configuredOrderStatuses: [] as OrderStatusItem[],
  configuredProductStatuses: [] as OrderStatusItem[],
  configuredRejectionReasons: [] as ReasonItem[],
  configuredReportReasons: [] as ReasonItem[],
  configuredDisputeReasons: [] as ReasonItem[],
  configuredPaymentTypes: [] as PaymentOption[],
  configuredPaymentMethods: [] as PaymentOption[],
  configuredPayoutDetailTypes: [] as PayoutMethodOption[],
  configuredContentPages: [] as ContentItem[],
  configuredFaqs: [] as FaqGroup[],
  configuredInquiryTypes: [] as InquiryType[],
  configuredTips: [] as TipGroup[],
};
