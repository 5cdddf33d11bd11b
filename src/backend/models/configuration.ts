/*
 * Describes the settings that the app works with, from countries and languages to statuses,
 * reasons, questions and tips, as records that check JSON when it is read and shape it when it is
 * written. Small entries are combined into larger ones, such as regions into cities and cities
 * into countries, until `Configurations` holds them all and `ConfigurationsResponse` wraps it. The
 * records are constants built while the module loads, so an entry has to stand above the record
 * that uses it. The exported types are mostly derived from the records, so a key is changed in one
 * place.
 */
import { FilterGraph } from './lists.ts';
import {
  apiReply,
  bool,
  bools,
  int,
  type Kind,
  list,
  listOrNull,
  misfit,
  num,
  type Of,
  or,
  record,
  text,
  texts,
} from './record.ts';

export const RegionEntry = record(texts('cityId', 'name', 'arabicName', 'cityName', 'id'));

/**
 * The keys are matched as spelt, so "cityname" and "countryid" have to keep their lower case,
 * unlike "cityId" and "cityName" in a region.
 */
export const CityEntry = record({
  ...texts('id', 'cityname', 'arabicCityName'),
  isAvailable: bool,
  countryid: text,
  regions: list(RegionEntry),
});
export type CityEntry = Of<typeof CityEntry>;

export const CurrencyItem = record(texts('currency', 'id'));

/**
 * A null among the cities makes the reading fail, with a place such as `cities[0]`. A null among
 * the currencies is kept, so code that walks through `currenciesList` has to expect one.
 */
export const CountryEntry = record({
  ...texts('id', 'name', 'arabicName', 'code'),
  cities: list(CityEntry),
  currenciesList: listOrNull(CurrencyItem),
});
export type CountryEntry = Of<typeof CountryEntry>;

/**
 * `as const` keeps the two words as literal types, so the type below and the check in `decode`
 * share one list.
 */
const writingDirections = ['rtl', 'ltr'] as const;
export type WritingDirection = (typeof writingDirections)[number];

/**
 * A kind of its own because `text` would let any word through, whereas the layout needs one of
 * two.
 */
const writingDirection: Kind<WritingDirection | null> = {
  decode(value) {
    // A missing direction is no misfit: the null leaves it to `or` in `LanguageOption` to put in
    // "ltr".
    if (value === undefined || value === null) return null;
    // The comparison is exact: "RTL" finds nothing and is refused. Returning the found element
    // instead of `value` gives the narrow type without a cast.
    const direction = writingDirections.find((each) => each === value);
    if (direction) return direction;
    // A text is shown bare, anything else as JSON, so that an object doesn't appear as "[object
    // Object]" in the message.
    const shown = typeof value === 'string' ? value : JSON.stringify(value);
    throw misfit(`\`${shown}\` is not one of the supported values: ${writingDirections.join(', ')}`, value);
  },
  // `JSON.stringify` drops undefined keys; null keeps the key in what is written.
  encode: (value) => value ?? null,
};

/**
 * An entry that omits its direction is read as "ltr", so a language written from right to left has
 * to say "rtl" itself.
 */
export const LanguageOption = record({
  ...texts('id', 'title', 'value'),
  flagCode: or(text, 'SA'),
  textDirection: or(writingDirection, 'ltr'),
});

export const IntroBanner = record(texts('id', 'title', 'subtitle', 'arabicTitle', 'arabicSubTitle', 'image'));
export type IntroBanner = Of<typeof IntroBanner>;

export const SocialTypeOption = record(texts('title', 'value', 'image', 'summary', 'id'));

/**
 * The same object under a second name: a key added to `SocialTypeOption` appears in both.
 */
export const MemberTypeOption = SocialTypeOption;

export const MaritalStatusOption = record(texts('id', 'title', 'value', 'image', 'summary'));

export const ItemConditionOption = record({
  ...texts('id', 'image', 'title', 'value', 'summary'),
  selected: or(bool, false),
});
export type ItemConditionOption = Of<typeof ItemConditionOption>;

export const PackageDimensionOption = ItemConditionOption;
export type PackageDimensionOption = Of<typeof PackageDimensionOption>;

export const PaymentOption = record(texts('title', 'value', 'image', 'summary', 'color', 'id'));
export type PaymentOption = Of<typeof PaymentOption>;

