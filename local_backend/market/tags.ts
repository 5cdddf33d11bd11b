/**
 * Suggests tags for a category or subcategory and finds a tag again by its id. The pairs in
 * `names` are the only source: `tagOf` derives the id from the English word, `tagsOf` does so for
 * all pairs of a key, and `everyTag` collects the results once, when the module loads, for
 * `findTag`.
 */
type Pair = readonly [english: string, arabic: string];

/** What members often call the things of a category or subcategory. */
const names: Readonly<Record<string, readonly Pair[]>> = {
  photography: [
    ['Weddings', 'أعراس'],
    ['Content creation', 'صناعة المحتوى'],
  ],
  cameras: [
    ['4K', '4K'],
    ['Travel', 'سفر'],
    ['Lens', 'عدسة'],
  ],
  lights: [
    ['Studio', 'استوديو'],
    ['Portrait', 'بورتريه'],
  ],
  projectors: [
    ['Movie night', 'ليلة أفلام'],
    ['Presentation', 'عروض تقديمية'],
  ],
  camping: [
    ['Desert', 'البر'],
    ['Weekend', 'نهاية الأسبوع'],
  ],
  tents: [
    ['Waterproof', 'مقاوم للماء'],
    ['Family', 'عائلي'],
  ],
  'camp-cooking': [['Barbecue', 'شواء']],
  fishing: [['Sea', 'بحر']],
  hiking: [['Mountains', 'جبال']],
  parties: [
    ['Birthday', 'عيد ميلاد'],
    ['Eid', 'عيد'],
    ['Graduation', 'تخرج'],
  ],
  gaming: [
    ['Multiplayer', 'لعب جماعي'],
    ['Friends', 'أصدقاء'],
  ],
  music: [
    ['Beginner', 'مبتدئ'],
    ['Stage', 'مسرح'],
  ],
  sports: [
    ['Outdoor', 'في الهواء الطلق'],
    ['Training', 'تدريب'],
  ],
  tools: [
    ['Renovation', 'ترميم'],
    ['Cordless', 'لاسلكي'],
  ],
  fashion: [
    ['Evening', 'سهرة'],
    ['Designer', 'ماركة'],
  ],
  kids: [
    ['Toddler', 'أطفال صغار'],
    ['Safe', 'آمن'],
  ],
  home: [
    ['Guests', 'ضيوف'],
    ['Summer', 'صيف'],
  ],
  kitchen: [
    ['Gathering', 'عزيمة'],
    ['Ramadan', 'رمضان'],
  ],
  electronics: [
    ['Work', 'عمل'],
    ['Wireless', 'لاسلكي'],
  ],
  travel: [
    ['Umrah', 'عمرة'],
    ['Carry-on', 'حقيبة يد'],
  ],
  vehicles: [
    ['Automatic', 'أوتوماتيك'],
    ['Family', 'عائلي'],
  ],
  property: [
    ['Pool', 'مسبح'],
    ['Events', 'مناسبات'],
  ],
  study: [
    ['Exams', 'اختبارات'],
    ['School', 'مدرسة'],
  ],
  health: [
    ['Recovery', 'تعافٍ'],
    ['Foldable', 'قابل للطي'],
  ],
};

export interface MarketTag {
  readonly id: string;
  readonly name: string;
  readonly arabicName: string;
}

/**
 * "Movie night" becomes `tag-movie-night`. Changing an English word therefore changes the id, and
 * `findTag` no longer knows the old one.
 */
export function tagOf([name, arabicName]: Pair): MarketTag {
  return { id: `tag-${name.toLowerCase().replace(/\s+/g, '-')}`, name, arabicName };
}

/**
 * A key without an entry gives an empty list rather than an error.
 */
export const tagsOf = (key: string): readonly MarketTag[] => (names[key] ?? []).map(tagOf);

/**
 * Has to stand below `names` and `tagsOf`, which it uses while loading. "Family" occurs under both
 * tents and vehicles and gives one id, for which the later entry stays. That does no harm as long
 * as both have the same Arabic word.
 */
const everyTag = new Map(
  Object.keys(names).flatMap((key) => tagsOf(key).map((tag) => [tag.id, tag] as const)),
);

export const findTag = (id: string): MarketTag | undefined => everyTag.get(id);
