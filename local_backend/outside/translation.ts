/*
 * Answers translation requests from texts that the program already holds. For the one path it
 * knows, it looks the text up as a whole, then word by word, and sends the result beside the
 * original in nested arrays. For other paths it returns undefined.
 */
import { jsonReply } from '../http/reply.ts';
import { categories } from '../market/categories.ts';
import { items } from '../market/items/index.ts';
import type { OutsideService } from './service.ts';

type Pair = readonly [english: string, arabic: string];

const words: readonly Pair[] = [
  ['and', 'و'],
  ['with', 'مع'],
  ['for', 'لـ'],
  ['new', 'جديد'],
  ['good', 'جيد'],
  ['clean', 'نظيف'],
  ['large', 'كبير'],
  ['small', 'صغير'],
  ['red', 'أحمر'],
  ['blue', 'أزرق'],
  ['black', 'أسود'],
  ['white', 'أبيض'],
  ['tent', 'خيمة'],
  ['camera', 'كاميرا'],
  ['bicycle', 'دراجة'],
  ['drill', 'دريل'],
  ['table', 'طاولة'],
  ['chair', 'كرسي'],
  ['lamp', 'مصباح'],
  ['battery', 'بطارية'],
  ['bag', 'حقيبة'],
  ['family', 'عائلة'],
  ['garden', 'حديقة'],
  ['day', 'يوم'],
];

/**
 * The first match wins, so the translation that an item or category brings along goes before that
 * of the general words.
 */
const phrases: readonly Pair[] = [
  ...items.flatMap(({ name, about }) => [name, about]),
  ...categories
    .flatMap((each) => [each, ...each.subcategories])
    .map(({ name, arabicName }): Pair => [name, arabicName]),
  ...words,
];

/** Knows the market's own texts and some words; a word that it doesn't know stays as it is. */
function translate(text: string, toArabic: boolean): string {
  const [from, to] = toArabic ? ([0, 1] as const) : ([1, 0] as const);
  const known = (part: string) =>
    phrases.find((phrase) => phrase[from].toLowerCase() === part.toLowerCase())?.[to];
  // A text known as a whole comes back without the spaces around it. Otherwise words are replaced
  // where they stand: in “red tent, 2” the comma and the 2 stay.
  return known(text.trim()) ?? text.replace(/[\p{L}\p{M}]+/gu, (word) => known(word) ?? word);
}

export const translation: OutsideService = {
  answer({ path, query, body }) {
    if (path !== 'translate_a/single') return undefined;
    const text = query.get('q') ?? (typeof body === 'string' ? body : '');
    const source = query.get('sl') ?? 'en';
    return jsonReply([[[translate(text, query.get('tl') === 'ar'), text, null, null, 1]], null, source]);
  },
};
