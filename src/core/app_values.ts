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

import { currentMember } from './current_member.ts';
import { currentLanguageName } from './language.ts';
import { onMemberReset } from './member_reset.ts';

interface MemberValues {
  /** The code that a link from a mail must carry. An empty code never matches a link. */
  lastVerificationCode: string;
  /** The category list with the lender's marks, for the form that edits an item. */
  editableCategoryList: Category[];
}

interface DeviceValues {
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
    lastVerificationCode: '',
    editableCategoryList: [],
  };
}

/** App-wide values that no view watches: whoever draws them is drawn again for another reason. */
export const appValues: MemberValues & DeviceValues = {
  ...emptyMemberValues(),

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
