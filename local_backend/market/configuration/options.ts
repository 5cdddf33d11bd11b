/**
 * Holds the fixed choices that screens offer, from ways to sign in to payouts, and the market's
 * settings. `option` builds most lists, so that their entries share one shape and their pictures
 * one folder; deliveries, inquiries and settings need other fields and are written out. Each
 * choice keeps what programs compare, its id and value, apart from the `Pair` of texts that people
 * read. Texts can thus be reworded in either language, while a changed id or value has to be
 * followed wherever it is stored or compared.
 */
type Pair = readonly [english: string, arabic: string];

/** A choice that a screen offers. `image` is a drawing in icons/. */
export interface Option {
  readonly id: string;
  /**
   * The word that stands for the choice in data. It may differ from the title: 'CashOnDelivery' is
   * shown as "Cash on delivery".
   */
  readonly value: string;
  readonly title: Pair;
  readonly summary: Pair;
  readonly image: string;
  /**
   * A string of hexadecimal digits after 0x, not a number, so it has to be parsed before it can be
   * calculated with.
   */
  readonly color?: string;
}

/**
 * Callers give the bare name of a drawing: 'card' becomes 'icons/card.svg'. Without a colour the
 * spread adds nothing, so the option has no `color` key at all, rather than one that holds
 * `undefined`.
 */
const option = (
  id: string,
  value: string,
  title: Pair,
  summary: Pair,
  image: string,
  color?: string,
): Option => ({
  id,
  value,
  title,
  summary,
  image: `icons/${image}.svg`,
  ...(color && { color }),
});

/**
 * `addPerson` writes 'Email' as each member's `socialType`, so that value has to change in both
 * places.
 */
export const socialTypes = [
  option('social-email', 'Email', ['Email', 'البريد الإلكتروني'], ['', ''], 'mail'),
  option('social-google', 'Google', ['Google', 'جوجل'], ['', ''], 'user'),
  option('social-facebook', 'Facebook', ['Facebook', 'فيسبوك'], ['', ''], 'user'),
  option('social-apple', 'Apple', ['Apple', 'أبل'], ['', ''], 'user'),
];

/**
 * 'Individual' is also what `addPerson` stores as `memberType`.
 */
export const memberTypes = [
  option(
    'member-individual',
    'Individual',
    ['Individual', 'حساب شخصي'],
    ['I rent and lend for myself', 'أستأجر وأؤجر لنفسي'],
    'user',
  ),
  option(
    'member-corporate',
    'Corporate',
    ['Corporate', 'شركة'],
    ['I rent and lend for a company', 'أستأجر وأؤجر لصالح شركة'],
    'building',
  ),
];

export const maritalStatuses = [
  option('marital-single', 'Single', ['Single', 'أعزب'], ['', ''], 'user'),
  option('marital-married', 'Married', ['Married', 'متزوج'], ['', ''], 'users'),
  option('marital-parent', 'Parent', ['Parent', 'لدي أطفال'], ['', ''], 'baby'),
];

/**
 * Runs from the best condition to the worst. The values have spaces and the ids have hyphens, as
 * in 'Like new' and 'condition-like-new', so neither can stand in for the other.
 */
export const itemConditions = [
  option(
    'condition-new',
    'New',
    ['New', 'جديد'],
    ['Never used, still complete', 'لم يسبق استخدامه وكامل الملحقات'],
    'sparkle',
  ),
  option(
    'condition-like-new',
    'Like new',
    ['Like new', 'كالجديد'],
    ['Used a few times, without a mark', 'استُخدم مرات قليلة وبدون أي أثر'],
    'sparkles',
  ),
  option(
    'condition-good',
    'Good',
    ['Good', 'جيد'],
    ['Works perfectly, with small marks', 'يعمل بشكل ممتاز مع آثار بسيطة'],
    'thumbs-up',
  ),
  option(
    'condition-fair',
    'Fair',
    ['Fair', 'مقبول'],
    ['Works well and looks used', 'يعمل جيداً ويبدو عليه الاستخدام'],
    'check',
  ),
];

/** Screens know this size by its id: the platform's own delivery can't carry it. */
export const truckSizeId = '35c81012-fb2a-479a-a930-1491b3b2dc0c';

/**
 * Runs from small to large. The last one takes its id from `truckSizeId`, which has to be declared
 * above this list.
 */
export const packageDimensions = [
  option(
    'size-small',
    'Small',
    ['Small', 'صغير'],
    ['Fits into a handbag', 'تتسع له حقيبة يد'],
    'package-small',
  ),
  option(
    'size-medium',
    'Medium',
    ['Medium', 'متوسط'],
    ['Fits onto a car seat', 'يوضع على مقعد السيارة'],
    'package',
  ),
  option(
    'size-large',
    'Large',
    ['Large', 'كبير'],
    ['Fits into a car boot', 'يتسع له صندوق السيارة'],
    'boxes',
  ),
  option(
    truckSizeId,
    'Needs A Truck',
    ['Needs A Truck', 'يحتاج إلى شاحنة'],
    ['Too large for a car', 'أكبر من أن تحمله سيارة'],
    'truck',
  ),
];

