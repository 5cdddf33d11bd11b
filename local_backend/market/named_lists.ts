/**
 * Lists that are opened like a category, by their id: the sections of the home page and the offers.
 * `where` and `order` are SQL over the products table.
 */
export interface NamedList {
  /**
   * Must be unique over sections and offers together, since `findNamedList` returns the first
   * match. The prefixes `home-` and `offer-` keep them apart.
   */
  readonly id: string;
  readonly title: string;
  readonly arabicTitle: string;
  /**
   * A whole condition; `1` is true for every product and so leaves nothing out.
   */
  readonly where: string;
  readonly order: string;
}

/**
 * `satisfies` checks each entry and still keeps the keys, so `homeSections.featured` is known to
 * exist. Recommended items come featured first, then by rating times at most ten reviews: 4.5 with
 * 20 reviews counts 45, while 5 with 3 reviews counts 15.
 */
export const homeSections = {
  recommended: {
    id: 'home-recommended',
    title: 'Recommended for you',
    arabicTitle: 'مقترحات لك',
    where: 'products.rating >= 4.5',
    order: 'products.featured desc, products.rating * min(products.reviewsCount, 10) desc',
  },
  featured: {
    id: 'home-featured',
    title: 'Featured',
    arabicTitle: 'أغراض مميزة',
    where: 'products.featured = 1',
    order: 'products.createdDate desc',
  },
  newly: {
    id: 'home-new',
    title: 'New on Zumbal',
    arabicTitle: 'جديد زمبال',
    where: '1',
    order: 'products.createdDate desc',
  },
  popular: {
    id: 'home-popular',
    title: 'Popular right now',
    arabicTitle: 'الأكثر طلباً',
    where: '1',
    order: 'products.timesRented desc',
  },
} satisfies Record<string, NamedList>;

interface Offer extends NamedList {
  readonly image: string;
}

/**
 * A condition chooses the items and nothing more: the discount in the title of the party offer is
 * mere text here. Game night starts with the cheapest, the others with the best rated.
 */
export const offers: readonly Offer[] = [
  {
    id: 'offer-party-season',
    title: 'Party season: 20% off with PARTY20',
    arabicTitle: 'موسم الحفلات: خصم 20% بالكود PARTY20',
    where: `products.id in (select productId from productCategories where categoryId = 'parties')`,
    order: 'products.rating desc',
    image: 'banners/party-season.webp',
  },
  {
    id: 'offer-free-delivery',
    title: 'Delivered to you for free',
    arabicTitle: 'توصيل مجاني إلى بابك',
    where: 'products.freeDelivery = 1',
    order: 'products.rating desc',
    image: 'banners/free-delivery.webp',
  },
  {
    id: 'offer-game-night',
    title: 'All you need for game night',
    arabicTitle: 'كل ما تحتاجه لليلة الألعاب',
    where: `products.id in (select productId from productCategories where categoryId = 'gaming')`,
    order: 'products.pricePerDay',
    image: 'banners/game-night.webp',
  },
];

const namedLists: readonly NamedList[] = [...Object.values(homeSections), ...offers];

/**
 * An unknown id gives undefined, so callers can go on to treat it as something else, such as a
 * category.
 */
export const findNamedList = (id: string): NamedList | undefined => namedLists.find((each) => each.id === id);