export const PayoutMethodOption = PaymentOption;
export type PayoutMethodOption = Of<typeof PayoutMethodOption>;

export const InquiryType = record(texts('title', 'value', 'id'));
export type InquiryType = Of<typeof InquiryType>;

/**
 * Both are texts whatever the setting is about, so a number or a switch has to be converted by
 * whoever uses it.
 */
export const SettingEntry = record(texts('key', 'value'));

/** A reason for a rejection, a report or a dispute. Its "value" alone tells whether photos or words belong to it. */
export const ReasonItem = record({
  ...texts('id', 'title', 'value'),
  selected: or(bool, false),
  showPhotoButton: or(bool, false),
  showTextArea: or(bool, false),
});
export type ReasonItem = Of<typeof ReasonItem>;

/** A status of an order or of an item: these carry its "id"; the status word is "value", compared in lower case. */
export const OrderStatusItem = record({
  ...texts('title', 'value', 'image', 'summary', 'id', 'color'),
  ...bools('selected', 'showLendingStatus'),
});
/**
 * "selected" has no default here, so it may be null, unlike in `ReasonItem`, where a missing one
 * is read as false.
 */
export type OrderStatusItem = Of<typeof OrderStatusItem>;

/** "type" is the kind of delivery, compared in lower case: "zumbal" or "lender", any other word is neither. */
export const DeliveryMethodOption = record({
  ...texts('type', 'title', 'borrowerTitle', 'deliveryFee', 'value', 'image'),
  amount: num,
  ...texts('borrowerImage', 'summary', 'id'),
  selected: or(bool, false),
  isAvailable: or(bool, false),
  backgroundColor: text,
});
export type DeliveryMethodOption = Of<typeof DeliveryMethodOption>;

export const ContentItem = record(texts('title', 'summary', 'arabicTitle', 'arabicSummary', 'id', 'key'));
export type ContentItem = Of<typeof ContentItem>;

export const Faq = record({
  ...texts('question', 'arabicQuestion', 'answer', 'arabicAnswer'),
  order: int,
  type: int,
  id: text,
});
export type Faq = Of<typeof Faq>;

/**
 * "type" is a text here but a whole number in `Faq`; comparing the two with `===` needs a
 * conversion first.
 */
export const FaqGroup = record({ faQs: list(Faq), type: text });
export type FaqGroup = Of<typeof FaqGroup>;

export const TipText = record(texts('content', 'arabicContent'));

export const TipGroup = record({ stepsNumbers: text, content: list(TipText) });
export type TipGroup = Of<typeof TipGroup>;

/**
 * A list that is missing stays null and doesn't become empty, so each use has to allow for it. The
 * two status lists and `settings` may also hold null entries: `settings: [null]` is read as it is.
 */
export const Configurations = record({
  countries: list(CountryEntry),
  languages: list(LanguageOption),
  bannerlist: list(IntroBanner),
  socialType: list(SocialTypeOption),
  maritalStatus: list(MaritalStatusOption),
  memberType: list(MemberTypeOption),
  productConditions: list(ItemConditionOption),
  packageDimension: list(PackageDimensionOption),
  deliveryMethods: list(DeliveryMethodOption),
  orderStatuses: listOrNull(OrderStatusItem),
  productStatus: listOrNull(OrderStatusItem),
  settings: listOrNull(SettingEntry),
  orderRejectionReason: list(ReasonItem),
  reportUserReason: list(ReasonItem),
  disputeReason: list(ReasonItem),
  paymentTypes: list(PaymentOption),
  paymentMethods: list(PaymentOption),
  lenderPayoutDetails: list(PayoutMethodOption),
  content: list(ContentItem),
  faQs: list(FaqGroup),
  inquiryTypes: list(InquiryType),
  tips: list(TipGroup),
  productsFilterGraph: FilterGraph,
});
export type Configurations = Of<typeof Configurations>;

export const ConfigurationsResponse = record({ data: Configurations, message: or(text, ''), status: int });

export const AppUpdateInfo = record({
  ...bools('softUpdate', 'forceUpdate'),
  ...texts('title', 'link', 'description'),
});
export type AppUpdateInfo = Of<typeof AppUpdateInfo>;

/** Its "status" is 1, not 200, when the check succeeded. */
export const AppUpdateResponse = apiReply(AppUpdateInfo);
