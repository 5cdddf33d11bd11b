/*
 * Supplies what the home page shows besides items: words to search for, the pictures of the slider
 * and the categories that get a row. It refers to other data by id alone, so the compiler won't
 * notice when a category or an offer is renamed and a banner still names the old one.
 */
import { propertyId } from './categories.ts';

type Pair = readonly [english: string, arabic: string];

export const trendingSearches: readonly Pair[] = [
  ['Tent', 'خيمة'],
  ['Camera', 'كاميرا'],
  ['Projector', 'بروجكتر'],
  ['Birthday', 'عيد ميلاد'],
  ['Telescope', 'تلسكوب'],
  ['Drill', 'دريل'],
];

/** One picture of the slider at the top of the home page. The words of `action` are the client's. */
interface Banner {
  readonly id: string;
  readonly title: Pair;
  readonly subTitle: Pair;
  readonly actionLinkName: Pair;
  readonly image: string;
  readonly action: 'Category' | 'Offer' | 'PostItem' | 'Product' | 'PushNotifications' | 'WhatsApp';
  /**
   * What it names depends on `action`: a category such as `tents`, or an offer such as
   * `offer-free-delivery` from named_lists.ts. `PostItem` needs no target and has null.
   */
  readonly actionId: string | null;
}

export const banners: readonly Banner[] = [
  {
    id: 'banner-winter',
    title: ['Winter nights in the desert', 'شتاء البر يناديك'],
    subTitle: ['Find your tent for the weekend', 'اختر خيمتك لنهاية الأسبوع'],
    actionLinkName: ['Explore', 'اكتشف'],
    image: 'banners/winter-nights.webp',
    action: 'Category',
    actionId: 'tents',
  },
  {
    id: 'banner-lend',
    title: ['Your shelf can earn', 'رفّك يمكن أن يكسب'],
    subTitle: ['List your first item', 'اعرض أول غرض لك'],
    actionLinkName: ['Start', 'ابدأ'],
    image: 'banners/lend-your-things.webp',
    action: 'PostItem',
    actionId: null,
  },
  {
    id: 'banner-door',
    title: ['To your door, for free', 'إلى بابك مجاناً'],
    subTitle: ['Items with free delivery', 'أغراض بتوصيل مجاني'],
    actionLinkName: ['See them', 'شاهدها'],
    image: 'banners/to-your-door.webp',
    action: 'Offer',
    actionId: 'offer-free-delivery',
  },
];

/** Categories with a row of their own on the home page. */
export const categorySections = ['camping', 'photography', 'parties', 'kids', propertyId];