export const paymentMethods = [
  option(
    'payment-online',
    'OnlinePayment',
    ['Online payment', 'الدفع الإلكتروني'],
    ['By card or wallet', 'بالبطاقة أو المحفظة'],
    'card',
    '0xff42368C',
  ),
  option(
    'payment-cash',
    'CashOnDelivery',
    ['Cash on delivery', 'الدفع عند الاستلام'],
    ['When you receive the item', 'عند استلام الغرض'],
    'banknote',
    '0xff4B8B5A',
  ),
];

/**
 * 'STC' here and 'stc_pay' among the payout methods are separate values, though both show the same
 * title.
 */
export const paymentTypes = [
  option(
    'type-card',
    'Card',
    ['Bank card', 'بطاقة بنكية'],
    ['Visa or Mastercard', 'فيزا أو ماستركارد'],
    'card',
    '0xff42368C',
  ),
  option('type-mada', 'Mada', ['mada', 'مدى'], ['', ''], 'card', '0xff4B8B5A'),
  option('type-stc', 'STC', ['STC Pay', 'STC Pay'], ['', ''], 'wallet', '0xff685EA3'),
  option('type-apple', 'ApplePay', ['Apple Pay', 'Apple Pay'], ['', ''], 'wallet', '0xff2E2D2C'),
  option('type-google', 'GooglePay', ['Google Pay', 'Google Pay'], ['', ''], 'wallet', '0xff2E2D2C'),
];

/** The words are those by which the payouts page picks a form. */
export const payoutMethods = [
  option(
    'payout-bank',
    'bank_account',
    ['Bank Account', 'حساب البنك'],
    ['Paid within three working days', 'يصل خلال ثلاثة أيام عمل'],
    'landmark',
    '0xff42368C',
  ),
  option(
    'payout-stc',
    'stc_pay',
    ['STC Pay', 'STC Pay'],
    ['Paid within a day', 'يصل خلال يوم'],
    'wallet',
    '0xff685EA3',
  ),
  option(
    'payout-payoneer',
    'payoneer_id',
    ['Payoneer', 'Payoneer'],
    ['Paid within two working days', 'يصل خلال يومي عمل'],
    'wallet',
    '0xffE84E17',
  ),
];

/**
 * The lender reads `title` and `summary`, where "I" and "you" mean the lender; the borrower reads
 * `renterTitle`. The fee stands twice, as the number 45 and as the text '45', and both have to
 * change together. `as Pair` keeps the texts a pair of exactly two, where an unannotated array
 * would widen to `string[]`.
 */
export const deliveryMethods = [
  {
    id: 'delivery-zumbal',
    type: 'Zumbal',
    title: ['Zumbal will deliver', 'التوصيل عبر زمبال'] as Pair,
    renterTitle: ['Delivery by Zumbal', 'توصيل زمبال'] as Pair,
    summary: [
      'We fetch the item, bring it and take it home again.',
      'نستلم الغرض ونوصله ثم نعيده إليك.',
    ] as Pair,
    image: 'icons/truck.svg',
    amount: 45,
    deliveryFee: '45',
    backgroundColor: '0xffEAE9F0',
  },
  {
    id: 'delivery-lender',
    type: 'Lender',
    title: ['I will deliver', 'أنا سأقوم بالتوصيل'] as Pair,
    renterTitle: ['Delivery by the lender', 'توصيل المؤجر'] as Pair,
    summary: ['You bring the item and fetch it again.', 'توصل الغرض بنفسك ثم تستعيده.'] as Pair,
    image: 'icons/car.svg',
    amount: 0,
    deliveryFee: '',
    backgroundColor: '0xffFADCD1',
  },
];

/** The contact form knows the question about an item by this id. */
export const itemQuestionId = 'ad05f775-c648-4adb-972b-e0baa534bf5a';

/**
 * These have neither summary nor picture, hence the type of their own.
 */
export const inquiryTypes: readonly { id: string; value: string; title: Pair }[] = [
  { id: itemQuestionId, value: 'ItemQuestion', title: ['A question about an item', 'سؤال عن غرض'] },
  { id: 'inquiry-order', value: 'Order', title: ['My rental', 'طلب الإيجار الخاص بي'] },
  { id: 'inquiry-payment', value: 'Payment', title: ['Payments and payouts', 'المدفوعات والمستحقات'] },
  { id: 'inquiry-account', value: 'Account', title: ['My account', 'حسابي'] },
  { id: 'inquiry-suggestion', value: 'Suggestion', title: ['A suggestion', 'اقتراح'] },
  { id: 'inquiry-other', value: 'Other', title: ['Something else', 'موضوع آخر'] },
];

/**
 * Values are strings, even the numbers, and need converting before they are compared: as text,
 * '100' comes before '90'. The shortest rental period has to stay at or below the longest.
 */
export const settings = [
  { key: 'MarkupRate', value: '0' },
  { key: 'ZumbalDeliveryMarkupRate', value: '0' },
  { key: 'LenderDeliveryMarkupRate', value: '0' },
  { key: 'DefaultWorkingHourFrom', value: '09:00' },
  { key: 'DefaultWorkingHourTo', value: '18:00' },
  { key: 'MinRentalPeriod', value: '1' },
  { key: 'MaxRentalPeriod', value: '90' },
];
